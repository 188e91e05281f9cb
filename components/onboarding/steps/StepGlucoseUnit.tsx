import { ChoicePage } from '@/components/onboarding/steps/ChoicePage';
import { type StepProps, textsOf } from '@/components/onboarding/steps/page';
import { glucoseUnitTexts } from '@/components/onboarding/steps/texts';
import type { GlucoseUnit } from '@/lib/onboarding/answers';

interface Props extends StepProps {
  value: GlucoseUnit;
  onChange: (unit: GlucoseUnit) => void;
}

export function StepGlucoseUnit({ zh, ...page }: Props) {
  const t = textsOf(zh, glucoseUnitTexts);
  return (
    <ChoicePage
      {...page}
      title={t.title}
      subtitle={t.subtitle}
      options={[
        { key: 'mmol', label: 'mmol/L', sublabel: t.aboutMmol },
        { key: 'mg_dl', label: 'mg/dL', sublabel: t.aboutMgDl },
      ]}
    />
  );
}
