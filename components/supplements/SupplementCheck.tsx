/*
 * Hosts the check-in of supplements in a collapsible card and reacts to taps on supplement
 * reminders. The chosen slot and a count of reminder taps live here and flow down to the body,
 * which reports a choice of slot back. A reminder tap selects the reminded slot and raises the
 * count, which reaches both the card and the body.
 */
import { useRouter } from 'expo-router';
import { type Ref, useEffect, useEffectEvent, useState } from 'react';
import type { View } from 'react-native';

import { LogCard } from '@/components/ui/LogCard';
import type { CheckInBodyProps } from '@/components/supplements/CheckInBody';
import { texts } from '@/components/supplements/card-texts';
import { doseDateOf, getCurrentSlotIdx, getRemindedSlotIdx } from '@/components/supplements/slots';
import { lazyView } from '@/components/ui/lazyView';
import { useTexts } from '@/hooks/useTexts';
import { useTimely } from '@/hooks/useTimely';
import { haptic } from '@/lib/platform/haptics';
import { APP_EVENT_REMINDER_TAP, onAppEventWithPayload } from '@/lib/tab-events';

/**
 * The body's module is loaded on demand. The import of its props above is a type import, which
 * leaves no trace at run time and so does not load the module early.
 */
const CheckInBody = lazyView<CheckInBodyProps>(
  async () => (await import('@/components/supplements/CheckInBody')).CheckInBody,
);

interface Props {
  userId: string | null;
  collapsed: boolean;
  onToggleCollapse: () => void;
  anchorRef?: Ref<View>;
}

/** The card on which today's supplements are checked in, by the time at which they are planned. */
export function SupplementCheck({ userId, ...card }: Props) {
  const t = useTexts(texts);
  const router = useRouter();
  const [slotIndex, chooseSlot] = useTimely(getCurrentSlotIdx, doseDateOf);
  // A count and not a flag, so that a second tap for the same slot still changes the props.
  const [reminders, setReminders] = useState(0);

  // As an effect event it sees the current `chooseSlot`, although the effect below subscribes only
  // once.
  const remind = useEffectEvent(() => {
    haptic('medium');
    chooseSlot(getRemindedSlotIdx(new Date()));
    setReminders((count) => count + 1);
  });
  useEffect(
    () =>
      onAppEventWithPayload(APP_EVENT_REMINDER_TAP, (tap) => {
        // The event also carries other kinds of reminders, and may come without a payload. Both
        // are ignored.
        if (tap?.reminderType === 'supplement') remind();
      }),
    [],
  );

  // Stands after the hooks, because React needs the same hooks in every render, with or without a
  // user.
  if (!userId) return null;
  const manage = () => router.push('/supplements');
  return (
    <LogCard
      {...card}
      title={t.supplementInfoTitle}
      info={{
        title: t.supplementInfoTitle,
        body: t.supplementInfoBody,
        ctaLabel: t.supplementInfoCta,
      }}
      picture={require('@/assets/images/supplement-check-bg.png')}
      settings={{ label: t.manage, onPress: manage }}
      reminders={reminders}
    >
      <CheckInBody
        {...{ userId, slotIndex, reminders }}
        expanded={!card.collapsed}
        onSlot={chooseSlot}
        onManage={manage}
      />
    </LogCard>
  );
}
