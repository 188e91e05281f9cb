import { ChoicePage } from '@/components/onboarding/steps/ChoicePage';
import { glucoseUnitTexts } from '@/components/onboarding/steps/texts';
import { useTexts } from '@/hooks/useTexts';
import type { GlucoseUnit } from '@/lib/onboarding/answers';

interface Props {
  value: GlucoseUnit;
  onChange: (unit: GlucoseUnit) => void;
}

export function StepGlucoseUnit(props: Props) {
  const t = useTexts(glucoseUnitTexts);
  return (
    <ChoicePage
      {...props}
      title={t.title}
      subtitle={t.subtitle}
      options={[
        { key: 'mmol', label: 'mmol/L', sublabel: t.aboutMmol },
        { key: 'mg_dl', label: 'mg/dL', sublabel: t.aboutMgDl },
      ]}
    />
  );
}
