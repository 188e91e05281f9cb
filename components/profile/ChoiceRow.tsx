import { useState } from 'react';

import type { Info } from '@/components/ui/Explanation';
import { ListRow } from '@/components/ui/ListRow';
import { OptionSheet, type SheetFooterToggle } from '@/components/ui/OptionSheet';
import { useTexts } from '@/hooks/useTexts';

export interface Choice<Key extends string> {
  key: Key;
  label: string;
}

interface Props<Key extends string> {
  label: string;
  info?: Info;
  options: readonly Choice<Key>[];
  /** The key of the chosen option. Any other text marks no option. */
  value: string;
  /** Shown in the row instead of the chosen option's label. */
  valueLabel?: string;
  /** The default option. Its label says so. */
  standard?: Key;
  onChoose: (key: Key) => void;
  footerToggle?: (close: () => void) => SheetFooterToggle;
}

/** A setting with a few options, chosen in a sheet. */
export function ChoiceRow<Key extends string>({
  label,
  info,
  options,
  value,
  valueLabel = options.find(({ key }) => key === value)?.label,
  standard,
  onChoose,
  footerToggle,
}: Props<Key>) {
  const t = useTexts();
  const [open, setOpen] = useState(false);
  const close = () => setOpen(false);
  return (
    <>
      <ListRow label={label} info={info} value={valueLabel} onPress={() => setOpen(true)} />
      <OptionSheet
        visible={open}
        title={label}
        options={options.map((option) =>
          option.key === standard ? { ...option, label: `${option.label} ${t.optDefault}` } : option,
        )}
        selectedKey={value}
        onSelect={(key) => {
          close();
          const chosen = options.find((option) => option.key === key);
          if (chosen) onChoose(chosen.key);
        }}
        onClose={close}
        footerToggle={footerToggle?.(close)}
      />
    </>
  );
}
