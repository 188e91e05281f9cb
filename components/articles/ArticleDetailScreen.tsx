/*
 * Loads the article named by the route and shows it as a page: an optional video, a card with
 * title and facts, the text and the comments. The route's id keys the page, so the load and its
 * state belong to one article. Once the article is in state, the parts below read it as props and
 * pick their wording for the current language. The header button and the footer use the same share
 * function.
 */
import { useLocalSearchParams } from 'expo-router';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { Tag } from '@/components/articles/ArticleCard';
import { ArticleActions } from '@/components/articles/ArticleActions';
import { Comments } from '@/components/articles/Comments';
import { SimpleMarkdown } from '@/components/articles/SimpleMarkdown';
import { texts } from '@/components/articles/texts';
import { AppText } from '@/components/ui/AppText';
import { Card } from '@/components/ui/Card';
import { Icon, type IconName } from '@/components/ui/Icon';
import { HeaderButton } from '@/components/ui/IconButton';
import { lazyView } from '@/components/ui/lazyView';
import { LoadState } from '@/components/ui/LoadState';
import { Screen } from '@/components/ui/Screen';
import { TextLink } from '@/components/ui/TextLink';
import { fmt, formatReadTime } from '@/constants/i18n';
import { Space } from '@/constants/theme';
import { useGoBack } from '@/hooks/useGoBack';
import { useLoad } from '@/hooks/useLoad';
import { useLanguage, useTexts } from '@/hooks/useTexts';
import { useColors } from '@/hooks/useTheme';
import { contentOf, formatNumber, textsOf, videoOf } from '@/lib/articles/in-language';
import { getArticle, incrementViews, type UniversityArticle } from '@/lib/articles/service';
import { shareText } from '@/lib/platform/share';

/**
 * The import sits inside a function, so loading this screen's module does not by itself load the
 * player's. The function picks out the named export, because a dynamic import yields the whole
 * module.
 */
const YouTubePlayer = lazyView(
  async () => (await import('@/components/articles/YouTubePlayer')).YouTubePlayer,
);

/** One article with its comments. The route parameter holds its id. */
export function ArticleDetailScreen() {
  const { id } = useLocalSearchParams<{ id: string }>();
  // The key remounts the page when the id changes, so `article` starts as undefined again and the
  // previous article is not shown under the new id. The parameter is text: "12" becomes 12, while
  // text that is no number becomes NaN.
  return <ArticlePage key={id} id={Number(id)} />;
}

function ArticlePage({ id }: { id: number }) {
  const t = useTexts();
  const goBack = useGoBack();
  const language = useLanguage();
  /** Undefined until the article has loaded, null when no article has this id. */
  const [article, setArticle] = useState<UniversityArticle | null>();
  // The string identifies what is being loaded, the second argument fetches it and the third
  // receives the result. A failure leaves `article` undefined, which is what lets the page below
  // offer a retry.
  const { failed, retry } = useLoad(
    String(id),
    () => getArticle(id),
    (found) => {
      setArticle(found);
      // A view is counted only for an article that exists. Nothing waits for the call or stores a
      // new number, so the page keeps showing the count that was fetched before this view was
      // added.
      if (found) incrementViews(id);
    },
  );

  // Undefined and null both end up here, and the inner test tells them apart: undefined shows
  // loading or a failure with retry, null the message that there is no such article. `failed` is
  // read only while undefined, so an article already in state stays on the page.
  if (!article) {
    return (
      <Screen title={t.articleDetail} style={styles.middle}>
        {article === undefined ? (
          <LoadState state={failed ? 'failed' : 'loading'} onRetry={retry} />
        ) : (
          <>
            <AppText size="body">{t.articleNotFound}</AppText>
            <TextLink label={t.back} onPress={goBack} />
          </>
        )}
      </Screen>
    );
  }

  const { title, summary } = textsOf(article, language);
  const video = videoOf(article);
  // Title, summary and closing line are joined with a blank line between them. The title is also
  // passed separately, for share targets that take one.
  const share = () => void shareText({ title, text: [title, summary, t.fromZuruvuz].join('\n\n') });
  // `Content` is told whether there is a video, because an article that consists only of a video
  // needs no "coming soon" card. The video comes first so that its negative top margin can cancel
  // the page's padding.
  return (
    <Screen
      title={t.articleDetail}
      actions={<HeaderButton icon="share-alt" label={t.share} onPress={share} />}
      footer={<ArticleActions onShare={share} />}
      style={styles.page}
    >
      {video && (
        <View style={styles.video}>
          <YouTubePlayer videoId={video} title={title} />
        </View>
      )}
      <Head article={article} />
      <Content text={contentOf(article, language)} video={video !== null} />
      <Comments articleId={article.id} />
    </Screen>
  );
}

function Head({ article }: { article: UniversityArticle }) {
  const t = useTexts(texts);
  const language = useLanguage();
  const colors = useColors();
  const { title, category } = textsOf(article, language);
  // The last argument tells the formatter whether the article has a video. An empty result leaves
  // out the separator dot as well.
  const readTime = formatReadTime(article.read_time, language, videoOf(article) !== null);
  // Splitting the text keeps the calendar day as stored. `new Date` would read a plain date as
  // midnight UTC, which is still the day before in zones west of it. "2025-03-07" gives month 3
  // and day 7, and the year is skipped. Without a date the list is empty, `month` is undefined and
  // `published` becomes an empty string.
  const [, month, day] = article.publish_date?.split('-').map(Number) ?? [];
  const published = month ? fmt(t.monthDay, { m: month, d: day }) : '';
  // Each entry holds an icon, a label template and a number. The icon doubles as the React key, so
  // no two entries may share one. Screen readers get the label with the number filled in, while
  // the screen shows only the icon and the number.
  const counts: [IconName, string, number][] = [
    ['eye', t.views, article.views_count],
    ['heart-o', t.likes, article.likes_count],
  ];
  // Any `translated_from` other than 'zh' is labelled as translated from English, so a further
  // source language needs its own case here. An empty icon falls back to the page emoji through
  // `||`, whereas the author's fallback applies only to null or undefined.
  return (
    <Card style={styles.head}>
      <AppText role="heading" aria-level={1} size="headline">
        {title}
      </AppText>
      {article.translated_from && (
        <View style={styles.line}>
          <Icon name="language" size={13} color={colors.icon} />
          <AppText size="caption" tone="muted" style={styles.fill}>
            {article.translated_from === 'zh' ? t.translatedFromZh : t.translatedFromEn}
          </AppText>
        </View>
      )}
      <View style={styles.line}>
        <View aria-hidden style={[styles.badge, { backgroundColor: colors.track }]}>
          <AppText size="title">{article.icon || '📄'}</AppText>
        </View>
        <View style={styles.fill}>
          <AppText size="body" weight="medium">
            {article.author ?? 'Zuruvuz'}
          </AppText>
          <AppText size="caption" tone="muted">
            {published}
            {readTime && ` · ${readTime}`}
          </AppText>
        </View>
        {category !== '' && (
          <Tag text={category} color={article.university_categories?.color ?? colors.tint} />
        )}
      </View>
      <View style={styles.line}>
        {counts.map(([icon, label, count]) => (
          <View key={icon} role="img" aria-label={fmt(label, { n: count })} style={styles.count}>
            <Icon name={icon} size={14} color={colors.icon} />
            <AppText size="small" tone="muted">
              {formatNumber(count)}
            </AppText>
          </View>
        ))}
      </View>
    </Card>
  );
}

function Content({ text, video }: { text: string; video: boolean }) {
  const t = useTexts();
  if (text) {
    return (
      <Card style={styles.content}>
        <SimpleMarkdown content={text} />
      </Card>
    );
  }
  // Without text, the video above already is the article's content, so the placeholder is left to
  // articles that have neither.
  if (video) return null;
  return (
    <Card style={styles.coming}>
      <AppText size="figure">📝</AppText>
      <AppText size="label">{t.articleComingSoon}</AppText>
      <AppText size="small" tone="muted">
        {t.stayTuned}
      </AppText>
    </Card>
  );
}

/**
 * `fill` takes the width that the other items in a `line` leave over, which pushes the category
 * tag to the right end and makes long text wrap. The badge's radius is half its side, which makes
 * it a circle.
 */
const styles = StyleSheet.create({
  middle: { alignItems: 'center', justifyContent: 'center' },
  page: { gap: Space.m },
  // The negative margins let the video reach the edges of the screen.
  video: { marginHorizontal: -Space.l, marginTop: -Space.l },
  head: { gap: Space.m },
  line: { flexDirection: 'row', alignItems: 'center', gap: Space.s },
  fill: { flex: 1 },
  badge: { width: 40, height: 40, borderRadius: 20, alignItems: 'center', justifyContent: 'center' },
  count: { flexDirection: 'row', alignItems: 'center', gap: 6, marginRight: Space.m },
  content: { paddingHorizontal: 20, paddingVertical: Space.l },
  coming: { alignItems: 'center', gap: Space.s, paddingVertical: Space.xl },
});
