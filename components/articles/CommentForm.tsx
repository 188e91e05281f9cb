/*
 * Collects a comment's text and optional rating and stores them through the article service. The
 * text, the rating and the id of the last attempt live in this component, and a successful send
 * resets all three. While a send is running the field and the button are locked. Afterwards a
 * thank-you takes the button's place for a moment.
 */
import { useState } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';

import { texts } from '@/components/articles/texts';
import { AppText } from '@/components/ui/AppText';
import { Button } from '@/components/ui/Button';
import { Icon } from '@/components/ui/Icon';
import { Live } from '@/components/ui/Live';
import { TextField } from '@/components/ui/TextField';
import { fmt } from '@/constants/i18n';
import { Space, Status } from '@/constants/theme';
import { useOneAtATime } from '@/hooks/useOneAtATime';
import { useTemporary } from '@/hooks/useTemporary';
import { useLanguage, useTexts } from '@/hooks/useTexts';
import { useColors } from '@/hooks/useTheme';
import { insertComment } from '@/lib/articles/service';
import { uuid } from '@/lib/platform/random';

const THANKS_MS = 3000;
/**
 * The field applies this limit to the text as typed, so spaces that are later trimmed count too.
 */
const LONGEST = 500;

/**
 * The form for a comment with an optional star rating. Other readers only see a comment after a moderator has approved
 * it.
 */
export function CommentForm({ articleId, userId }: { articleId: number; userId: string }) {
  const t = useTexts(texts);
  const language = useLanguage();
  const { successText } = useColors();
  const [content, setContent] = useState('');
  // Zero means that no star is chosen.
  const [rating, setRating] = useState(0);
  const { busy, run } = useOneAtATime();
  const thanks = useTemporary<true>();
  /** The text last sent and its id. Sending the same text again after a failure reuses the id. */
  const [attempt, setAttempt] = useState({ text: '', id: '' });

  const submit = async () => {
    const text = content.trim();
    // If sending "Nice" fails and the user presses again, the text still matches and the same id
    // goes out, so both requests can be recognised as one comment. Editing it to "Nice!" produces
    // a new id. The trimmed text is compared, so an added space at the end changes nothing.
    const id = text === attempt.text ? attempt.id : uuid();
    // This is set before the request, so that the id is still known if the request fails. The call
    // below uses the local `id`, because the new state only arrives with the next render.
    setAttempt({ text, id });
    // A rating of 0 is turned into undefined, so an unrated comment is sent without a rating
    // instead of with zero stars.
    const stored = await insertComment({
      articleId,
      userId,
      content: text,
      language,
      rating: rating || undefined,
      attemptId: id,
    });
    // Leaving here keeps the text, the rating and the attempt, ready for another press.
    if (!stored) return;
    // Forgetting the attempt gives the same words a new id next time, so they count as a separate
    // comment. The field was locked during the request, so the text cleared next is the text that
    // was sent.
    setAttempt({ text: '', id: '' });
    setContent('');
    setRating(0);
    thanks.show(true, THANKS_MS);
  };

  // Tapping the chosen star again takes the rating back: with 3 chosen, another tap on the third
  // star gives 0. The button stays disabled while the text is only white space.
  return (
    <View style={styles.form}>
      <Stars rating={rating} onRate={(stars) => setRating(stars === rating ? 0 : stars)} />
      <TextField
        multiline
        numberOfLines={3}
        maxLength={LONGEST}
        editable={!busy}
        value={content}
        onChangeText={setContent}
        placeholder={t.yourComment}
        inputStyle={styles.input}
      />
      <View style={styles.end}>
        {thanks.value ? (
          <Live>
            <View style={styles.thanks}>
              <Icon name="check-circle" size={16} color={successText} />
              <AppText size="small" style={{ color: successText }}>
                {t.submitted}
              </AppText>
            </View>
          </Live>
        ) : (
          <Button
            small
            label={busy ? t.submitting : t.submit}
            disabled={busy || content.trim() === ''}
            onPress={() => run(submit)}
          />
        )}
      </View>
    </View>
  );
}

function Stars({ rating, onRate }: { rating: number; onRate: (stars: number) => void }) {
  const t = useTexts(texts);
  const { icon } = useColors();
  // A rating of 3 fills stars one to three, but only the third is marked as checked, since a radio
  // group has one selected option. With 0 none is checked.
  return (
    <View role="radiogroup" aria-label={t.rating} style={styles.stars}>
      {[1, 2, 3, 4, 5].map((stars) => (
        <Pressable
          key={stars}
          role="radio"
          aria-label={stars === 1 ? t.star : fmt(t.stars, { n: stars })}
          aria-checked={stars === rating}
          onPress={() => onRate(stars)}
          style={styles.star}
        >
          <Icon
            name={stars <= rating ? 'star' : 'star-o'}
            size={20}
            color={stars <= rating ? Status.attention : icon}
          />
        </Pressable>
      ))}
      <AppText size="caption" tone="muted">
        {t.optional}
      </AppText>
    </View>
  );
}

/**
 * Each star is 20 wide inside a touch area of 44, which leaves 12 on either side. The row's margin
 * of -12 removes that gap on the left, so the first star lines up with the field below.
 */
const styles = StyleSheet.create({
  form: { gap: Space.s },
  input: { minHeight: 78, maxHeight: 160 },
  // Matches the button's height, so that nothing moves when the thanks replace it.
  end: { minHeight: 44, alignItems: 'flex-end', justifyContent: 'center' },
  thanks: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  stars: { flexDirection: 'row', alignItems: 'center', marginLeft: -12 },
  star: { width: 44, height: 44, alignItems: 'center', justifyContent: 'center' },
});
