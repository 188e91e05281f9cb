/*
 * Asks whether water is measured in millilitres or fluid ounces, by filling a ChoicePage with two
 * options, while the chosen value and its handler come from the parent through `choice`.
 */
import { VolumeUnitIcon } from '@/components/onboarding/icons';
import { ACCENT } from '@/components/onboarding/kit';
import { ChoicePage } from '@/components/onboarding/steps/ChoicePage';
import type { Choice } from '@/components/onboarding/steps/OptionCards';
import { waterUnitTexts } from '@/components/onboarding/steps/texts';
import { useTexts } from '@/hooks/useTexts';
import type { VolumeUnit } from '@/lib/onboarding/answers';

export function StepWaterUnit(choice: Choice<VolumeUnit>) {
  const t = useTexts(waterUnitTexts);
  const icon = (type: VolumeUnit) => <VolumeUnitIcon type={type} color={ACCENT} size={26} />;
  // `choice` is spread first, so the title, subtitle and options below win over props of the same
  // name.
  return (
    <ChoicePage
      {...choice}
      title={t.title}
      subtitle={t.subtitle}
      options={[
        { key: 'ml', label: t.ml, sublabel: t.aboutMl, icon: icon('ml') },
        { key: 'oz', label: t.oz, sublabel: t.aboutOz, icon: icon('oz') },
      ]}
    />
  );
}
