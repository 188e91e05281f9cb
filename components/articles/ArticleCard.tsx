/*
 * Renders one article as a pressable row: an icon box beside tags, title, summary and a footer.
 * The parent supplies the texts separately from the article row, so this code does not choose
 * their language; numbers, flags, icon and colour come from the row itself. An empty category or
 * summary is left out along with its element. Tag is exported for use elsewhere too.
 */
import { StyleSheet, View } from 'react-native';

import { AppText } from '@/components/ui/AppText';
import { Card } from '@/components/ui/Card';
import { RowButton } from '@/components/ui/RowButton';
import { fmt, formatReadTime } from '@/constants/i18n';
import { Colors, fade, Radius, Space } from '@/constants/theme';
import { useLanguage, useTexts } from '@/hooks/useTexts';
import { useColors } from '@/hooks/useTheme';
import { type ArticleTexts, formatNumber, videoOf } from '@/lib/articles/in-language';
import type { ArticleRow } from '@/lib/articles/service';

interface Props {
  article: ArticleRow;
  /**
   * Title, summary and category are plain strings in which '' means there is nothing to show; the
   * tests below compare with exactly that.
   */
  texts: ArticleTexts;
  onPress: () => void;
}

export function ArticleCard({ article, texts: { title, summary, category }, onPress }: Props) {
  const t = useTexts();
  const language = useLanguage();
  const colors = useColors();
  // The last argument tells formatReadTime whether the article has a video, which videoOf signals
  // by returning something other than null.
  const readTime = formatReadTime(article.read_time, language, videoOf(article) !== null);
  // With no views yet the text is empty rather than a zero. The count is formatted before fmt puts
  // it in place of n.
  const views = article.views_count > 0 ? fmt(t.viewsCount, { n: formatNumber(article.views_count) }) : '';
  // The button's label is joined from title, category and read time. Filtering out empty parts
  // first avoids a doubled comma: without a category it is just the title, a comma and the read
  // time. A category without a colour of its own, or an article without a category record, falls
  // back to the light theme's tint in both themes.
  return (
    <Card flush>
      <RowButton
        label={[title, category, readTime].filter(Boolean).join(', ')}
        onPress={onPress}
        style={styles.card}
      >
        <View style={[styles.icon, { backgroundColor: colors.track }]}>
          <AppText size="headline">{article.icon || '📄'}</AppText>
        </View>
        <View style={styles.words}>
          <View style={styles.tags}>
            {category !== '' && (
              <Tag text={category} color={article.university_categories?.color ?? Colors.light.tint} />
            )}
            {article.is_new && <Tag text="NEW" color="#16a34a" />}
            {article.is_hot && <Tag text="HOT" color="#dc2626" />}
          </View>
          <AppText size="label" numberOfLines={2}>
            {title}
          </AppText>
          {summary !== '' && (
            <AppText size="small" tone="muted" numberOfLines={2}>
              {summary}
            </AppText>
          )}
          <View style={styles.footer}>
            <AppText size="caption" tone="muted">
              {readTime}
            </AppText>
            <AppText size="caption" tone="muted">
              {views}
            </AppText>
          </View>
        </View>
      </RowButton>
    </Card>
  );
}

/** The label has the normal text colour, because some topic colours are unreadable on a tint of themselves. */
export function Tag({ text, color }: { text: string; color: string }) {
  // The colour is used at two strengths: faded to 0.16 for the background and in full for the dot,
  // which keeps the topic recognisable.
  return (
    <View style={[styles.tag, { backgroundColor: fade(color, 0.16) }]}>
      <View style={[styles.dot, { backgroundColor: color }]} />
      <AppText size="caption" weight="medium">
        {text}
      </AppText>
    </View>
  );
}

/**
 * The flex of 1 on words gives the column the width left beside the 52 wide icon, so long titles
 * wrap and are cut after two lines instead of pushing past the edge.
 */
const styles = StyleSheet.create({
  card: { flexDirection: 'row', gap: Space.m, padding: Space.l },
  icon: { width: 52, height: 52, borderRadius: Radius.row, alignItems: 'center', justifyContent: 'center' },
  words: { flex: 1, gap: 4 },
  tags: { flexDirection: 'row', flexWrap: 'wrap', gap: 6 },
  tag: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 5,
    paddingHorizontal: 8,
    paddingVertical: 2,
    borderRadius: 8,
  },
  dot: { width: 6, height: 6, borderRadius: 3 },
  footer: { flexDirection: 'row', justifyContent: 'space-between', marginTop: 2 },
});
