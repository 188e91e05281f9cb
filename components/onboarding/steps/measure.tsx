import type { ReactNode } from 'react';
import { Pressable, StyleSheet, TextInput, View, type StyleProp, type ViewStyle } from 'react-native';

import { ACCENT, useTokens } from '@/components/onboarding/kit';
import { quickEditTexts } from '@/components/onboarding/steps/texts';
import { AppText } from '@/components/ui/AppText';
import { Icon, type IconName } from '@/components/ui/Icon';
import { OverButton, RowButton } from '@/components/ui/RowButton';
import { Segments } from '@/components/ui/Segments';
import { AppFonts } from '@/constants/theme';
import { useTexts } from '@/hooks/useTexts';
import { haptic } from '@/lib/platform/haptics';
import { corrected } from '@/lib/platform/keyboard';

interface SwitchProps<Unit extends string> {
  units: readonly { key: Unit; label: string }[];
  unit: Unit;
  onUnit: (unit: Unit) => void;
  style?: StyleProp<ViewStyle>;
}

export const WEIGHT_UNITS = [
  { key: 'kg', label: 'kg' },
  { key: 'lb', label: 'lb' },
] as const;

/** Two units to choose from. */
export function UnitSwitch<Unit extends string>({ units, unit, onUnit, style }: SwitchProps<Unit>) {
  return (
    <View style={[styles.units, style]}>
      <Segments
        items={units}
        selected={unit}
        label={useTexts(quickEditTexts).unit}
        color={ACCENT}
        onSelect={(next) => {
          haptic('selection');
          onUnit(next);
        }}
      />
    </View>
  );
}

interface CardProps {
  /** The value with its unit, and what a press on the card does. */
  label: string;
  /** None while the value is being typed. */
  onPress?: () => void;
  children: ReactNode;
}

/** The card with the large figure. */
export function MeasureCard({ label, onPress, children }: CardProps) {
  const c = useTokens();
  return (
    <View style={[styles.card, c.cardShadow, { backgroundColor: c.surface }]}>
      {onPress && <RowButton label={label} onPress={onPress} />}
      {children}
    </View>
  );
}

/** Numbers and their units on one line; over the card's button, unless they are fields. */
export const Figures = ({ editing, children }: { editing: boolean; children: ReactNode }) => (
  <OverButton button={!editing} style={styles.figures}>
    {children}
  </OverButton>
);

export const Figure = ({ children }: { children: ReactNode }) => (
  <AppText style={[styles.figure, { color: useTokens().text }]}>{children}</AppText>
);

interface MarkProps {
  /** The signs for feet and inches stand at the top of their number. */
  raised?: boolean;
  children: ReactNode;
}

export const UnitMark = ({ raised = false, children }: MarkProps) => (
  <AppText style={[styles.unit, raised && styles.raised, { color: useTokens().sub }]}>{children}</AppText>
);

interface FieldProps {
  label: string;
  value: string;
  onText: (text: string) => void;
  /** What the field keeps of what is typed. */
  clean: (typed: string) => string;
  onBlur: () => void;
  maxLength: number;
  decimal?: boolean;
  autoFocus?: boolean;
}

/** A figure that is being typed. */
export function FigureField({ label, onText, clean, maxLength, decimal, ...field }: FieldProps) {
  return (
    <TextInput
      {...field}
      {...corrected(clean, onText)}
      aria-label={label}
      allowFontScaling={false}
      inputMode={decimal ? 'decimal' : 'numeric'}
      maxLength={maxLength}
      selectTextOnFocus
      selectionColor={ACCENT}
      style={[styles.figure, styles.field, { width: 14 + maxLength * 33, color: useTokens().text }]}
    />
  );
}

interface LinkProps {
  icon: IconName;
  label: string;
  /** Without it these are only the words for what the whole card does. */
  onPress?: () => void;
}

/** A small step in a card. */
export function CardLink({ icon, label, onPress }: LinkProps) {
  const { accentText } = useTokens();
  const words = (
    <>
      <Icon name={icon} size={13} color={accentText} />
      <AppText style={[styles.linkText, { color: accentText }]}>{label}</AppText>
    </>
  );
  return onPress ? (
    <Pressable
      role="button"
      hitSlop={8}
      onPress={onPress}
      style={({ pressed }) => [styles.link, pressed && styles.pressed]}
    >
      {words}
    </Pressable>
  ) : (
    <OverButton style={styles.link}>{words}</OverButton>
  );
}

export function QuickEditLink({ onPress }: { onPress?: () => void }) {
  const press =
    onPress &&
    (() => {
      haptic('selection');
      onPress();
    });
  return <CardLink icon="pencil" label={useTexts(quickEditTexts).quickEdit} onPress={press} />;
}

export const DoneButton = ({ onPress }: { onPress: () => void }) => (
  <Pressable
    role="button"
    hitSlop={8}
    onPress={onPress}
    style={({ pressed }) => [styles.done, pressed && styles.pressed]}
  >
    <AppText style={styles.doneText}>{useTexts(quickEditTexts).done}</AppText>
  </Pressable>
);

const styles = StyleSheet.create({
  units: { alignSelf: 'center', width: 200, marginBottom: 14 },
  card: { alignItems: 'center', paddingVertical: 14, paddingHorizontal: 12, borderRadius: 22 },
  figures: { flexDirection: 'row', alignItems: 'baseline', justifyContent: 'center', gap: 6 },
  figure: {
    fontSize: 56,
    lineHeight: 62,
    fontFamily: AppFonts.xBold,
    fontVariant: ['tabular-nums'],
  },
  unit: { fontSize: 22, fontFamily: AppFonts.bold },
  raised: { alignSelf: 'flex-start', marginTop: 6, marginLeft: -4, fontSize: 26 },
  field: {
    height: 62,
    padding: 0,
    textAlign: 'center',
    borderBottomWidth: 2,
    borderBottomColor: ACCENT,
    // The line below the figure shows the focus.
    outlineStyle: 'solid',
    outlineWidth: 0,
  },
  link: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 6,
    minHeight: 32,
    marginTop: 4,
    paddingHorizontal: 12,
  },
  linkText: { fontSize: 14, fontFamily: AppFonts.bold },
  done: {
    minHeight: 32,
    marginTop: 4,
    justifyContent: 'center',
    paddingHorizontal: 22,
    borderRadius: 16,
    backgroundColor: ACCENT,
  },
  doneText: { fontSize: 14, fontFamily: AppFonts.bold, color: '#ffffff' },
  pressed: { opacity: 0.7 },
});
