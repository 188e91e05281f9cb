/*
 * Shows the supplements planned for one slot of the day as chips that check a dose in or out,
 * between a ruler of the slots and a progress bar for the whole day. The parent holds the slot
 * index: the ruler and a tapped reminder both ask for another slot through `onSlot`, and the new
 * index comes back as a prop. The supplements come from `useSupplements`, are requested again when
 * the screen gains focus, and feed ruler, chips and bar alike.
 */
import { useEffect, useEffectEvent } from 'react';
import { StyleSheet, View } from 'react-native';

import { type LogNotice, LogToast } from '@/components/ui/LogToast';
import { DoseChip } from '@/components/supplements/DoseChip';
import { dueSlot, planOfSlot, RULER_SLOTS } from '@/components/supplements/slots';
import { texts } from '@/components/supplements/card-texts';
import { AnimatedCollapse } from '@/components/ui/AnimatedCollapse';
import { AppText } from '@/components/ui/AppText';
import { Button } from '@/components/ui/Button';
import { Icon } from '@/components/ui/Icon';
import { ItemRuler } from '@/components/ui/ItemRuler';
import { LoadState } from '@/components/ui/LoadState';
import { ProgressBar } from '@/components/ui/ProgressBar';
import { useNotice } from '@/components/ui/StatusPill';
import { fmt } from '@/constants/i18n';
import { Colors, Space, Status } from '@/constants/theme';
import { useFocused } from '@/hooks/useFocused';
import { useSupplements } from '@/hooks/useSupplements';
import { useLanguage, useTexts } from '@/hooks/useTexts';
import { haptic } from '@/lib/platform/haptics';
import { slotLabel } from '@/lib/supplements/labels';
import { isDoneToday, type UserSupplement } from '@/lib/supplements/model';

export interface CheckInBodyProps {
  userId: string;
  expanded: boolean;
  /** Index of the shown slot in `RULER_SLOTS`. */
  slotIndex: number;
  onSlot: (index: number) => void;
  onManage: () => void;
  /** Counts the reminders that were tapped. */
  reminders: number;
}

/** The part of the card below its header. */
export function CheckInBody(props: CheckInBodyProps) {
  const { userId, expanded, slotIndex, onSlot, onManage, reminders } = props;
  const t = useTexts(texts);
  const { supplements, loaded, loading, loadSupplements, toggleTakenToday } = useSupplements(userId);
  const notice = useNotice<LogNotice>();

  const focused = useFocused();
  useEffect(() => {
    if (focused) void loadSupplements();
  }, [focused, loadSupplements]);

  // Needs an index within `RULER_SLOTS`; any other value throws here.
  const slot = RULER_SLOTS[slotIndex].key;
  // As an effect event this reads the latest supplements and slot without making them dependencies
  // of the effect below. Otherwise a check-in or a choice on the ruler would run the jump again
  // and could move the user off the slot they are looking at.
  const showDue = useEffectEvent(() => {
    const due = dueSlot(supplements, slot, new Date());
    if (due !== slot) onSlot(RULER_SLOTS.findIndex(({ key }) => key === due));
  });
  // `loaded` is a dependency because a reminder may be tapped before the supplements have arrived:
  // with `reminders` at 1 and `loaded` false nothing happens, and the jump follows once `loaded`
  // turns true.
  useEffect(() => {
    if (reminders > 0 && loaded) showDue();
  }, [reminders, loaded]);

  const toggle = ({ id, name, takenSlots }: UserSupplement) => {
    void toggleTakenToday(id, slot);
    haptic('light');
    // A slot missing from `takenSlots` means that this tap checks the dose in. Taking a dose back
    // gives the haptic but no notice.
    if (!takenSlots.has(slot)) void notice.show({ text: fmt(t.checkedIn, { name }), success: true });
  };

  const content = () => {
    // The load state appears only without supplements, so a list that has entries stays visible
    // during a reload. `loaded` is tested first: an empty list that has loaded reads as 'empty'
    // even while it loads again. Returning here also keeps the progress bar's division from having
    // a zero divisor.
    if (supplements.length === 0) {
      return (
        <LoadState
          state={loaded ? 'empty' : loading ? 'loading' : 'failed'}
          icon="medkit"
          text={t.emptyTitle}
          hint={t.emptyHint}
          onRetry={() => void loadSupplements()}
        >
          <Button small label={t.emptyButton} onPress={onManage} />
        </LoadState>
      );
    }
    // The chips cover this slot alone, but the bar counts supplements over the whole day: if
    // `isDoneToday` accepts 1 of 4, it stands at 0.25.
    const { planned } = planOfSlot(supplements, slot);
    return (
      <>
        <SlotRuler {...{ supplements, slotIndex, onSlot }} />
        {planned.length > 0 && (
          <View style={styles.chips}>
            {planned.map((supplement) => (
              <DoseChip
                key={supplement.id}
                label={supplement.name}
                taken={supplement.takenSlots.has(slot)}
                crossOut
                onPress={() => toggle(supplement)}
              />
            ))}
          </View>
        )}
        <ProgressBar
          height={3}
          color={Status.good}
          progress={supplements.filter(isDoneToday).length / supplements.length}
          label={t.doneToday}
        />
      </>
    );
  };

  return (
    <AnimatedCollapse expanded={expanded} estimatedHeight={180}>
      <View style={styles.body}>
        {content()}
        <LogToast shown={notice.shown} opacity={notice.opacity} />
      </View>
    </AnimatedCollapse>
  );
}

interface SlotRulerProps {
  supplements: readonly UserSupplement[];
  slotIndex: number;
  onSlot: (index: number) => void;
}

/** The day's slots, each with the number of supplements that are still to take. */
function SlotRuler({ supplements, slotIndex, onSlot }: SlotRulerProps) {
  const language = useLanguage();
  const items = RULER_SLOTS.map(({ key, h24, h12 }) => {
    // A slot with nothing planned is marked `empty` and gets no badge, so it can't be mistaken for
    // a finished one.
    const { planned, left } = planOfSlot(supplements, key);
    return {
      key,
      label: slotLabel(key, language),
      detail: language === 'zh' ? h24 : h12,
      empty: planned.length === 0,
      badge: planned.length > 0 && <SlotBadge left={left} begun={left < planned.length} />,
    };
  });
  return <ItemRuler items={items} index={slotIndex} onIndex={onSlot} onPress={() => haptic('light')} />;
}

/** Badge colours that are dark enough for white figures. */
const LEFT = { begun: Colors.light.warningText, untouched: Colors.light.dangerFill };

function SlotBadge({ left, begun }: { left: number; begun: boolean }) {
  const t = useTexts(texts);
  // Zero is tested first, because a finished slot has also begun. Of 3 planned doses, 3 left gives
  // the `untouched` colour, 1 left the `begun` colour, and 0 left `Status.good` with a check mark
  // instead of a figure.
  const color = left === 0 ? Status.good : begun ? LEFT.begun : LEFT.untouched;
  return (
    <View
      role="img"
      aria-label={left === 0 ? t.slotDone : fmt(t.leftInSlot, { n: left })}
      style={[styles.badge, { backgroundColor: color }]}
    >
      {left === 0 ? (
        <Icon name="check" size={9} color="#ffffff" />
      ) : (
        <AppText tone="onAccent" weight="bold" style={styles.figure}>
          {left}
        </AppText>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  body: { padding: Space.l, paddingTop: 0, gap: Space.m },
  chips: { flexDirection: 'row', flexWrap: 'wrap', gap: Space.s },
  badge: {
    minWidth: 15,
    height: 15,
    borderRadius: 8,
    paddingHorizontal: 3,
    alignItems: 'center',
    justifyContent: 'center',
  },
  figure: { fontSize: 10, lineHeight: 13 },
});
