/*
 * Draws a back button and a language switch that float over their parent, one on the left and one
 * on the right. Both take their height, distance from the top and translucent background from
 * `useCornerStyle` and then add their own side and width, so a change there moves both.
 */
import { Pressable, StyleSheet } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { TranslateGlyph } from '@/components/auth/glyphs';
import { texts } from '@/components/auth/texts';
import { AppText } from '@/components/ui/AppText';
import { IconButton } from '@/components/ui/IconButton';
import { Reach } from '@/components/ui/Reach';
import { fade, Space } from '@/constants/theme';
import { setLocaleOverride } from '@/hooks/useLocale';
import { useLanguage, useTexts } from '@/hooks/useTexts';
import { useColors } from '@/hooks/useTheme';

/** The buttons in the upper corners of the hero. */

export function BackButton({ onPress }: { onPress: () => void }) {
  const t = useTexts();
  const corner = useCornerStyle();
  const { onAccent } = useColors();
  return (
    <IconButton
      icon="angle-left"
      size={24}
      color={onAccent}
      label={t.loginBack}
      onPress={onPress}
      style={[corner, styles.back]}
    />
  );
}

/** Switches between Chinese and English. The button names the other language. */
export function LangToggle() {
  const t = useTexts(texts);
  const corner = useCornerStyle();
  const language = useLanguage();
  const { onAccent } = useColors();
  // The slop adds 8 above and below the height of 36, so touches count over a height of 52.
  return (
    <Pressable
      role="button"
      aria-label={t.otherLanguage}
      onPress={() => setLocaleOverride(language === 'zh' ? 'en' : 'zh')}
      hitSlop={8}
      style={({ pressed }) => [corner, styles.language, pressed && styles.pressed]}
    >
      <Reach x={8} y={8} />
      <TranslateGlyph color={onAccent} />
      <AppText size="small" weight="semiBold" tone="onAccent">
        {t.loginLangToggle}
      </AppText>
    </Pressable>
  );
}

/**
 * The inset and the theme colour are known only at run time, so they are merged here with the
 * static part. The result is an array, which React Native flattens when it is nested in another
 * style list.
 */
function useCornerStyle() {
  const { top } = useSafeAreaInsets();
  const { onAccent } = useColors();
  return [styles.button, { top: top + Space.s, backgroundColor: fade(onAccent, 0.22) }];
}

/**
 * A width of 36 with a radius of 18 makes the back button a circle. The language button has no
 * width and grows with its label.
 */
const styles = StyleSheet.create({
  button: { position: 'absolute', zIndex: 2, height: 36, borderRadius: 18 },
  back: { left: Space.l, width: 36 },
  language: {
    right: Space.l,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    paddingHorizontal: Space.m,
  },
  pressed: { opacity: 0.7 },
});
