// @vitest-environment jsdom
import { act, cleanup, renderHook } from '@testing-library/react';
import { afterEach, expect, it } from 'vitest';

import { useLoad } from '@/hooks/useLoad';

afterEach(cleanup);

/** Renders a view that loads the data of its `key`. `answer` settles the oldest open request. */
function openView() {
  // Holds the open requests, oldest first. Its length therefore tells whether the hook has asked
  // again.
  const requests: { key: string; settle: (success: boolean) => void }[] = [];
  const shown: string[] = [];
  const view = renderHook(
    ({ key, wanted }) => {
      // Each render makes a new `load`. The hook must not take that for a reason to ask again;
      // only the key, the presence of a loader and a retry count.
      const load = () =>
        new Promise<{ success: boolean; data: string }>((done) =>
          requests.push({ key, settle: (success) => done({ success, data: `data of ${key}` }) }),
        );
      return useLoad(key, wanted ? load : null, (data) => shown.push(data));
    },
    { initialProps: { key: 'a', wanted: true } },
  );
  // Removes the request as it settles it. The async `act` lets the promise callbacks run before
  // the test goes on.
  const answer = (success: boolean) => act(async () => requests.shift()?.settle(success));
  return { view, requests, shown, answer };
}

it('shows the newest answer only, and none to a view that has gone', async () => {
  const { view, shown, answer } = openView();
  view.rerender({ key: 'b', wanted: true });
  // Settles the request for `a`, which is outdated since the key became `b`; the next call settles
  // the one for `b`.
  await answer(true);
  expect(shown).toEqual([]);
  await answer(true);
  expect(shown).toEqual(['data of b']);
  view.rerender({ key: 'c', wanted: true });
  view.unmount();
  await answer(true);
  expect(shown).toEqual(['data of b']);
});

it('asks again only when told, after a failure', async () => {
  const { view, requests, shown, answer } = openView();
  await answer(false);
  // Same key but a new `load` function: the failure stays and no request goes out.
  view.rerender({ key: 'a', wanted: true });
  expect([view.result.current.failed, requests.length]).toEqual([true, 0]);
  act(() => view.result.current.retry());
  expect([view.result.current.failed, requests.length]).toEqual([false, 1]);
  await answer(true);
  expect(shown).toEqual(['data of a']);
  // The key changes too, but without a loader the effect stops before asking.
  view.rerender({ key: 'b', wanted: false });
  expect(requests).toEqual([]);
});
