import { type Ref, useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import type { QuickRecordBodyProps } from '@/components/quick-record/QuickRecordBody';
import type { Segment } from '@/components/quick-record/segments';
import { texts } from '@/components/quick-record/texts';
import { Card, CardHeader } from '@/components/ui/Card';
import { IconButton } from '@/components/ui/IconButton';
import { lazyView } from '@/components/ui/lazyView';
import { Space } from '@/constants/theme';
import { useTexts } from '@/hooks/useTexts';
import { haptic } from '@/lib/platform/haptics';
import { scheduleStartupTask } from '@/lib/startup/startup-queue';
import { APP_EVENT_REMINDER_TAP, onAppEventWithPayload } from '@/lib/tab-events';

const later = () => import('@/components/quick-record/later');
const BackPicture = lazyView<{ collapsed: boolean }>(async () => (await later()).BackPicture);
const Pulse = lazyView(async () => (await later()).Pulse);
const QuickRecordBody = lazyView<QuickRecordBodyProps>(async () => (await later()).QuickRecordBody);

/** The reminders that this card answers. */
const REMINDED: Readonly<Record<string, Segment>> = { meal: 'meal', water: 'water', coffee: 'coffee' };

interface Props {
  userId: string | null;
  collapsed: boolean;
  onToggleCollapse: () => void;
  onSettings?: () => void;
  /** Called after each drink that was logged. */
  onRecordAdded?: () => void;
  /** The open card has grown. */
  onOpened?: () => void;
  anchorRef?: Ref<View>;
}

/** Logs a drink in two or three taps, and opens the camera for a meal. */
export function QuickRecordCard(props: Props) {
  const { userId, collapsed, onToggleCollapse, onSettings, onRecordAdded, onOpened, anchorRef } = props;
  const t = useTexts(texts);
  const [mountedAt] = useState(() => new Date());
  const [segment, setSegment] = useState<Segment>('meal');
  const [reminders, setReminders] = useState(0);

  // The closed card is part of the first picture. What belongs to it otherwise waits until the start is over.
  const [complete, setComplete] = useState(false);
  if (!collapsed && !complete) setComplete(true);
  useEffect(() => scheduleStartupTask(() => setComplete(true), 'quick record'), []);

  useEffect(
    () =>
      onAppEventWithPayload(APP_EVENT_REMINDER_TAP, (tap) => {
        const reminded = REMINDED[tap?.reminderType];
        if (!reminded) return;
        haptic('medium');
        setSegment(reminded);
        setReminders((count) => count + 1);
      }),
    [],
  );

  if (!userId) return null;
  return (
    <View ref={anchorRef} collapsable={false}>
      <Card flush>
        {complete && <BackPicture collapsed={collapsed} />}
        <CardHeader
          title={t.quickRecordTitle}
          info={{
            title: t.quickRecordInfoTitle,
            body: t.quickRecordInfoBody,
            ctaLabel: t.quickRecordInfoCta,
          }}
          right={onSettings && <IconButton icon="cog" size={15} label={t.manageMeals} onPress={onSettings} />}
          expanded={!collapsed}
          onToggle={onToggleCollapse}
          style={styles.header}
        />
        {complete && (
          <QuickRecordBody
            {...{ userId, segment, mountedAt, onRecordAdded, onOpened }}
            expanded={!collapsed}
            onSegment={setSegment}
          />
        )}
      </Card>
      {reminders > 0 && <Pulse key={reminders} />}
    </View>
  );
}

const styles = StyleSheet.create({ header: { paddingHorizontal: Space.l, paddingVertical: Space.s } });
