/*
 * Each row pairs a raw text with the exact output, spaces included, for removing markdown and for
 * the two ways of cutting.
 */
import { expect, it } from 'vitest';

import { cleanForTTS, splitForStream, splitSentences } from './text';

it.each([
  ['* _ ` ## ', ''],
  ['## Lunch\n- **Rice** ~~white~~\n2. [Soup](https://a.b)', 'Lunch\nRice white\nSoup'],
  ['About 3.5 g ~ 4 g\n\nFine', 'About 3.5 g ~ 4 g Fine'],
])('reads %j without its markdown', (text, spoken) => {
  expect(cleanForTTS(text)).toBe(spoken);
});

it.each([
  ['Pi is 3.14. Done!', ['Pi is 3.14.', 'Done!']],
  ['吃得不错。多喝水', ['吃得不错。', '多喝水']],
  [' ', []],
])('cuts %j into sentences', (text, sentences) => {
  expect(splitSentences(text)).toEqual(sentences);
});

// A piece under 8 characters takes in the next one: "好的。" has 3 and grows to 10 with the joining
// space, so the third piece stands alone. Blank text comes back unchanged.
it.each([
  ['好的。我们开始吧。今天吃了什么？', ['好的。 我们开始吧。', '今天吃了什么？']],
  ['Dr. Smith is here.', ['Dr. Smith is here.']],
  ['It weighs 3.5 kg.\nEat it slowly', ['It weighs 3.5 kg.', 'Eat it slowly']],
  [' ', [' ']],
])('cuts %j for the stream', (text, pieces) => {
  expect(splitForStream(text)).toEqual(pieces);
});
