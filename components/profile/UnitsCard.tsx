/*
 * Lists one UnitRow for each kind of measurement, pairing a unit setting with its options. The
 * rows read and save the units themselves, so the card holds no state.
 */
import { UnitRow } from '@/components/profile/UnitRow';
import { Card } from '@/components/ui/Card';
import { SectionTitle } from '@/components/ui/SectionTitle';
import { useTexts } from '@/hooks/useTexts';
import { glucoseUnit, heightUnit, waterUnit, weightUnit } from '@/lib/profile/units';
import { heightUnitLabel } from '@/lib/settings/units';

/**
 * Uses each unit as both key and label. The type parameter keeps the literal names, so the options
 * can be checked against the setting's own units.
 */
const named = <Unit extends string>(...units: Unit[]) => units.map((unit) => ({ key: unit, label: unit }));

const GLUCOSE = named('mg/dL', 'mmol/L');
/**
 * Height is built apart from the others because its labels come from heightUnitLabel and differ
 * from the keys in origin.
 */
const HEIGHT = (['cm', 'in'] as const).map((unit) => ({ key: unit, label: heightUnitLabel(unit) }));
const WEIGHT = named('kg', 'lb');
const WATER = named('ml', 'oz');

export function UnitsCard() {
  const t = useTexts();
  return (
    <>
      <SectionTitle>{t.unitSettings}</SectionTitle>
      <Card flush>
        <UnitRow label={t.unitGlucose} setting={glucoseUnit} options={GLUCOSE} />
        <UnitRow label={t.unitHeight} setting={heightUnit} options={HEIGHT} />
        <UnitRow label={t.unitWeight} setting={weightUnit} options={WEIGHT} />
        <UnitRow label={t.waterUnit} setting={waterUnit} options={WATER} />
      </Card>
    </>
  );
}
