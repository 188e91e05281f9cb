/*
 * Shows one weight on a card and lets the user change it by wheel or by keyboard. The stored
 * answer is in kg and belongs to the parent; the unit only affects what is displayed and how typed
 * text is read. Typed text waits in local state until a blur, the done button or the unmount
 * commits it, whereas the wheel stores its result directly on confirmation. Two separate flags
 * track whether the wheel is open and whether the field replaces the shown value.
 */
import { useState } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';

import { useTokens } from '@/components/onboarding/kit';
import { formerWeightTexts } from '@/components/onboarding/steps/health-texts';
import {
  CardLink,
  DoneButton,
  QuickEditLink,
  UnitSwitch,
  WEIGHT_UNITS,
} from '@/components/onboarding/steps/measure';
import { WeightWheelModal } from '@/components/onboarding/steps/WeightWheelModal';
import { AppText } from '@/components/ui/AppText';
import { TextField } from '@/components/ui/TextField';
import { AppFonts, Radius } from '@/constants/theme';
import { useOnUnmount } from '@/hooks/useOnUnmount';
import { useTexts } from '@/hooks/useTexts';
import type { WeightUnit } from '@/lib/onboarding/answers';
import { onlyDecimals, onlyDigits } from '@/lib/onboarding/measures';
import { typedFormerWeight } from '@/lib/onboarding/pregnancy-answers';
import { kgToLb } from '@/lib/onboarding/units';
import { haptic } from '@/lib/platform/haptics';
import { corrected } from '@/lib/platform/keyboard';
import { round } from '@/lib/utils/round';

interface Props {
  /**
   * Null means that there is no answer yet. The card then displays the first guess without storing
   * it.
   */
  kg: number | null;
  setKg: (kg: number) => void;
  unit: WeightUnit;
  setUnit: (unit: WeightUnit) => void;
}

/** Start value of the wheel and the field, in kg. It is no answer until the user confirms it. */
const FIRST_GUESS = 55;

/** The weight before the pregnancy, chosen on wheels or typed. */
export function FormerWeight({ kg: answer, setKg, unit, setUnit }: Props) {
  const t = useTexts(formerWeightTexts);
  const c = useTokens();
  // Display, field and wheel all start from this value, so they agree even before there is an
  // answer.
  const kg = answer ?? FIRST_GUESS;
  const [picking, setPicking] = useState(false);
  const [editing, setEditing] = useState(false);
  // The text that was typed but not stored yet, or null
  const [typed, setTyped] = useState<string | null>(null);
  // Pounds get one decimal here: 55 kg is about 121.25 lb and reads "121.3 lb". Kilograms are
  // printed as stored.
  const shown = `${unit === 'lb' ? kgToLb(kg).toFixed(1) : kg} ${unit}`;
  // Pending text wins over the stored weight, so the field keeps exactly what was typed, even
  // while it is incomplete. With nothing pending it shows the stored weight or the first guess,
  // with pounds rounded because the field takes only digits for them.
  const text = typed ?? String(unit === 'lb' ? round(kgToLb(kg)) : kg);

  // Clears the pending text first, so the field falls back to the stored weight if the text yields
  // no usable one. `text` still holds the typed value below, because a state update does not alter
  // the variables of the current render.
  const commit = () => {
    setTyped(null);
    const weight = typedFormerWeight(text, unit);
    // A null result leaves the previous answer untouched.
    if (weight !== null) setKg(weight);
  };
  // The guard matters for a user who opens the field and leaves it without typing: without it, the
  // blur would store the first guess as an answer. It also keeps text that is already committed
  // from being stored again.
  const commitTyped = () => {
    if (typed !== null) commit();
  };
  // Covers leaving the page while text is still pending, when no blur may have stored it.
  useOnUnmount(commitTyped);

  return (
    <View style={[styles.card, c.cardShadow, { backgroundColor: c.surface }]}>
      <View style={styles.row}>
        <AppText style={[styles.label, { color: c.text }]}>{t.title}</AppText>
        {editing ? (
          <View style={styles.entry}>
            <TextField
              compact
              autoFocus
              selectTextOnFocus
              aria-label={t.title}
              value={text}
              {...corrected(unit === 'lb' ? onlyDigits : onlyDecimals, setTyped)}
              onBlur={commitTyped}
              inputMode={unit === 'lb' ? 'numeric' : 'decimal'}
              maxLength={unit === 'lb' ? 3 : 5}
              style={styles.field}
            />
            <AppText style={{ color: c.sub }}>{unit}</AppText>
          </View>
        ) : (
          <Pressable
            role="button"
            aria-label={`${t.title}: ${shown}`}
            hitSlop={8}
            onPress={() => setPicking(true)}
          >
            <AppText style={[styles.value, { color: c.text }]}>{shown}</AppText>
          </Pressable>
        )}
      </View>
      <UnitSwitch units={WEIGHT_UNITS} unit={unit} onUnit={setUnit} style={styles.units} />
      {editing ? (
        <DoneButton
          onDone={() => {
            // Stores the shown weight, even if nothing was typed.
            commit();
            // Comes after the commit and swaps the field for the pressable value again.
            setEditing(false);
          }}
        />
      ) : (
        <View style={styles.links}>
          <CardLink icon="sliders" label={t.useWheel} onPress={() => setPicking(true)} />
          <QuickEditLink
            onPress={() => {
              haptic('selection');
              setEditing(true);
            }}
          />
        </View>
      )}
      <WeightWheelModal
        visible={picking}
        title={t.title}
        unit={unit}
        valueKg={kg}
        onConfirm={(weight) => {
          // The wheel reports kg whatever the unit, so nothing is converted here.
          setKg(weight);
          setPicking(false);
        }}
        onClose={() => setPicking(false)}
      />
    </View>
  );
}

/**
 * The label may shrink and wrap, which leaves the value or the field beside it at its full width.
 */
const styles = StyleSheet.create({
  card: { alignItems: 'flex-end', gap: 10, padding: 16, borderRadius: Radius.setupCard },
  row: {
    alignSelf: 'stretch',
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: 12,
    minHeight: 44,
  },
  label: { flexShrink: 1, fontSize: 15, lineHeight: 21, fontFamily: AppFonts.bold },
  entry: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  field: { width: 78 },
  value: { fontSize: 17, lineHeight: 28 },
  units: { alignSelf: 'flex-end', marginBottom: 0 },
  links: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'flex-end' },
});
