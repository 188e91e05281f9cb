/*
 * Checks that AI replies become plain text for display and reading aloud, with markdown stripped,
 * table rows turned into lines and data blocks dropped, even if the reply breaks off inside one.
 * Pairs of reply and text cover the result, then one reply is replayed at growing lengths and its
 * partial texts are compared with the final one.
 */
import { expect, it } from 'vitest';

import { readableReply, readableSoFar } from '@/lib/nutrition-parser';

const TABLE = '| Food | kcal |\n|---|---|\n| Egg | 78 |\n| Toast | 120 |';

// A reply with nothing but data gives text only if it has a key such as "recommendation", so
// {"calories": 350} gives an empty string.
it.each([
  ['### Tip\n**Protein** is *low*; eat `tofu` or ~~ham~~.', 'Tip\nProtein is low; eat tofu or ham.'],
  ['Try:\n- **eggs**\n* tofu\n1. fish\n\n---\n\n> Enjoy!', 'Try:\n• eggs\n• tofu\n1. fish\n\nEnjoy!'],
  [`Today:\n${TABLE}\nGood.`, 'Today:\nEgg: 78\nToast: 120\nGood.'],
  ['| 食物 | 热量 | 蛋白质 |\n|:--|--:|--:|\n| 鸡蛋 | 78 | 6 g |', '鸡蛋: 热量 78, 蛋白质 6 g'],
  ['Careful:\n| ⚠️ Allergens | Contains peanuts |', 'Careful:\n⚠️ Allergens: Contains peanuts'],
  ['| Allergens | Contains peanuts |\n|---|---|\n\nEnjoy!', 'Allergens: Contains peanuts\n\nEnjoy!'],
  ['See [the guide](https://example.org/a_b), 2 * 3 = 6, vitamin_b1', 'See the guide, 2 * 3 = 6, vitamin_b1'],
  ['A fine meal.\n```json\n{"calories": 350, "prot', 'A fine meal.'],
  ['A fine meal. {"calories": 350, "prot', 'A fine meal.'],
  ['Eggs.\n```json\n{"calories": 78}\n```\nAnd toast.\n[{"calories": 120,}]', 'Eggs.\n\nAnd toast.'],
  ['```markdown\n## Tip\nEat greens.\n```', 'Tip\nEat greens.'],
  ['{"recommendation": "**Eat** more greens today and dri', 'Eat more greens today and dri'],
  ['{"calories": 350}', ''],
  ['Use {name} here.', 'Use {name} here.'],
  ['<think>\n{"calories": 900}?\n```\nHm.\n</think>\nI think **eggs** are fine.', 'I think eggs are fine.'],
])('%j reads as %j', (reply, text) => {
  expect(readableReply(reply)).toBe(text);
  // Stored texts are cleaned again when they are shown.
  expect(readableReply(text)).toBe(text);
});

it('only grows while the reply arrives, so that nothing is read aloud twice', () => {
  const reply = `### Today\n**Well** done:\n- eggs\n- toast\n\n${TABLE}\n\nMore *greens*.\n\`\`\`json\n{"calories": 198}\n\`\`\``;
  const whole = readableReply(reply);
  const lines = whole.split('\n');
  for (let length = 1; length < reply.length; length++) {
    const soFar = readableReply(reply.slice(0, length)).split('\n');
    // The last line may still change as characters arrive, so only the lines before it must match.
    // A one-line text compares two empty lists.
    expect(lines.slice(0, soFar.length - 1)).toEqual(soFar.slice(0, -1));
    // "Food" is a heading cell, which the final text drops, so it must not be spoken before the
    // rows below it arrive.
    expect(readableSoFar(reply.slice(0, length))).not.toContain('Food');
  }
});
