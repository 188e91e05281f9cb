/*
 * Shows the AI's review of the supplements, or a countdown while a request for one is running. The
 * parent owns the review and the request: `askedAt` switches between the two views, and both the
 * refresh button and the prompt for a first review call `onRefresh`. The summary present at the
 * first render is remembered and compared with the current one. A differing summary marks the
 * review as new, which makes the content rise into place and the summary appear gradually.
 */
import { useEffect, useState } from 'react';
import { ActivityIndicator, Pressable, StyleSheet, View } from 'react-native';
import Animated from 'react-native-reanimated';

import { SourcesNote } from '@/components/evaluation/SourcesNote';
import { useDisclaimer } from '@/components/supplements/disclaimer';
import { ReviewItem } from '@/components/supplements/ReviewItem';
import { texts } from '@/components/supplements/texts';
import { AppText } from '@/components/ui/AppText';
import { BrandGradient } from '@/components/ui/BrandGradient';
import { Card, CardHeader } from '@/components/ui/Card';
import { FadeInText } from '@/components/ui/FadeInText';
import { Icon } from '@/components/ui/Icon';
import { Live } from '@/components/ui/Live';
import { Reach } from '@/components/ui/Reach';
import { SpeakerButton } from '@/components/ui/SpeakerButton';
import { fmt } from '@/constants/i18n';
import { BRAND, fade, Radius, Space, Status, TextSizes } from '@/constants/theme';
import { useAutoSpeak } from '@/hooks/useAutoSpeak';
import { useReduceMotion } from '@/hooks/useReduceMotion';
import { useLanguage, useTexts } from '@/hooks/useTexts';
import { useColors } from '@/hooks/useTheme';
import type { SupplementReview } from '@/lib/supplements/review-text';

interface Props {
  review: SupplementReview | null;
  /** When the current request to the AI began, in epoch milliseconds. Null while there is none. */
  askedAt: number | null;
  /**
   * Starts a request. The card reacts only once the parent sets `askedAt`, because it keeps no
   * loading state of its own.
   */
  onRefresh: () => void;
}

/** The AI's review of the user's supplements. */
export function ReviewCard({ review, askedAt, onRefresh }: Props) {
  const t = useTexts(texts);
  // TypeScript carries this test over to the branch on `loading` below, where `askedAt` is passed
  // on as a number.
  const loading = askedAt !== null;
  // An empty summary becomes null, so that it counts as no summary for the speech, the comparison
  // and the display alike.
  const summary = review?.summary || null;
  // Not ready during a request, when `summary` may still belong to the previous review.
  useAutoSpeak({ text: summary, ready: !loading, immediate: true });
  // A review from before the page opened appears without animation.
  const [first] = useState(summary);

  // `useDisclaimer` is a hook called within the JSX, which works because the header is part of
  // every render. It must not move into one of the branches. The text for missing recommendations
  // appears both for a review without any and below the prompt when there is no review yet.
  return (
    <Card>
      <CardHeader
        title={t.reviewTitle}
        info={useDisclaimer()}
        right={<RefreshButton loading={loading} onPress={onRefresh} />}
      />
      {loading ? (
        <Waiting since={askedAt} />
      ) : (
        <Arriving still={summary === first}>
          {!review && <AskFirst onPress={onRefresh} />}
          {review && <Verdict text={review.status} />}
          {summary && <Synthesis text={summary} typed={summary !== first} />}
          {review?.recommendations.length ? (
            <>
              {review.recommendations.map((item, index) => (
                <ReviewItem key={index} item={item} number={index + 1} />
              ))}
              <AppText size="caption" tone="muted" balanced italic style={styles.note}>
                {t.notMedical}
              </AppText>
              <SourcesNote />
            </>
          ) : (
            <AppText size="small" tone="muted" balanced style={styles.centred}>
              {t.aiEmpty}
            </AppText>
          )}
        </Arriving>
      )}
    </Card>
  );
}

/**
 * The hint is hidden from screen readers because the button has a label of its own. The circle
 * measures 34 points, and 5 more on each side give a touch area of 44.
 */
function RefreshButton({ loading, onPress }: { loading: boolean; onPress: () => void }) {
  const t = useTexts(texts);
  const { onAccent } = useColors();
  return (
    <>
      <AppText aria-hidden size="caption" tone="muted" italic>
        {t.refreshHint}
      </AppText>
      <Pressable
        role="button"
        aria-label={t.refreshAdvice}
        aria-busy={loading}
        aria-disabled={loading}
        disabled={loading}
        hitSlop={5}
        onPress={onPress}
        style={({ pressed }) => (loading || pressed) && styles.dimmed}
      >
        <Reach x={5} y={5} />
        <BrandGradient diagonal colors={BRAND} style={styles.refresh}>
          {loading ? (
            <ActivityIndicator aria-hidden size="small" color={onAccent} />
          ) : (
            <Icon name="refresh" size={15} color={onAccent} />
          )}
        </BrandGradient>
      </Pressable>
    </>
  );
}

/**
 * An estimate for the display only. Nothing is cancelled when it runs out, and the countdown then
 * stays at 0.
 */
const EXPECTED_SECONDS = 60;

/**
 * Counts down from the start of the request, not from the moment this view appears, so reopening
 * the card in the middle of a request shows the time really left.
 */
function Waiting({ since }: { since: number }) {
  const t = useTexts(texts);
  const { tint, inputBackground } = useColors();
  const [left, setLeft] = useState(EXPECTED_SECONDS);
  useEffect(() => {
    // Recomputed from the clock on each tick, so late or skipped timer calls cause no drift. After
    // 12,400 ms, 12 whole seconds have passed and 48 are left. After 75 seconds the difference is
    // -15, which `Math.max` turns into 0.
    const tick = () => setLeft(Math.max(0, EXPECTED_SECONDS - Math.floor((Date.now() - since) / 1000)));
    // Without this first call the full 60 seconds would stand there until the timer fires, even
    // for a request that began earlier.
    tick();
    const timer = setInterval(tick, 1000);
    // Stops the timer when the review arrives and this view goes, or when a new start time
    // replaces the old one.
    return () => clearInterval(timer);
  }, [since]);
  // The countdown stays outside `Live`, so that only the fixed sentence is live text and not a
  // number that changes every second.
  return (
    <Animated.View style={[styles.waiting, { backgroundColor: inputBackground }, APPEARS]}>
      <ActivityIndicator aria-hidden color={tint} />
      <View style={styles.waitingWords}>
        <Live>
          <AppText size="small">{t.reviewing}</AppText>
        </Live>
        <AppText size="caption" tone="muted" style={styles.figures}>
          {fmt(t.secondsLeft, { n: left })}
        </AppText>
      </View>
    </Animated.View>
  );
}

/** Animates a new review into its place. */
function Arriving({ still, children }: { still: boolean; children: React.ReactNode }) {
  // Without the animation the condition gives `false`, which style arrays ignore, and the content
  // stands in its final place at once.
  const reduced = useReduceMotion();
  return <Animated.View style={[styles.content, !still && !reduced && RISES]}>{children}</Animated.View>;
}

/**
 * Needs no disabled state, because it is rendered only while no request is running.
 */
function AskFirst({ onPress }: { onPress: () => void }) {
  const t = useTexts(texts);
  const { border, inputBackground } = useColors();
  return (
    <Pressable
      role="button"
      onPress={onPress}
      style={({ pressed }) => [
        styles.ask,
        { borderColor: border, backgroundColor: inputBackground },
        pressed && styles.dimmed,
      ]}
    >
      <Icon name="lightbulb-o" size={20} color={Status.attention} />
      <AppText size="small" style={styles.fill}>
        {t.noReview}
      </AppText>
    </Pressable>
  );
}

function Verdict({ text }: { text: string }) {
  // Only a sign at the very start goes, together with the spaces after it: "⚠️ Two overlaps"
  // becomes "Two overlaps". One further on in the text stays.
  const { success } = useColors();
  // A warning sign would not fit the green background.
  const shown = text.replace(/^⚠️\s*/, '');
  // A status that is empty, or was nothing but the sign, would leave an empty green box.
  if (!shown) return null;
  return (
    <View style={[styles.status, { backgroundColor: fade(success, 0.08) }]}>
      <AppText size="body" weight="semiBold" tone="success" balanced style={styles.centred}>
        {shown}
      </AppText>
    </View>
  );
}

/**
 * `typed` affects only how the text appears. The speaker button gets the full text from the start.
 */
function Synthesis({ text, typed }: { text: string; typed: boolean }) {
  const t = useTexts(texts);
  const locale = useLanguage();
  const { tint } = useColors();
  return (
    <View style={styles.synthesis}>
      <View style={styles.line}>
        <AppText size="caption" weight="semiBold" tone="muted" style={styles.fill}>
          {t.synthesis}
        </AppText>
        <SpeakerButton text={text} />
      </View>
      <FadeInText text={text} locale={locale} active={typed} style={TextSizes.body} caretColor={tint} />
    </View>
  );
}

/**
 * The style objects below are module constants, read only when a component renders, so they may
 * stand after the components. `as const` keeps values such as 'ease-out' as literal types instead
 * of widening them to `string`.
 */
const APPEARS = {
  animationName: { from: { opacity: 0 }, to: { opacity: 1 } },
  animationDuration: 240,
} as const;
/**
 * Starts 8 points below the final place and fades in on the way up.
 */
const RISES = {
  animationName: {
    from: { opacity: 0, transform: [{ translateY: 8 }] },
    to: { opacity: 1, transform: [{ translateY: 0 }] },
  },
  animationDuration: 320,
  animationTimingFunction: 'ease-out',
} as const;

/**
 * A radius of 17 is half of the button's 34, which makes it a circle. The equal-width digits keep
 * the countdown from shifting sideways as it changes.
 */
const styles = StyleSheet.create({
  content: { gap: Space.m },
  refresh: { width: 34, height: 34, borderRadius: 17, alignItems: 'center', justifyContent: 'center' },
  dimmed: { opacity: 0.7 },
  waiting: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: Space.m,
    padding: Space.m,
    borderRadius: Radius.row,
  },
  waitingWords: { flex: 1, gap: 2 },
  figures: { fontVariant: ['tabular-nums'] },
  ask: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: Space.m,
    padding: Space.m,
    borderWidth: 1,
    borderRadius: Radius.row,
  },
  fill: { flex: 1 },
  status: { paddingHorizontal: Space.m, paddingVertical: Space.s, borderRadius: Radius.row },
  synthesis: { gap: Space.xs },
  line: { flexDirection: 'row', alignItems: 'center' },
  centred: { textAlign: 'center' },
  note: { textAlign: 'center' },
});
