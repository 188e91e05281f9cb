/*
 * Shows a collapsible review that is fetched on demand. The text comes from the stored review or,
 * failing that, from the reply held in this component. Opening the view starts a request only if
 * neither has text and none is running. The body then shows progress, the text, or a failure with
 * a retry button.
 */
import { useState } from 'react';
import { ActivityIndicator, Pressable, StyleSheet, View } from 'react-native';

import { AnimatedCollapse } from '@/components/ui/AnimatedCollapse';
import { AppText } from '@/components/ui/AppText';
import { Button } from '@/components/ui/Button';
import { Reach } from '@/components/ui/Reach';
import { Icon } from '@/components/ui/Icon';
import { SpeakerButton } from '@/components/ui/SpeakerButton';
import { useOpened } from '@/components/ui/useOpened';
import { Space } from '@/constants/theme';
import { useLanguage, useTexts } from '@/hooks/useTexts';
import { useColors } from '@/hooks/useTheme';
import { requestMealReview, useMealReview } from '@/lib/meals/meal-review';
import type { MealRecordRow } from '@/lib/records/meals';

interface Props {
  meal: MealRecordRow;
  userId: string;
  /** Called when the review has opened, and when its text has arrived. */
  onOpened?: () => void;
}

/** The AI's review of one meal. It is requested when the view is opened for the first time. */
export function MealReviewExpander({ meal, userId, onOpened }: Props) {
  const t = useTexts();
  const locale = useLanguage();
  const { tint } = useColors();
  const stored = useMealReview(meal);
  const [expanded, setExpanded] = useState(false);
  // True while a request runs. It hides the old result during a retry and keeps a second opening
  // from sending another request.
  const [loading, setLoading] = useState(false);
  /** The reply to the last request, empty after a failure. Kept here, because an incomplete review is not stored. */
  const [answer, setAnswer] = useState<string | null>(null);

  // The first argument changes with each stage, for example from false to "loading" to "text", so
  // that the arrival of the text counts as a new opening. A stored review goes straight to "text".
  useOpened(expanded && (loading ? 'loading' : 'text'), onOpened);

  // `loading` ends only when the promise resolves, so a failed request has to come back as an
  // empty value and not as an exception.
  const ask = async () => {
    setLoading(true);
    setAnswer(await requestMealReview({ meal, userId, locale }));
    setLoading(false);
  };
  const toggle = () => {
    setExpanded(!expanded);
    // `expanded` still has its value from before the tap, so `!expanded` means that the view is
    // opening. An empty answer counts as none, so reopening after a failure asks again.
    if (!expanded && !loading && !stored && !answer) void ask();
  };

  // The stored review wins over the local reply.
  const text = stored || answer;
  // Null in `answer` means that no reply has come yet, and then no failure is shown; an empty
  // string means that the request failed. `!!text` keeps an empty string from becoming a direct
  // child of a `View`.
  return (
    <View>
      <Pressable
        role="button"
        aria-expanded={expanded}
        hitSlop={{ top: 12, bottom: 12 }}
        onPress={toggle}
        style={({ pressed }) => [styles.title, pressed && styles.pressed]}
      >
        <Reach y={12} />
        <Icon name="comment" size={12} color={tint} />
        <AppText size="small" tone="accent" weight="semiBold">
          {t.mealAdviceTitle}
        </AppText>
        <Icon name={expanded ? 'chevron-up' : 'chevron-down'} size={10} color={tint} />
      </Pressable>
      {expanded && !loading && !!text && (
        <View style={styles.speaker}>
          <SpeakerButton text={text} />
        </View>
      )}
      <AnimatedCollapse expanded={expanded} estimatedHeight={80}>
        <View aria-live="polite" style={styles.body}>
          {loading ? (
            <View style={styles.loading}>
              <ActivityIndicator aria-hidden size="small" color={tint} />
              <AppText size="small" tone="muted">
                {t.mealReviewLoading}
              </AppText>
            </View>
          ) : text ? (
            <AppText size="small">{text}</AppText>
          ) : (
            answer !== null && (
              <View style={styles.failed}>
                <AppText size="small" tone="muted" balanced style={styles.reason}>
                  {t.mealReviewFailed}
                </AppText>
                <Button small kind="plain" icon="refresh" label={t.retry} onPress={() => void ask()} />
              </View>
            )
          )}
        </View>
      </AnimatedCollapse>
    </View>
  );
}

/**
 * The title is at least 20 points high, and the 12 points of touch area above and below make that
 * 44. The speaker button is positioned absolutely, so its appearance does not move the title.
 */
const styles = StyleSheet.create({
  title: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 6, minHeight: 20 },
  pressed: { opacity: 0.6 },
  speaker: { position: 'absolute', right: 2, top: 2 },
  body: { paddingTop: Space.s },
  failed: { alignItems: 'center' },
  reason: { textAlign: 'center' },
  loading: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: Space.s },
});
