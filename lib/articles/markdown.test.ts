/*
 * Checks how article text turns into blocks and inline nodes. The table runs parseBlocks through a
 * helper that flattens its output to short strings, so a row shows the order, type and text of
 * blocks at once, but not which words were bold. parseInline is therefore compared node by node in
 * a test of its own.
 */
import { expect, it } from 'vitest';

import { parseBlocks, parseInline } from '@/lib/articles/markdown';

/** Blocks in a short form: "h2:Title", "ul:a|b". */
const blocks = (content: string) =>
  parseBlocks(content).map((block) => {
    const text = (nodes: { text: string }[]) => nodes.map((node) => node.text).join('');
    // Lists alone have `items`, so this key tells the two shapes of a block apart. "- a\n1. b"
    // becomes "ul:a|b".
    return `${block.type}:${'items' in block ? block.items.map(text).join('|') : text(block.nodes)}`;
  });

it.each([
  ['a heading above two lines', '## Title\nOne\nTwo', ['h2:Title', 'paragraph:One\nTwo']],
  ['two headings in a row', '## A\n### B\nText', ['h2:A', 'h3:B', 'paragraph:Text']],
  ['a heading in the middle', 'Before\n#### C\nAfter', ['paragraph:Before', 'h4:C', 'paragraph:After']],
  ['numbers of their own', '3. a\n7. b', ['ol:a|b']],
  ['mixed lists, by their first line', '- a\n1. b\n• c', ['ul:a|b|c']],
  ['a paragraph within a list, which comes first', '- a\ntext\n- b', ['paragraph:text', 'ul:a|b']],
  ['text lines before a list', 'one\ntwo\n- a', ['paragraph:one two', 'ul:a']],
  ['what only looks like a mark', '# x\n##y\n-z\n1.5 g', ['paragraph:# x\n##y\n-z\n1.5 g']],
  ['a line of spaces, which parts nothing', 'a\n  \nb', ['paragraph:a\n  \nb']],
  ['nothing', '\n\n  \n\n', []],
])('reads %s', (_, content, expected) => {
  expect(blocks(content)).toEqual(expected);
});

it('finds bold parts, and leaves other asterisks as they are', () => {
  expect(parseInline('a **b** c **d**')).toEqual([
    { type: 'text', text: 'a ' },
    { type: 'bold', text: 'b' },
    { type: 'text', text: ' c ' },
    { type: 'bold', text: 'd' },
  ]);
  // No text stands between the first two pairs of asterisks, so the match starts at the third
  // asterisk: "**" stays text and " an " turns bold.
  expect(parseInline('**** an **open end')).toEqual([
    { type: 'text', text: '**' },
    { type: 'bold', text: ' an ' },
    { type: 'text', text: 'open end' },
  ]);
  for (const text of ['****', 'an **open end']) expect(parseInline(text)).toEqual([{ type: 'text', text }]);
});
