/*
 * Draws a pressable card with a label and a date, or a placeholder while the date is empty. It
 * neither opens a calendar nor changes the date itself; a press is left to the caller.
 */
import { Pressable, StyleSheet } from 'react-native';

import { useTokens } from '@/components/onboarding/kit';
import { AppText, type TextTone } from '@/components/ui/AppText';
import { Icon } from '@/components/ui/Icon';
import { AppFonts, Radius } from '@/constants/theme';

interface Props {
  label: string;
  /** YYYY-MM-DD, or empty */
  date: string;
  /** Shown while no date is chosen */
  placeholder: string;
  /** Colour of the date */
  tone?: TextTone;
  /**
   * The only icon allowed. Without it the card ends with the date.
   */
  icon?: 'calendar';
  /** Opens the choice of the date. */
  onPress: () => void;
}

/**
 * The date is shown exactly as passed, without formatting for the language. `tone` colours only a
 * chosen date, while the placeholder keeps the palette's subdued colour.
 */
export function DateCard({ label, date, placeholder, tone = 'text', icon, onPress }: Props) {
  const c = useTokens();
  return (
    <Pressable
      role="button"
      onPress={onPress}
      style={({ pressed }) => [
        styles.card,
        c.cardShadow,
        { backgroundColor: c.surface },
        pressed && styles.pressed,
      ]}
    >
      <AppText style={[styles.label, { color: c.text }]}>{label}</AppText>
      {date ? (
        <AppText tone={tone} style={styles.date}>
          {date}
        </AppText>
      ) : (
        <AppText style={[styles.date, { color: c.sub }]}>{placeholder}</AppText>
      )}
      {icon && <Icon name={icon} size={15} color={c.sub} />}
    </Pressable>
  );
}

/**
 * The label takes all the free width, which pushes the date and the icon to the far end of the
 * row.
 */
const styles = StyleSheet.create({
  card: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    minHeight: 56,
    paddingVertical: 12,
    paddingHorizontal: 16,
    borderRadius: Radius.setupCard,
  },
  pressed: { opacity: 0.78 },
  label: { flex: 1, fontSize: 15, lineHeight: 21, fontFamily: AppFonts.bold },
  date: { fontSize: 15, lineHeight: 21 },
});
