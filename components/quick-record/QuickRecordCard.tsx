/*
 * Frames the quick record body in a `LogCard` and owns the selected segment. The segment is kept
 * here, not in the body, because two sources change it: the strip inside the body and a tap on a
 * reminder, which arrives as an app event. Whether the card is collapsed is decided by the parent
 * and turned into `expanded` for the body.
 */
import { type Ref, useEffect, useState } from 'react';
import type { View } from 'react-native';

import type { QuickRecordBodyProps } from '@/components/quick-record/QuickRecordBody';
import type { Segment } from '@/components/quick-record/segments';
import { texts } from '@/components/quick-record/texts';
import { lazyView } from '@/components/ui/lazyView';
import { LogCard } from '@/components/ui/LogCard';
import { useTexts } from '@/hooks/useTexts';
import { haptic } from '@/lib/platform/haptics';
import { APP_EVENT_REMINDER_TAP, onAppEventWithPayload } from '@/lib/tab-events';

/**
 * Only the props type is imported statically. A normal import of the body would load its panels
 * and drink catalogues together with the card.
 */
const QuickRecordBody = lazyView<QuickRecordBodyProps>(
  async () => (await import('@/components/quick-record/QuickRecordBody')).QuickRecordBody,
);

/** The segment that a tap on a reminder selects, by the type of the reminder. */
const REMINDED: Readonly<Record<string, Segment>> = { meal: 'meal', water: 'water', coffee: 'coffee' };

interface Props {
  userId: string | null;
  collapsed: boolean;
  onToggleCollapse: () => void;
  onSettings?: () => void;
  /** Called after each logged drink. */
  onRecordAdded?: () => void;
  /** Called when the open card has grown. */
  onOpened?: () => void;
  anchorRef?: Ref<View>;
}

/** Logs a drink in two or three taps, and opens the camera for a meal. */
export function QuickRecordCard({ userId, onSettings, onRecordAdded, onOpened, ...card }: Props) {
  const t = useTexts(texts);
  const [segment, setSegment] = useState<Segment>('meal');
  const [reminders, setReminders] = useState(0);

  useEffect(
    () =>
      onAppEventWithPayload(APP_EVENT_REMINDER_TAP, (tap) => {
        // A missing payload or a type not in the table gives undefined, and the tap is then
        // ignored.
        const reminded = REMINDED[tap?.reminderType];
        if (!reminded) return;
        haptic('medium');
        setSegment(reminded);
        // The count changes even when the reminded segment is already selected, so `LogCard` gets
        // a new value for a repeated tap too.
        setReminders((count) => count + 1);
      }),
    [],
  );

  // This has to stay below the hooks, which must run in the same order on each render. The
  // reminder listener is therefore active without a user as well.
  if (!userId) return null;
  return (
    <LogCard
      {...card}
      title={t.quickRecordTitle}
      info={{
        title: t.quickRecordInfoTitle,
        body: t.quickRecordInfoBody,
        ctaLabel: t.quickRecordInfoCta,
      }}
      picture={require('@/assets/images/quick-log-bg.png')}
      settings={onSettings && { label: t.manageMeals, onPress: onSettings }}
      reminders={reminders}
    >
      <QuickRecordBody
        {...{ userId, segment, onRecordAdded, onOpened }}
        expanded={!card.collapsed}
        onSegment={setSegment}
      />
    </LogCard>
  );
}
