/*
 * Shows the birthday on a card that opens a picker. The date itself belongs to the parent; only
 * the picker's visibility is local state. Confirming closes the picker first and reports the date
 * after a short delay, while closing it without confirming reports nothing.
 */
import { useState } from 'react';
import { Pressable, StyleSheet } from 'react-native';

import { BirthdayCakeIcon } from '@/components/onboarding/icons';
import { ACCENT, QuizLayout, useTokens } from '@/components/onboarding/kit';
import { birthdayTexts } from '@/components/onboarding/steps/texts';
import { AppText } from '@/components/ui/AppText';
import { BirthdayPicker } from '@/components/ui/BirthdayPicker';
import { Icon } from '@/components/ui/Icon';
import { AppFonts, Radius } from '@/constants/theme';
import { useTexts } from '@/hooks/useTexts';

interface Props {
  /** YYYY-MM-DD, or empty */
  value: string;
  /**
   * Called only on confirmation, so browsing through dates in the picker leaves the answer as it
   * was.
   */
  onChange: (birthday: string) => void;
}

/** The sheet has closed after this time, so that the user sees the card change. */
const SHEET_GONE_MS = 250;

/**
 * An empty value is falsy, which selects the prompt text and the muted colours in place of the
 * date.
 */
export function StepBirthday({ value, onChange }: Props) {
  const t = useTexts(birthdayTexts);
  const c = useTokens();
  const [picking, setPicking] = useState(false);
  return (
    <QuizLayout title={t.title} subtitle={t.subtitle}>
      <Pressable
        role="button"
        onPress={() => setPicking(true)}
        style={({ pressed }) => [
          styles.card,
          c.cardShadow,
          { backgroundColor: value ? c.selSurface : c.surface },
          pressed && styles.pressed,
        ]}
      >
        <BirthdayCakeIcon color={value ? ACCENT : c.sub} size={28} />
        <AppText style={[styles.value, { color: value ? c.text : c.sub }]}>{value || t.select}</AppText>
        <Icon name="chevron-right" size={14} color={c.sub} />
      </Pressable>
      <BirthdayPicker
        visible={picking}
        value={value}
        onConfirm={(birthday) => {
          // The order matters: the sheet starts to close at once, and the card keeps its old value
          // for another 250 ms, until the sheet no longer covers it.
          setPicking(false);
          setTimeout(() => onChange(birthday), SHEET_GONE_MS);
        }}
        onClose={() => setPicking(false)}
      />
    </QuizLayout>
  );
}

/**
 * The text takes all the free width, which holds the chevron at the card's right edge.
 */
const styles = StyleSheet.create({
  card: { flexDirection: 'row', alignItems: 'center', gap: 14, padding: 20, borderRadius: Radius.setupCard },
  pressed: { opacity: 0.85 },
  value: { flex: 1, fontSize: 19, fontFamily: AppFonts.bold },
});
