/*
 * Asks for the height in centimetres or in feet and inches, either typed or picked from a wheel.
 * The height is always stored in centimetres; the unit decides only how it is shown and read.
 * Typed text is held apart in local state and is converted and stored when a field loses focus,
 * while the wheel stores its value at once on confirming. Both ways mark the height as touched,
 * which stops a change of unit from replacing it with a first guess.
 */
import { useState } from 'react';

import { QuizLayout } from '@/components/onboarding/kit';
import { Figure, MeasureCard, UnitMark, UnitSwitch } from '@/components/onboarding/steps/measure';
import { heightTexts } from '@/components/onboarding/steps/texts';
import { NumericPickerModal } from '@/components/ui/NumericPickerModal';
import { numberItems } from '@/components/ui/WheelPicker';
import { useTexts } from '@/hooks/useTexts';
import type { HeightUnit } from '@/lib/onboarding/answers';
import { feetAndInches, onlyDigits, typedCm, typedFeetAndInches } from '@/lib/onboarding/measures';
import { inchesToCm } from '@/lib/onboarding/units';

interface Props {
  heightCm: number;
  setHeightCm: (cm: number) => void;
  unit: HeightUnit;
  setUnit: (unit: HeightUnit) => void;
  /** Whether the user has set the height. Until then it is a first guess. */
  touchedRef: { current: boolean };
}

/** The height before the user has set one. It is a round number in either unit. */
const FIRST_GUESS: Record<HeightUnit, number> = { cm: 175, ft_in: inchesToCm(68) };

const UNITS = [
  { key: 'cm', label: 'cm' },
  { key: 'ft_in', label: `ft' in"` },
] as const;

/**
 * The values of the rows are centimetres in both lists, so onConfirm can store either without
 * converting. The second list runs over whole inches: 39 becomes 3'3" and 87 becomes 7'3".
 */
const CM_ROWS = numberItems(100, 220);
const INCH_ROWS = numberItems(39, 87).map(({ value: inches }) => ({
  label: `${Math.floor(inches / 12)}'${inches % 12}"`,
  value: inchesToCm(inches),
}));

/**
 * A missing key means that nothing is pending for that field, which differs from an empty string,
 * the text of a field the user has cleared.
 */
type Typed = Partial<Record<'cm' | 'feet' | 'inches', string>>;

export function StepHeight(props: Props) {
  const { heightCm, setHeightCm, unit, setUnit, touchedRef } = props;
  const t = useTexts(heightTexts);
  const { feet, inches } = feetAndInches(heightCm);
  const [picking, setPicking] = useState(false);
  const [editing, setEditing] = useState(false);
  // The text that was typed but not stored yet. Fields without such a text show the stored height.
  const [typed, setTyped] = useState<Typed>({});
  // The spread comes last so that pending text wins over the stored height, field by field. With
  // only feet typed, inches still shows the stored number.
  const texts = { cm: String(heightCm), feet: String(feet), inches: String(inches), ...typed };

  // Returns the change handler for one field. It marks the height as touched with the first
  // keystroke, before anything is stored.
  const type = (part: keyof Typed) => (text: string) => {
    touchedRef.current = true;
    setTyped({ ...typed, [part]: text });
  };
  const commit = () => {
    // Leaving a field without typing must not store anything. Rewriting the height from rounded
    // feet and inches could shift a value given in centimetres.
    if (Object.keys(typed).length === 0) return;
    // Pending text is dropped even if it cannot be read as a height. When the conversion gives
    // null, the fields fall back to the stored height.
    setTyped({});
    const cm = unit === 'cm' ? typedCm(texts.cm) : typedFeetAndInches(texts, heightCm);
    if (cm !== null) setHeightCm(cm);
  };
  // Only cm and feet take the focus by themselves, so the two fields of the imperial view do not
  // compete for it.
  const figure = (part: keyof Typed, label: string, maxLength: number) => (
    <Figure
      editing={editing}
      label={label}
      value={texts[part]}
      clean={onlyDigits}
      onText={type(part)}
      onBlur={commit}
      maxLength={maxLength}
      autoFocus={part !== 'inches'}
    />
  );

  return (
    <QuizLayout title={t.title} subtitle={t.subtitle} dismissKeyboardOnTap>
      <UnitSwitch
        units={UNITS}
        unit={unit}
        onUnit={(next) => {
          // Until the user sets a height, each unit starts from its own guess: switching to feet
          // stores 68 inches, which is 5'8", rather than converting 175 cm. Once touched, the
          // height stays and only its display changes.
          if (!touchedRef.current) setHeightCm(FIRST_GUESS[next]);
          setUnit(next);
        }}
      />
      <MeasureCard
        label={`${t.height}: ${unit === 'cm' ? `${heightCm} cm` : `${feet}'${inches}"`}`}
        editing={editing}
        setEditing={setEditing}
        onPress={() => setPicking(true)}
      >
        {unit === 'cm' ? (
          <>
            {figure('cm', t.height, 3)}
            <UnitMark>cm</UnitMark>
          </>
        ) : (
          <>
            {figure('feet', t.feet, 1)}
            <UnitMark raised>{"'"}</UnitMark>
            {figure('inches', t.inches, 2)}
            <UnitMark raised>{'"'}</UnitMark>
          </>
        )}
      </MeasureCard>
      <NumericPickerModal
        visible={picking}
        title={t.height}
        unit={unit === 'cm' ? 'cm' : ''}
        items={unit === 'cm' ? CM_ROWS : INCH_ROWS}
        selectedValue={unit === 'cm' ? heightCm : inchesToCm(feet * 12 + inches)}
        onConfirm={(cm) => {
          // A confirmed row counts as the user's own height even if it equals the first guess, so
          // later changes of unit keep it.
          touchedRef.current = true;
          setHeightCm(cm);
          setPicking(false);
        }}
        onClose={() => setPicking(false)}
      />
    </QuizLayout>
  );
}
