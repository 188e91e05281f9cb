/*
 * Presents three options as radio cards and reports the tapped one to the parent, which holds the
 * answer. Below them, an explanation appears only while "other" is chosen, and a note about the
 * duration is always there. Colours come partly from the shared tokens and partly from values
 * picked here for light and dark mode. The content scrolls, so the extra panel does not have to
 * fit on a small screen.
 */
import { Pressable, StyleSheet, View } from 'react-native';

import { ACCENT, CheckBadge, QuizLayout, useTokens } from '@/components/onboarding/kit';
import {
  GenderIconFemale,
  GenderIconMale,
  GenderIconNonbinary,
} from '@/components/onboarding/steps/gender-icons';
import { ScrollBelowTitle } from '@/components/onboarding/steps/page';
import { genderTexts } from '@/components/onboarding/steps/texts';
import { AppText } from '@/components/ui/AppText';
import { Icon } from '@/components/ui/Icon';
import { AppFonts, fade, Radius } from '@/constants/theme';
import { useTexts } from '@/hooks/useTexts';
import { useColorScheme } from '@/hooks/useTheme';
import { haptic } from '@/lib/platform/haptics';
import type { Gender } from '@/lib/tables/profile-row';

interface Props {
  /**
   * An empty string means no answer yet; it equals no option key, so no card is selected.
   */
  value: Gender | '';
  onChange: (gender: Gender) => void;
}

/**
 * The order here is the order on screen. `as const` keeps the keys as literal types, which lets
 * them index the texts and be passed to `onChange` as a gender without a cast. A new key therefore
 * needs a text of the same name.
 */
const OPTIONS = [
  { key: 'male', GenderIcon: GenderIconMale },
  { key: 'female', GenderIcon: GenderIconFemale },
  { key: 'other', GenderIcon: GenderIconNonbinary },
] as const;

export function StepGender({ value, onChange }: Props) {
  const t = useTexts(genderTexts);
  const c = useTokens();
  const dark = useColorScheme() === 'dark';
  // Colours only the icons of cards that are not chosen. It is translucent, so it blends with the
  // card's surface.
  const unselected = dark ? 'rgba(255,255,255,0.35)' : 'rgba(0,0,0,0.25)';
  // One colour for the whole duration note: icon and text use it in full, and the panel behind
  // them uses it at 8% opacity. The lighter shade keeps it legible in dark mode.
  const clock = dark ? '#a5b4fc' : '#6366f1';
  return (
    <QuizLayout title={t.title} subtitle={t.subtitle}>
      <ScrollBelowTitle>
        <View role="radiogroup" aria-label={t.title} style={styles.options}>
          {OPTIONS.map(({ key, GenderIcon }) => {
            // Feeds the radio state, the background, the icon colour and the badge, so what is
            // seen and what is read aloud stay in step.
            const selected = key === value;
            return (
              <Pressable
                key={key}
                role="radio"
                aria-checked={selected}
                onPress={() => {
                  haptic('selection');
                  // A tap on the card that is already chosen reports the same key again. There is
                  // no way to go back to no answer.
                  onChange(key);
                }}
                style={({ pressed }) => [
                  styles.card,
                  c.cardShadow,
                  { backgroundColor: selected ? c.selBg : c.surface },
                  pressed && styles.pressed,
                ]}
              >
                <GenderIcon color={selected ? c.selBorder : unselected} size={42} />
                <AppText style={[styles.label, { color: c.text }]}>{t[key]}</AppText>
                {selected && <CheckBadge color={c.selBorder} />}
              </Pressable>
            );
          })}
        </View>
        {value === 'other' && (
          <View style={[styles.panel, { backgroundColor: fade(ACCENT, dark ? 0.1 : 0.06) }]}>
            <View style={styles.heading}>
              <Icon name="info-circle" size={15} color={ACCENT} />
              <AppText style={[styles.about, { color: c.text }]}>{t.aboutOther}</AppText>
            </View>
            <AppText style={[styles.body, { color: c.sub }]}>{t.aboutOtherBody}</AppText>
          </View>
        )}
        <View style={[styles.panel, styles.heading, { backgroundColor: fade(clock, 0.08) }]}>
          <Icon name="clock-o" size={15} color={clock} />
          <AppText style={[styles.duration, { color: clock }]}>{t.duration}</AppText>
        </View>
      </ScrollBelowTitle>
    </QuizLayout>
  );
}

/**
 * `heading` is used twice: for the title row inside the explanation, and together with `panel` for
 * the duration note, which makes that panel itself a row. A change to it affects both.
 */
const styles = StyleSheet.create({
  options: { gap: 12 },
  card: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 16,
    minHeight: 72,
    paddingVertical: 12,
    paddingHorizontal: 20,
    borderRadius: Radius.setupCard,
  },
  pressed: { opacity: 0.78 },
  label: { flex: 1, fontSize: 20, fontFamily: AppFonts.bold },
  panel: { marginTop: 14, padding: 14, borderRadius: Radius.card },
  heading: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  about: { flex: 1, fontSize: 13.5, fontFamily: AppFonts.bold },
  body: { marginTop: 8, fontSize: 12.5, lineHeight: 19 },
  duration: { flex: 1, fontSize: 12.5, lineHeight: 18 },
});
