/*
 * Renders an article's Markdown as native text. The parser turns the string into a flat list of
 * blocks, each block becomes a paragraph, list or heading, and the inline nodes inside it become
 * plain or bold text.
 */
import { StyleSheet, View } from 'react-native';

import { AppText } from '@/components/ui/AppText';
import { useColors } from '@/hooks/useTheme';
import { type InlineNode, type MarkdownBlock, parseBlocks } from '@/lib/articles/markdown';

export function SimpleMarkdown({ content }: { content: string }) {
  // Blocks have no ids of their own, so their position serves as the key. That suffices because
  // they hold no state of their own and come from the whole text each time.
  return parseBlocks(content).map((block, index) => <Block key={index} {...block} />);
}

/**
 * Heading levels for screen readers. They start at 2 because the article's title is the page's
 * level 1 heading.
 */
const LEVEL = { h2: 2, h3: 3, h4: 4 } as const;

function Block(block: MarkdownBlock) {
  const colors = useColors();
  switch (block.type) {
    case 'paragraph':
      return (
        <AppText style={[styles.text, styles.paragraph]}>
          <Inline nodes={block.nodes} />
        </AppText>
      );
    // Both kinds of list share one layout and differ only in the marker. Numbers come from the
    // position, so an ordered list starts at 1. Bullets are hidden from screen readers as
    // decoration, while numbers are read out.
    case 'ul':
    case 'ol':
      return (
        <View role="list" style={styles.list}>
          {block.items.map((nodes, index) => (
            <View key={index} role="listitem" style={styles.item}>
              <AppText
                aria-hidden={block.type === 'ul'}
                tone="muted"
                style={[styles.text, block.type === 'ol' ? styles.number : styles.bullet]}
              >
                {block.type === 'ol' ? `${index + 1}.` : '•'}
              </AppText>
              <AppText style={[styles.text, styles.words]}>
                <Inline nodes={nodes} />
              </AppText>
            </View>
          ))}
        </View>
      );
    // Only the three heading types are left here. Another block type would need its own case, or
    // entries in `LEVEL`, the colours and the styles.
    default: {
      const color = { h2: colors.accentText, h3: colors.gradientEnd, h4: colors.text }[block.type];
      // Only an h2 gets the line above it; for the others the style is false, which React Native
      // ignores. Joining the nodes' text drops bold marks, so a heading keeps one weight
      // throughout.
      return (
        <View style={block.type === 'h2' && [styles.rule, { borderColor: colors.border }]}>
          <AppText role="heading" aria-level={LEVEL[block.type]} style={[styles[block.type], { color }]}>
            {block.nodes.map(({ text }) => text).join('')}
          </AppText>
        </View>
      );
    }
  }
}

/**
 * Returns bare strings next to bold elements, so it has to be placed inside an `AppText`: React
 * Native does not allow strings directly in a `View`.
 */
function Inline({ nodes }: { nodes: InlineNode[] }) {
  return nodes.map(({ type, text }, index) =>
    type === 'bold' ? (
      <AppText key={index} weight="bold" style={styles.text}>
        {text}
      </AppText>
    ) : (
      text
    ),
  );
}

/**
 * The bullet's width is fixed, while the number's is a minimum, so that "10." can take more room
 * than "9.".
 */
const styles = StyleSheet.create({
  rule: { marginTop: 24, paddingTop: 16, borderTopWidth: StyleSheet.hairlineWidth },
  h2: { fontSize: 18, lineHeight: 26, marginBottom: 12 },
  h3: { fontSize: 16, lineHeight: 24, marginTop: 20, marginBottom: 10 },
  h4: { fontSize: 15, lineHeight: 22, marginTop: 16, marginBottom: 8 },
  text: { fontSize: 15, lineHeight: 26 },
  paragraph: { marginVertical: 6 },
  list: { marginVertical: 6, paddingLeft: 4 },
  item: { flexDirection: 'row', marginVertical: 4 },
  bullet: { width: 16 },
  number: { minWidth: 20, paddingRight: 4 },
  words: { flex: 1 },
});
