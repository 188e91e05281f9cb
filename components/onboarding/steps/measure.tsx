import type { ReactNode } from 'react';
import { Pressable, StyleSheet, TextInput, View, type StyleProp, type ViewStyle } from 'react-native';

import { ACCENT, useTokens } from '@/components/onboarding/kit';
import { quickEditTexts } from '@/components/onboarding/steps/texts';
import { AppText } from '@/components/ui/AppText';
import { Icon, type IconName } from '@/components/ui/Icon';
import { RowButton, RowName } from '@/components/ui/RowButton';
import { Segments } from '@/components/ui/Segments';
import { AppFonts, Radius } from '@/constants/theme';
import { useTexts } from '@/hooks/useTexts';
import { TextLimit } from '@/hooks/useTextScale';
import { haptic } from '@/lib/platform/haptics';
import { corrected, leaveField } from '@/lib/platform/keyboard';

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

/** A choice between two units. A value that is still being typed is stored before the unit changes. */
export function UnitSwitch<Unit extends string>({ units, unit, onUnit, style }: SwitchProps<Unit>) {
  const t = useTexts(quickEditTexts);
  return (
    <View style={[styles.units, style]}>
      <Segments
        items={units}
        selected={unit}
        label={t.unit}
        color={ACCENT}
        onSelect={(next) => {
          haptic('selection');
          void leaveField().then(() => onUnit(next));
        }}
      />
    </View>
  );
}

interface CardProps {
  /** The value with its unit, for screen readers */
  label: string;
  editing: boolean;
  setEditing: (editing: boolean) => void;
  /** Called for a press on the card. Without this function, a press starts the editing. */
  onPress?: () => void;
  /** Figures with their units. */
  children: ReactNode;
}

/** A card with a value that can also be typed. */
export function MeasureCard({ label, editing, setEditing, onPress, children }: CardProps) {
  const t = useTexts(quickEditTexts);
  const c = useTokens();
  const edit = () => {
    haptic('selection');
    setEditing(true);
  };
  return (
    <RowButton
      label={onPress ? label : `${label}. ${t.quickEdit}`}
      onPress={editing ? undefined : (onPress ?? edit)}
      divided={onPress !== undefined}
      style={[styles.card, c.cardShadow, { backgroundColor: c.surface }]}
    >
      <RowName style={styles.figures}>{children}</RowName>
      {editing ? (
        <DoneButton onDone={() => setEditing(false)} />
      ) : (
        <QuickEditLink onPress={onPress && edit} />
      )}
    </RowButton>
  );
}

interface FigureProps {
  editing: boolean;
  label: string;
  value: string;
  onText: (text: string) => void;
  /** Removes what the field does not accept from the typed text */
  clean: (typed: string) => string;
  onBlur: () => void;
  maxLength: number;
  decimal?: boolean;
  autoFocus?: boolean;
}

/** A large number that becomes a text field while it is edited. */
export function Figure(props: FigureProps) {
  const { editing, label, value, onText, clean, maxLength, decimal, ...field } = props;
  const { text: color } = useTokens();
  if (!editing) {
    return (
      <TextLimit>
        <AppText style={[styles.figure, { color }]}>{value}</AppText>
      </TextLimit>
    );
  }
  return (
    <TextInput
      {...field}
      {...corrected(clean, onText)}
      value={value}
      aria-label={label}
      allowFontScaling={false}
      inputMode={decimal ? 'decimal' : 'numeric'}
      maxLength={maxLength}
      selectTextOnFocus
      selectionColor={ACCENT}
      style={[styles.figure, styles.field, { width: 14 + maxLength * 33, color }]}
    />
  );
}

/** The unit beside a number. The signs for feet and inches are `raised` to the top of the number. */
export function UnitMark({ raised = false, children }: { raised?: boolean; children: string }) {
  const { sub } = useTokens();
  return <AppText style={[styles.unit, raised && styles.raised, { color: sub }]}>{children}</AppText>;
}

interface LinkProps {
  icon: IconName;
  label: string;
  /** Without this function, the link is only a label for what a press on the whole card does. */
  onPress?: () => void;
}

/** A small link in a card. */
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
    <View style={styles.link}>{words}</View>
  );
}

export function QuickEditLink({ onPress }: Pick<LinkProps, 'onPress'>) {
  const t = useTexts(quickEditTexts);
  return <CardLink icon="pencil" label={t.quickEdit} onPress={onPress} />;
}

/** Ends the editing. `onDone` is called after the field has lost the focus and its text is stored. */
export function DoneButton({ onDone }: { onDone: () => void }) {
  const t = useTexts(quickEditTexts);
  return (
    <Pressable
      role="button"
      hitSlop={8}
      onPress={() => void leaveField().then(onDone)}
      style={({ pressed }) => [styles.done, pressed && styles.pressed]}
    >
      <AppText style={styles.doneText}>{t.done}</AppText>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  units: { alignSelf: 'center', width: 200, marginBottom: 14 },
  card: { alignItems: 'center', paddingVertical: 14, paddingHorizontal: 12, borderRadius: Radius.setupCard },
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
    // The line below the number shows the focus, so the browser's outline is not needed.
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
