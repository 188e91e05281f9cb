// @vitest-environment jsdom
import { act, cleanup, renderHook, waitFor } from '@testing-library/react';
import { afterEach, expect, it, vi } from 'vitest';

import type { SupplementRow } from '@/lib/supplements/model';
import * as table from '@/lib/supplements/table';

import { useSupplements } from './useSupplements';

// Replaces the table's functions with mocks that return undefined, so each one the store calls
// needs an answer set here.
vi.mock('@/lib/supplements/table');
vi.mocked(table.listTakenSlots).mockResolvedValue({ success: true, data: new Map() });
const rows = (name: string) => ({ success: true as const, data: [{ id: name, name } as SupplementRow] });

afterEach(cleanup);

it('all views of a user show one list, and nothing of the user before', async () => {
  // The user's name is part of the row, so a list that reached the wrong user would show.
  vi.mocked(table.listSupplements).mockImplementation(async (user) => rows(`pill of ${user}`));
  const open = () => renderHook(({ user }) => useSupplements(user), { initialProps: { user: 'ann' } });
  const [card, page] = [open(), open()];
  const names = (view = card) => view.result.current.supplements.map(({ name }) => name);
  await waitFor(() => expect(names()).toEqual(['pill of ann']));
  // Compares identity, not content: both views read the same array from one store, and the second
  // view causes no second request.
  expect(page.result.current.supplements).toBe(card.result.current.supplements);
  expect(table.listSupplements).toHaveBeenCalledTimes(1);

  // Ann's list is requested again, and the answer arrives after Ben has signed in.
  let answer = (_: ReturnType<typeof rows>) => {};
  // Holds back the next request only. Ben's request later falls through to the implementation
  // above and is answered at once.
  vi.mocked(table.listSupplements).mockReturnValueOnce(new Promise((done) => (answer = done)));
  act(() => void card.result.current.loadSupplements());
  // Makes sure that Ann's request is under way before the user changes.
  await waitFor(() => expect(card.result.current.loading).toBe(true));
  for (const view of [card, page]) view.rerender({ user: 'ben' });
  // Checked before Ben's answer has come: the list is empty meanwhile and does not keep Ann's
  // rows.
  expect(names()).toEqual([]);
  await waitFor(() => expect(names()).toEqual(['pill of ben']));
  // Ann's answer arrives last and must not replace Ben's list.
  await act(async () => answer(rows('late')));
  expect(names()).toEqual(['pill of ben']);

  card.rerender({ user: '' });
  expect(card.result.current).toMatchObject({ supplements: [], loading: false });
  // Without a user the check-in resolves to a failure and does not reject, so a view needs no
  // separate error handling.
  expect(await card.result.current.toggleTakenToday('pill of ben')).toMatchObject({ success: false });
});
