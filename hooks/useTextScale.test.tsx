// @vitest-environment jsdom
import { renderHook } from '@testing-library/react';
import { expect, it, vi } from 'vitest';

import { TextLimit, TextScaleProvider, useScaledText } from '@/hooks/useTextScale';

/**
 * The mocked `useWindowDimensions` returns this one object, so each case sets its font scale here
 * before it renders.
 */
const system = vi.hoisted(() => ({ fontScale: 1 }));
vi.mock('react-native', async (original) => ({
  ...(await original<object>()),
  useWindowDimensions: () => system,
}));

// The provider raises 0.85 to 1 and cuts 2 down to 1.3, so a size of 10 becomes 10 and 13. A limit
// of 9 is above both bounds and changes nothing, while 1.1 cuts 1.2 and gives 11.
it.each([
  { fontScale: 0.85, limit: 9, fontSize: 10 },
  { fontScale: 1.2, limit: 9, fontSize: 12 },
  { fontScale: 1.2, limit: 1.1, fontSize: 11 },
  { fontScale: 2, limit: 9, fontSize: 13 },
])('grows letters and lines alike, as far as their place allows: %o', ({ fontScale, limit, fontSize }) => {
  system.fontScale = fontScale;
  // Later entries win when the list is flattened, so 10 is scaled and not 8.
  const style = [
    { fontSize: 8, color: 'red' },
    { fontSize: 10, lineHeight: 20 },
  ];
  const { result } = renderHook(() => useScaledText(style), {
    wrapper: ({ children }) => (
      <TextScaleProvider>
        <TextLimit max={limit}>{children}</TextLimit>
      </TextScaleProvider>
    ),
  });
  // At a scale of 1 the hook returns the list itself, otherwise a single object. Wrapping and
  // flattening makes both comparable.
  expect(Object.assign({}, ...[result.current].flat())).toEqual({
    color: 'red',
    fontSize,
    lineHeight: 2 * fontSize,
  });
});
