// @vitest-environment jsdom
import { renderHook } from '@testing-library/react';
import type { ReactNode } from 'react';
import { expect, it } from 'vitest';

import { getI18n } from '@/constants/i18n';
import { I18nProvider } from '@/hooks/useLocale';
import { useTexts } from '@/hooks/useTexts';

/**
 * Stays outside the test because the merged tables are cached by the identity of this object.
 */
const own = { greeting: { zh: '你好', en: 'Hello' } };

it.each([
  ['zh', '你好', '首页'],
  ['en', 'Hello', 'Home'],
] as const)(
  'gives the string table and the own texts in %s, the same object each time',
  (locale, hello, home) => {
    const wrapper = ({ children }: { children: ReactNode }) => (
      <I18nProvider value={getI18n(locale)}>{children}</I18nProvider>
    );
    const { result, rerender } = renderHook(() => useTexts(own), { wrapper });
    const first = result.current;
    // `greeting` is the merged table's own entry, while `tabHome` is found through its prototype,
    // the string table.
    expect([first.greeting, first.tabHome]).toEqual([hello, home]);
    rerender();
    // The second render calls `textsIn` again, which has to return the table it cached for this
    // locale.
    expect(result.current).toBe(first);
  },
);
