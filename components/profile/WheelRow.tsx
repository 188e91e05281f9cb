import { type ReactNode, useState } from 'react';

import { ListRow } from '@/components/ui/ListRow';
import { NumericPickerModal } from '@/components/ui/NumericPickerModal';
import type { BodyWheel } from '@/lib/profile/body-wheels';

interface WheelRowProps {
  label: string;
  /** Title of the sheet. */
  title: string;
  value: string | null;
  /** What screen readers say instead of a hidden value. */
  spokenValue?: string;
  /** Shown while there is no value. By default the sheet's title. */
  placeholder?: string;
  eye?: ReactNode;
  unit: string;
  /** Called when the sheet opens. */
  wheel: () => BodyWheel;
  onChoose: (stored: number) => void;
}

/** A row for a measure that is chosen on a wheel. */
export function WheelRow({
  label,
  title,
  value,
  spokenValue,
  placeholder = title,
  eye,
  unit,
  wheel,
  onChoose,
}: WheelRowProps) {
  const [opened, setOpened] = useState<BodyWheel | null>(null);
  const [open, setOpen] = useState(false);
  const close = () => setOpen(false);
  return (
    <>
      <ListRow
        label={label}
        value={value ?? placeholder}
        spokenValue={spokenValue}
        control={eye}
        onPress={() => {
          setOpened(wheel());
          setOpen(true);
        }}
      />
      {opened && (
        <NumericPickerModal
          visible={open}
          title={title}
          unit={unit}
          items={opened.items}
          selectedValue={opened.opensAt}
          onClose={close}
          onConfirm={(chosen) => {
            close();
            onChoose(opened.read(chosen));
          }}
        />
      )}
    </>
  );
}
