// @vitest-environment jsdom
import { renderHook } from '@testing-library/react';
import { expect, it } from 'vitest';

import { useLastShown } from '@/hooks/useLastShown';

it('keeps what was shown last while its owner has hidden and cleared it', () => {
  const { result, rerender } = renderHook(
    (props: { visible: boolean; title: string }) => useLastShown(props.visible, props),
    { initialProps: { visible: false, title: '' } },
  );
  // The last step hides the view and empties its title at once, so the third result must come from
  // the held props: 'Sleep', not ''.
  const seen = (['Water', 'Sleep', ''] as const).map((title) => {
    rerender({ visible: title !== '', title });
    return result.current.title;
  });
  expect(seen).toEqual(['Water', 'Sleep', 'Sleep']);
});
