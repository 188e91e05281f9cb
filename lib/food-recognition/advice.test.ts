/*
 * Checks which text `extractAdvice` returns for a reply: the words around the JSON, a field within
 * it, or an empty string.
 */
import { expect, it } from 'vitest';

import { extractAdvice } from '@/lib/food-recognition/advice';

const data = (advice: object) => `\`\`\`json\n${JSON.stringify({ calories: 1, ...advice })}\n\`\`\``;

// `Nice!` has 5 characters, fewer than the 8 that count as advice, so the second case falls
// through to `notes`.
it.each([
  ['beside the data', `Eat more greens.\n${data({ advice: 'Drink water now.' })}`, 'Eat more greens.'],
  [
    'within the data, when the rest is too short',
    `Nice!\n${data({ notes: 'Drink water now.' })}`,
    'Drink water now.',
  ],
  [
    'without marks',
    `## Review\n---\n**Good** meal:\n- rice\n  * greens\n\n\n\nEnjoy.`,
    'Good meal:\nrice\ngreens\n\nEnjoy.',
  ],
  ['none', data({}), ''],
])('the advice of an analysis: %s', (_, reply, advice) => {
  expect(extractAdvice(reply)).toBe(advice);
});
