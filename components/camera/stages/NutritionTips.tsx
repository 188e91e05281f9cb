/*
 * Shows one nutrition tip at a time in the user's language and fades from one to the next.
 * `useTurns` supplies a turn number and a visibility flag; the number picks the tip, and the flag
 * drives the opacity.
 */
import { StyleSheet, type StyleProp, type ViewStyle } from 'react-native';
import Animated from 'react-native-reanimated';

import { CameraColors } from '@/components/camera/look';
import { texts } from '@/components/camera/stages/texts';
import { useTurns } from '@/components/camera/useTurns';
import { AppText } from '@/components/ui/AppText';
import type { AppLocale } from '@/constants/i18n';
import { fade, Radius } from '@/constants/theme';
import { useLanguage, useTexts } from '@/hooks/useTexts';

export type Tip = Readonly<Record<AppLocale, string>>;

const TIP_MS = 10_000;
/**
 * Used twice, for `useTurns` and for the opacity transition, so that both work with the same
 * length of fade.
 */
const FADE_OUT_MS = 300;
const FADE_IN_MS = 420;

export function NutritionTips({
  tips,
  lines,
  style,
}: {
  /**
   * Must not be empty: `turn % 0` is NaN, so the lookup finds no tip and reading its language
   * throws. NutritionParsingStream leaves this component out when it has no tips.
   */
  tips: readonly Tip[];
  lines: number;
  style?: StyleProp<ViewStyle>;
}) {
  const t = useTexts(texts);
  const language = useLanguage();
  const { turn, visible } = useTurns(tips.length, { everyMs: TIP_MS, fadeOutMs: FADE_OUT_MS });

  return (
    <Animated.View
      style={[
        styles.tip,
        style,
        {
          opacity: visible ? 1 : 0,
          transitionProperty: 'opacity',
          transitionDuration: visible ? FADE_IN_MS : FADE_OUT_MS,
        },
      ]}
    >
      <AppText weight="semiBold" style={styles.title}>
        {t.nutritionTip}
      </AppText>
      <AppText numberOfLines={lines} style={[styles.text, lines < 3 && styles.small]}>
        {tips[turn % tips.length][language]}
      </AppText>
    </Animated.View>
  );
}

/**
 * `small` changes only the font size, so a line is 23 high in both sizes.
 */
const styles = StyleSheet.create({
  tip: {
    paddingHorizontal: 12,
    paddingVertical: 12,
    borderRadius: Radius.card,
    backgroundColor: fade(CameraColors.accent, 0.14),
  },
  title: { fontSize: 13, lineHeight: 19, marginBottom: 5, color: CameraColors.lightAccent },
  text: { fontSize: 14.5, lineHeight: 23, color: CameraColors.text },
  // At this size the longest tip fits into two lines.
  small: { fontSize: 13 },
});
