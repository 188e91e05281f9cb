/*
 * Draws the evaluation card from props alone: the status on green, the recommendation as typed
 * text, and a waiting line while there is neither. It holds no evaluation itself; requests and the
 * move to the chat go out through the two callbacks. Whether there is content decides what the
 * single button does. The time, status and waiting parts are small components of their own.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { LoadingDots } from '@/components/evaluation/LoadingDots';
import { SourcesNote } from '@/components/evaluation/SourcesNote';
import { texts } from '@/components/evaluation/texts';
import { AppText } from '@/components/ui/AppText';
import { Button } from '@/components/ui/Button';
import { Card, CardHeader } from '@/components/ui/Card';
import { FadeInText } from '@/components/ui/FadeInText';
import { Live } from '@/components/ui/Live';
import { SpeakerButton } from '@/components/ui/SpeakerButton';
import { fade, Radius, Space, TextSizes } from '@/constants/theme';
import { useAutoSpeak } from '@/hooks/useAutoSpeak';
import { useFocused } from '@/hooks/useFocused';
import { useLive } from '@/hooks/useLive';
import { useLanguage, useTexts } from '@/hooks/useTexts';
import { useColors } from '@/hooks/useTheme';
import { formatTimeDisplay, getTimeFormat } from '@/lib/settings/units';

/**
 * The texts and the date are null until there is an evaluation. An empty text is treated like
 * null.
 */
interface Props {
  status: string | null;
  recommendation: string | null;
  evaluatedAt: Date | null;
  isLoading?: boolean;
  /**
   * Only changes the waiting line, so it has no visible effect while a status or recommendation is
   * shown or when `usedUp` is set.
   */
  failed?: boolean;
  /** Whether the day's evaluations are used up. The next one is possible tomorrow. */
  usedUp?: boolean;
  /** Called when the user wants to discuss the evaluation in the chat. */
  onRavoReview: () => void;
  onRequestEvaluation: () => void;
}

/** The AI's evaluation of the day. The text is typed out as it arrives. */
export function EvaluationCard({
  status,
  recommendation,
  evaluatedAt,
  isLoading = false,
  failed = false,
  usedUp = false,
  onRavoReview,
  onRequestEvaluation,
}: Props) {
  const t = useTexts(texts);
  const { tint } = useColors();
  const locale = useLanguage();
  // `ready` turns true only when loading has ended, so that a text that is still arriving is not
  // taken for the finished one.
  useAutoSpeak({ text: recommendation, ready: !isLoading });
  // A recommendation that exists when the card is mounted is shown at once, without the typing effect.
  const [first] = useState(recommendation);
  // One of the two texts is enough. A status that arrives before the recommendation already
  // removes the waiting line and turns the button into the link to the chat.
  const hasContent = Boolean(status || recommendation);

  // If the card is mounted with text A, A stands still and a later B is typed; if it is mounted
  // with null, the first text to arrive is typed. Without content the button requests an
  // evaluation and is disabled during loading, or disappears once the day's evaluations are used
  // up. With content it stays usable even while a new evaluation loads.
  return (
    <Card>
      <CardHeader
        title={t.aiEvaluation}
        info={{
          title: t.aiEvaluationInfoTitle,
          body: t.aiEvaluationInfoBody,
          ctaLabel: t.aiEvaluationInfoCta,
        }}
        right={
          <>
            {evaluatedAt && <Time at={evaluatedAt} />}
            {recommendation && <SpeakerButton text={recommendation} />}
          </>
        }
      />
      {status && <Status text={status} />}
      <FadeInText
        text={recommendation}
        locale={locale}
        active={recommendation !== first}
        style={TextSizes.body}
        caretColor={tint}
      />
      {!hasContent && (
        <Waiting
          isLoading={isLoading}
          text={usedUp ? t.usedUp : failed ? t.evalFailedRetry : t.tapForEvaluation}
        />
      )}
      {(hasContent || !usedUp) && (
        <Button
          icon="comment"
          label={hasContent ? t.ravoDeepAnalysis : t.getEvaluation}
          disabled={!hasContent && isLoading}
          onPress={hasContent ? onRavoReview : onRequestEvaluation}
          style={styles.button}
        />
      )}
      <SourcesNote rotateText={t.notAdvice} />
    </Card>
  );
}

/** 3/7 14:05 */
function Time({ at }: { at: Date }) {
  const locale = useLanguage();
  const format = useLive(getTimeFormat, useFocused());
  // `getMonth` counts from zero, so March gives 2 and needs the added 1.
  return (
    <AppText size="caption" tone="muted" style={styles.time}>
      {`${at.getMonth() + 1}/${at.getDate()} ${formatTimeDisplay(at, format, locale)}`}
    </AppText>
  );
}

function Status({ text }: { text: string }) {
  // Strips the sign only at the start of the text, together with the spaces after it. A sign
  // further on stays.
  const { success } = useColors();
  // A warning sign would not fit the green background.
  const shown = text.replace(/^\u26a0\ufe0f\s*/, '');
  // A status made up of nothing but the sign would leave an empty green box.
  if (!shown) return null;
  return (
    <View style={[styles.status, { backgroundColor: fade(success, 0.08) }]}>
      <AppText size="body" weight="semiBold" tone="success" balanced style={styles.centered}>
        {shown}
      </AppText>
    </View>
  );
}

/**
 * Loading takes precedence over the given text, so a retry after a failure shows the loading text
 * and the dots, not the old message.
 */
function Waiting({ isLoading, text }: { isLoading: boolean; text: string }) {
  const t = useTexts(texts);
  return (
    <Live>
      <View style={styles.waiting}>
        <AppText size="small" tone="muted" balanced style={styles.centered}>
          {isLoading ? t.generating : text}
        </AppText>
        {isLoading && <LoadingDots />}
      </View>
    </Live>
  );
}

/**
 * `centered` has to shrink: in the waiting row a long text would otherwise push the dots out
 * instead of wrapping. The row's minimum height keeps the card from jumping when the dots come and
 * go.
 */
const styles = StyleSheet.create({
  // The padding is small, because the English label fills the row of a small phone.
  button: { paddingHorizontal: Space.m },
  time: { fontVariant: ['tabular-nums'] },
  status: { paddingHorizontal: Space.m, paddingVertical: Space.s, borderRadius: Radius.row },
  centered: { flexShrink: 1, textAlign: 'center' },
  waiting: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: Space.s,
    minHeight: 44,
  },
});
