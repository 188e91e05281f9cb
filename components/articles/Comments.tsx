/*
 * Shows an article's comments in a card, below a form that appears only when a user profile is
 * present. The comments are loaded per article and language, and the card remembers which language
 * its list belongs to. That decides between the spinner and the list. The form reports nothing
 * back, so sending a comment leaves the loaded list as it is.
 */
import { useState } from 'react';
import { ActivityIndicator, StyleSheet, View } from 'react-native';

import { CommentForm } from '@/components/articles/CommentForm';
import { texts } from '@/components/articles/texts';
import { AppText } from '@/components/ui/AppText';
import { Card, CardHeader } from '@/components/ui/Card';
import { LoadFailedLine } from '@/components/ui/LoadState';
import { fade, Space, Status } from '@/constants/theme';
import { useAuthContext } from '@/hooks/useAuth';
import { useLoad } from '@/hooks/useLoad';
import { useLanguage, useTexts } from '@/hooks/useTexts';
import { useColors } from '@/hooks/useTheme';
import { getComments, type UniversityComment } from '@/lib/articles/service';

/** The comments in the user's language. */
export function Comments({ articleId }: { articleId: number }) {
  const t = useTexts(texts);
  const language = useLanguage();
  const { tint } = useColors();
  const { profile } = useAuthContext();
  const [comments, setComments] = useState<readonly UniversityComment[]>([]);
  // The language of the comments in state, or null before the first load. After a language switch
  // it differs from the current one until the new comments arrive, so the spinner shows instead of
  // comments in the old language. The article is not compared, because the article page is
  // remounted for each id.
  const [loaded, setLoaded] = useState<string | null>(null);
  // Both parts belong in the key, since a change of either one calls for a different list.
  const { failed, retry } = useLoad(
    `${articleId} ${language}`,
    () => getComments(articleId, language),
    (found) => {
      setComments(found);
      setLoaded(language);
    },
  );

  // The list may also hold comments that are still pending. They are shown with a label but not
  // counted: three approved and one pending give "(3)".
  const approved = comments.filter(({ moderation_status }) => moderation_status === 'approved').length;
  // The order of the tests matters. A failure comes first, because `loaded` would not match then
  // either and the spinner would hide the retry. The empty message comes after the language test,
  // so it never stands in for a list that has not arrived.
  return (
    <Card style={styles.card}>
      <CardHeader
        icon="comments-o"
        title={t.comments}
        right={approved > 0 && <AppText tone="muted">({approved})</AppText>}
      />
      {profile && <CommentForm articleId={articleId} userId={profile.id} />}
      {failed ? (
        <LoadFailedLine onRetry={retry} />
      ) : loaded !== language ? (
        <ActivityIndicator size="small" color={tint} />
      ) : comments.length === 0 ? (
        <AppText tone="muted" balanced style={styles.none}>
          {t.noComments}
        </AppText>
      ) : (
        comments.map((comment) => <Comment key={comment.id} {...comment} />)
      )}
    </Card>
  );
}

const two = (value: number) => String(value).padStart(2, '0');

/** "3/7 09:05" */
function timeOf(created: string): string {
  const time = new Date(created);
  // Months count from zero in JavaScript, hence the added one. All parts are in the device's time
  // zone, and only hours and minutes are padded to two digits.
  return `${time.getMonth() + 1}/${time.getDate()} ${two(time.getHours())}:${two(time.getMinutes())}`;
}

/**
 * One comment, with its fields spread in as props. Without a name it shows the anonymous label,
 * and a question mark in the badge.
 */
function Comment({
  user_name,
  is_pinned,
  moderation_status,
  rating,
  content,
  created_at,
}: UniversityComment) {
  const t = useTexts(texts);
  const { border, track } = useColors();
  // Spreading the name splits it into whole code points, so a name that starts with an emoji does
  // not yield half a character. The badge is hidden from screen readers because the name follows
  // it. A rating of 3 becomes ★★★☆☆, while null or 0 shows no row. Ratings must be at most 5,
  // since `repeat` throws on a negative count.
  return (
    <View style={[styles.comment, { borderColor: border }]}>
      <View aria-hidden style={[styles.badge, { backgroundColor: track }]}>
        <AppText weight="semiBold">{[...(user_name || '?')][0].toUpperCase()}</AppText>
      </View>
      <View style={styles.words}>
        <View style={styles.line}>
          <AppText size="small" weight="semiBold" style={styles.name}>
            {user_name || t.anonymous}
          </AppText>
          {is_pinned && <AppText aria-label={t.pinned}>📌</AppText>}
          {moderation_status === 'pending' && (
            <AppText size="caption" style={styles.pending}>
              {t.pending}
            </AppText>
          )}
        </View>
        {rating !== null && rating > 0 && (
          <AppText size="small" style={styles.stars}>
            {'★'.repeat(rating) + '☆'.repeat(5 - rating)}
          </AppText>
        )}
        <AppText size="body">{content}</AppText>
        <AppText size="caption" tone="muted">
          {timeOf(created_at)}
        </AppText>
      </View>
    </View>
  );
}

/**
 * `name` may shrink, so a long name wraps instead of running out of the row. The pending label
 * needs `overflow: 'hidden'` to have its background clipped to the rounded corners on iOS.
 */
const styles = StyleSheet.create({
  card: { gap: Space.m },
  none: { textAlign: 'center', paddingVertical: Space.m },
  comment: {
    flexDirection: 'row',
    gap: Space.m,
    paddingTop: Space.m,
    borderTopWidth: StyleSheet.hairlineWidth,
  },
  badge: { width: 34, height: 34, borderRadius: 17, alignItems: 'center', justifyContent: 'center' },
  words: { flex: 1, gap: 2 },
  line: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 6 },
  name: { flexShrink: 1 },
  pending: {
    paddingHorizontal: 7,
    paddingVertical: 1,
    borderRadius: 8,
    overflow: 'hidden',
    backgroundColor: fade(Status.attention, 0.18),
  },
  stars: { color: Status.attention },
});
