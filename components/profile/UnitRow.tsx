import { useEffect, useSyncExternalStore } from 'react';

import { type Choice, ChoiceRow } from '@/components/profile/ChoiceRow';
import { useSaves } from '@/components/profile/SaveNotices';
import { chooseUnit, currentUnit, followProfile, onUnit, type UnitSetting } from '@/lib/profile/units';

export function useUnit<Unit extends string>(setting: UnitSetting<Unit>): Unit {
  const read = () => currentUnit(setting);
  return useSyncExternalStore(onUnit, read, read);
}

interface Props<Unit extends string> {
  label: string;
  setting: UnitSetting<Unit>;
  options: readonly Choice<Unit>[];
  standard?: Unit;
}

/** The row for a unit or for the time format. */
export function UnitRow<Unit extends string>({ label, setting, options, standard }: Props<Unit>) {
  const { flashAutoSave } = useSaves();
  const unit = useUnit(setting);
  useEffect(() => followProfile(setting), [setting, unit]);

  const choose = async (chosen: Unit) => {
    // The app uses the new unit at once, so the notice does not wait for the server.
    flashAutoSave('saved');
    if (!(await chooseUnit(setting, chosen))) flashAutoSave('failed');
  };
  return (
    <ChoiceRow
      label={label}
      options={options}
      value={unit}
      standard={standard}
      onChoose={(chosen) => void choose(chosen)}
    />
  );
}
