/*
 * Shows the list of health articles under a gradient header with search and topics. One call of
 * `useUniversity` holds the data and the filters, and its result is passed to both halves. The
 * header changes topic and search text, and the list shows the articles that match. Without a
 * filter the user asks for further pages with a button; with one they load by themselves and the
 * list only reports progress or failure.
 */
import { useRouter } from 'expo-router';
import { useState } from 'react';
import { ActivityIndicator, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { ArticleCard } from '@/components/articles/ArticleCard';
import { texts } from '@/components/articles/texts';
import { FeaturedTopics, TopicChips } from '@/components/articles/Topics';
import { useUniversity } from '@/components/articles/useUniversity';
import { ComplementFAB } from '@/components/tabs/ComplementFAB';
import { AppText } from '@/components/ui/AppText';
import { BrandGradient } from '@/components/ui/BrandGradient';
import { Button } from '@/components/ui/Button';
import { HeaderButton } from '@/components/ui/IconButton';
import { LoadFailedLine, LoadState } from '@/components/ui/LoadState';
import { Screen } from '@/components/ui/Screen';
import { SearchField } from '@/components/ui/SearchField';
import { BRAND, Radius, Space } from '@/constants/theme';
import { useTexts } from '@/hooks/useTexts';
import { useColors } from '@/hooks/useTheme';
import { dismissKeyboard } from '@/lib/platform/keyboard';

/** The health articles, which can be filtered by topic and searched. */
export function UniversityScreen() {
  const { page } = useColors();
  // Called once for the whole screen, because each call creates its own library and its own
  // filters. A second call in the header would filter a different list from the one shown.
  const university = useUniversity();
  return (
    <>
      <Screen
        tab="university"
        refresh={university.refresh}
        header={<Header {...university} />}
        style={[styles.list, { backgroundColor: page }]}
      >
        <Articles {...university} />
      </Screen>
      <ComplementFAB />
    </>
  );
}

/**
 * Taken from the hook's return value, so a field added there is available to both halves without a
 * second declaration.
 */
type University = ReturnType<typeof useUniversity>;

function Header({ topics, topic, setTopic, search, setSearch }: University) {
  const t = useTexts(texts);
  const { top } = useSafeAreaInsets();
  const { onAccent } = useColors();
  const [searching, setSearching] = useState(false);
  // The gradient also fills the area behind the status bar, so the top inset is added to the
  // padding to keep the titles below it.
  return (
    <BrandGradient diagonal colors={BRAND} style={[styles.header, { paddingTop: top + Space.l }]}>
      <View style={styles.titles}>
        <View style={styles.fill}>
          <AppText role="heading" aria-level={1} tone="onAccent" size="headline">
            {t.healthUniversity}
          </AppText>
          <AppText tone="onAccent" size="small">
            {t.universitySubtitle}
          </AppText>
        </View>
        <HeaderButton
          icon={searching ? 'times' : 'search'}
          color={onAccent}
          label={searching ? t.closeSearch : t.openSearch}
          onPress={() => {
            setSearching(!searching);
            // `searching` still has the value from this render, so true means that the field is
            // being closed. The text is then cleared, as it would otherwise go on filtering the
            // list with no field in sight.
            if (searching) setSearch('');
          }}
        />
      </View>
      {searching && (
        <SearchField autoFocus value={search} onChangeText={setSearch} placeholder={t.searchArticles} />
      )}
      <FeaturedTopics topics={topics} onPick={setTopic} />
      <TopicChips topics={topics} picked={topic} onPick={setTopic} />
    </BrandGradient>
  );
}

function Articles(university: University) {
  const { found, loading, failed, retry, loadingMore, moreFailed, hasMore, narrowed, search, loadMore } =
    university;
  const t = useTexts(texts);
  const { tint } = useColors();
  const router = useRouter();
  if (loading || found.length === 0) {
    // No match so far, but pages are left that may hold one. The hook keeps loading them while a
    // filter is set.
    const searching = narrowed && hasMore;
    // Counts as waiting between two pages too, so "no articles" does not flash up before the last
    // page has been checked. A failed page ends the waiting, because loading then stops until a
    // retry.
    const waiting = loading || (searching && !moreFailed);
    // If a search finds nothing on the first page, this shows loading while pages remain, a
    // failure if one of them cannot be loaded, and empty once all are in. In the middle case the
    // retry asks only for the next page; otherwise it starts the load again.
    return (
      <LoadState
        state={waiting ? 'loading' : failed || searching ? 'failed' : 'empty'}
        text={t.noArticles}
        icon="book"
        onRetry={searching ? () => void loadMore() : retry}
      />
    );
  }
  // Typing only spaces does not narrow the list, yet the field is not empty. The second test
  // therefore hides the button and the closing line in that case as well.
  const whole = !narrowed && search === '';
  // While narrowed, the hook requests the pages, so there is a spinner or a retry line below the
  // matches but no button. `texts` is renamed in the loop so that it does not hide the imported
  // `texts`.
  return (
    <>
      {found.map(({ article, texts: words }) => (
        <ArticleCard
          key={article.id}
          article={article}
          texts={words}
          onPress={() => {
            // Closes the keyboard that the search field may have opened before the article page
            // comes up.
            dismissKeyboard();
            router.push(`/article/${article.id}`);
          }}
        />
      ))}
      {narrowed && loadingMore && <ActivityIndicator aria-hidden color={tint} />}
      {narrowed && moreFailed && <LoadFailedLine onRetry={() => void loadMore()} />}
      {whole && hasMore && (
        <Button kind="outline" label={t.loadMore} busy={loadingMore} onPress={() => void loadMore()} />
      )}
      {whole && !hasMore && (
        <AppText size="small" tone="muted" style={styles.end}>
          {t.allLoaded}
        </AppText>
      )}
    </>
  );
}

/**
 * The list's negative margin and the extra bottom padding of the header are both `Radius.sheet`.
 * Changing only one would cover the topic chips or leave a gap.
 */
const styles = StyleSheet.create({
  fill: { flex: 1 },
  // The list's rounded top overlaps the header's lower edge by the corner radius.
  header: { paddingHorizontal: 20, paddingBottom: Space.m + Radius.sheet, gap: Space.m },
  titles: { flexDirection: 'row', alignItems: 'flex-start' },
  list: {
    marginTop: -Radius.sheet,
    borderTopLeftRadius: Radius.sheet,
    borderTopRightRadius: Radius.sheet,
    // The floating button must not cover the last article.
    paddingBottom: 96,
  },
  end: { textAlign: 'center', paddingVertical: Space.m },
});
