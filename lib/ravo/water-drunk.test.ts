/*
 * Pins down which sentences `waterDrunk` turns into millilitres by itself and which it leaves to
 * the AI by returning null. An amount counts only if the user plainly reports or asks to log
 * water, and any doubt means null.
 */
import { expect, it } from 'vitest';

import { waterDrunk } from '@/lib/ravo/water-drunk';

// A glass or 杯 is 250 ml, a bottle or 瓶 500 ml, and ounces are rounded, so 8 become 237. A comma
// can group thousands or mark decimals: "1,000 ml" is 1000, but "0,5 l" is 500.
it.each([
  ['喝了500毫升水', 500],
  ['喝了2杯水', 500],
  ['8盎司水', 237],
  ['I drank 16 oz of water', 473],
  ['我刚喝了５００ｍｌ的水。', 500],
  ['我喝了一杯水', 250],
  ['今天早上喝了一杯半温水', 375],
  ['刚刚喝完半瓶矿泉水', 250],
  ['喝水两百五十毫升', 250],
  ['又喝了两百五毫升水', 250],
  ['帮我记录1.5升水', 1500],
  ['I drank 500 ml of water', 500],
  ['a glass of water', 250],
  ["I've just had two glasses of cold water", 500],
  ['I drank two hundred and fifty milliliters of water', 250],
  ['I just drank one and a half liters of water', 1500],
  ['Please log half a bottle of water', 250],
  ['1,000 ml water', 1000],
  ['I drank 0,5 l of water', 500],
  ['Can you log a glass of water?', 250],
  ['能帮我记一杯水吗？', 250],
  ['我还喝了杯水', 250],
])('records "%s" at once', (words, ml) => {
  expect(waterDrunk(words)).toBe(ml);
});

// Many of these differ from a recorded sentence by a word or a mark, so a looser pattern shows up
// here first. An amount of 0 also has to give null, not 0.
it.each([
  // Questions, also as a recogniser writes them
  ...[
    'Should I drink 64 oz of water a day?',
    'should I drink a glass of water',
    'have I had 500 ml of water',
  ],
  ...[
    'Can you drink a glass of water?',
    'I drank 500 ml of water?',
    '每天喝2000毫升水够吗？',
    '喝500毫升水够不够',
    '我喝了一杯水吗',
  ],
  // Not drunk, not yet, not today, not by the user
  ...['I drink 8 glasses of water', `${'a '.repeat(10_000)}glass of water`],
  ...['I did not drink 16 oz of water', "I haven't had a glass of water", '我今天没喝500毫升水'],
  ...['I will drink 500 ml of water', "I'll have a glass of water", 'Remind me to drink 500 ml of water'],
  ...['提醒我喝500毫升水', '我要喝一杯水', '晚上要喝一杯水', 'Yesterday I drank 500 ml of water'],
  ...['昨天喝了500毫升水', 'My son drank a glass of water', '我儿子喝了一杯水', '如果我喝了一杯水'],
  // Other food
  ...['I had 16 oz of watermelon', 'I drank a glass of coconut water', 'a bottle of soda water'],
  ...['喝了一杯蜂蜜水', '吃了500克水果', '喝了200毫升水果汁', '吃了一杯水煮鱼'],
  ...['I drank a glass of water and ate a sandwich', '喝了一杯水和一杯牛奶'],
  // How much?
  ...['no, 300 ml', 'I drank some water', 'two fifty ml of water', '喝了两三杯水', 'I drank 500 l of water'],
  ...['I drank 500 to 600 ml of water', '删除喝了200毫升水', 'I drank 0 ml of water'],
])('leaves "%s" to the AI', (words) => {
  expect(waterDrunk(words)).toBeNull();
});
