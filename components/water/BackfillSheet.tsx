/*
 * Shows a dialog with an amount picker for one reminder slot and hands the chosen amount to
 * `onConfirm`. The amount lives here until it is confirmed, so cancelling drops it.
 */
import { useState } from 'react';

import { DialogCard } from '@/components/ui/DialogCard';
import { AmountPicker } from '@/components/water/AmountPicker';
import { GLASS_ML } from '@/constants/drinks/drink';
import { useOneAtATime } from '@/hooks/useOneAtATime';
import { useTexts } from '@/hooks/useTexts';
import { formatClock, type WaterUnit } from '@/lib/settings/units';
import { toAmount } from '@/lib/water/page-math';
import type { WaterTimelineSlot } from '@/lib/water/timeline';

interface Props {
  slot: WaterTimelineSlot;
  unit: WaterUnit;
  onConfirm: (ml: number) => Promise<unknown>;
  onClose: () => void;
}

/** Logs a drink for a reminder that was missed. */
export function BackfillSheet({ slot, unit, onConfirm, onClose }: Props) {
  const t = useTexts();
  // Read once on mount, so a later change of `slot` does not overwrite the user's choice. A
  // planned amount of 0 falls back to `GLASS_ML`.
  const [amount, setAmount] = useState(() => toAmount(slot.plannedMl || GLASS_ML));
  const { busy, run } = useOneAtATime();
  const confirm = () =>
    run(async () => {
      // Closing waits for the logging. If `onConfirm` rejects, `onClose` is not reached and the
      // sheet keeps the chosen amount.
      await onConfirm(amount);
      onClose();
    });
  return (
    <DialogCard
      visible
      onClose={onClose}
      title={`${t.retryWaterTitle} · ${formatClock(slot.time)}`}
      icon="clock-o"
      actions={[
        { label: t.waterLowAmountCancel, kind: 'cancel', onPress: onClose },
        { label: t.retryWaterConfirm, kind: 'main', busy, onPress: () => void confirm() },
      ]}
    >
      <AmountPicker value={amount} onChange={setAmount} unit={unit} />
    </DialogCard>
  );
}
