/*
 * Checks that a short label is split off at both the ASCII and the full-width colon, and that a
 * late colon leaves the text whole.
 */
import { expect, it } from 'vitest';

import { splitPoint } from '@/components/iphone/notice-texts';

// Each row is an input and its expected pair, and the input doubles as the test's name. In the
// last row the colon follows 31 characters, past the limit of 20, so the lead stays empty.
it.each([
  ['Read-only: we never change it', ['Read-only: ', 'we never change it']],
  ['只看不改：只读取', ['只看不改：', '只读取']],
  ['nothing that begins with a word: and a colon', ['', 'nothing that begins with a word: and a colon']],
])('%s', (text, parts) => expect(splitPoint(text)).toEqual(parts));
