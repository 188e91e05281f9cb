/*
 * Asks for the unit of glucose values by handing ChoicePage two fixed options, mmol/L and mg/dL.
 * The choice props pass through the spread unchanged, so this step keeps no state of its own.
 */
import { ChoicePage } from '@/components/onboarding/steps/ChoicePage';
import type { Choice } from '@/components/onboarding/steps/OptionCards';
import { glucoseUnitTexts } from '@/components/onboarding/steps/texts';
import { useTexts } from '@/hooks/useTexts';
import type { GlucoseUnit } from '@/lib/onboarding/answers';

export function StepGlucoseUnit(choice: Choice<GlucoseUnit>) {
  const t = useTexts(glucoseUnitTexts);
  return (
    <ChoicePage
      {...choice}
      title={t.title}
      subtitle={t.subtitle}
      options={[
        { key: 'mmol', label: 'mmol/L', sublabel: t.aboutMmol },
        { key: 'mg_dl', label: 'mg/dL', sublabel: t.aboutMgDl },
      ]}
    />
  );
}
