/*
 * Lets the user check in supplements for one time slot, in one of two modes. In automatic mode the
 * slot follows the clock and the supplements' state, and only those planned for it are listed. In
 * manual mode the user picks the slot and sees the whole list. The page stores a choice together
 * with its dose date and derives the effective slot from that again and again, so everything below
 * must read `slot` and not `choice`. A tap on a row toggles the dose of that slot through
 * `useSupplements`.
 */
import { useState } from 'react';
import { ActivityIndicator, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { dueSlot, getCurrentSlot } from '@/components/supplements/slots';
import { reminderSlotLabel, texts } from '@/components/supplements/reminder-texts';
import { AppText } from '@/components/ui/AppText';
import { Card } from '@/components/ui/Card';
import { Chip } from '@/components/ui/Chip';
import { ChoiceStrip } from '@/components/ui/ChoiceStrip';
import { FitText } from '@/components/ui/FitText';
import { Icon } from '@/components/ui/Icon';
import { HeaderButton } from '@/components/ui/IconButton';
import { Live } from '@/components/ui/Live';
import { LoadState } from '@/components/ui/LoadState';
import { RowButton } from '@/components/ui/RowButton';
import { Screen, ScreenBody } from '@/components/ui/Screen';
import { Segments } from '@/components/ui/Segments';
import { TextLink } from '@/components/ui/TextLink';
import { fmt } from '@/constants/i18n';
import { ALL_TIME_SLOTS, type SupplementTimeSlot } from '@/constants/supplement-slots';
import { fade, Notices, Radius, Space, Status } from '@/constants/theme';
import { useAuthContext } from '@/hooks/useAuth';
import { useFocused } from '@/hooks/useFocused';
import { useGoBack } from '@/hooks/useGoBack';
import { useLive } from '@/hooks/useLive';
import { useOneAtATime } from '@/hooks/useOneAtATime';
import { useSupplements } from '@/hooks/useSupplements';
import { useLanguage, useTexts } from '@/hooks/useTexts';
import { useColors } from '@/hooks/useTheme';
import { doseDate } from '@/lib/records/dose-date';
import { inDayOrder, isDoneToday, slotsToday, type UserSupplement } from '@/lib/supplements/model';

/**
 * Decides three things at once: where the slot comes from, which supplements are listed, and
 * whether "all done" refers to the slot or to the day.
 */
type Mode = 'auto' | 'manual';

/**
 * Stamps a slot with the date its dose counts for at the moment of choosing. The page later
 * compares that stamp to see whether the choice still holds.
 */
const choiceOf = (slot: SupplementTimeSlot) => ({ slot, day: doseDate(slot) });

/** The page for checking in the supplements that are due now. Links from outside the app open it. */
export function SupplementReminderPage() {
  const t = useTexts(texts);
  const language = useLanguage();
  const labelOf = (slot: SupplementTimeSlot) => reminderSlotLabel(slot, language);
  const { user } = useAuthContext();
  const { supplements, loaded, loading, loadSupplements, toggleTakenToday } = useSupplements(user?.id);
  const [mode, setMode] = useState<Mode>('auto');
  // The initial slot is computed in a function, so that it happens for the first render only.
  const [choice, setChoice] = useState(() => choiceOf(getCurrentSlot(new Date())));
  const setSlot = (next: SupplementTimeSlot) => setChoice(choiceOf(next));
  const auto = mode === 'auto';

  // The chosen slot counts only on the day of the choice. Otherwise a page that stays open would offer the next day's
  // dose.
  const slot = useLive(() => {
    // One `now` serves all the comparisons, so they cannot fall on different sides of a change of
    // day.
    const now = new Date();
    // For example, a slot chosen on Monday keeps Monday's dose date as its stamp. Once `doseDate`
    // gives Tuesday for the same slot, the two differ and the current slot takes over.
    const chosen = doseDate(choice.slot, now) === choice.day ? choice.slot : getCurrentSlot(now);
    // In automatic mode the chosen slot is just the starting point from which `dueSlot` picks,
    // with a view to the supplements. In manual mode it stands as it is.
    return auto ? dueSlot(supplements, chosen, now) : chosen;
  }, useFocused());

  // Switching to automatic starts again from the current time. Switching to manual keeps the slot
  // on screen, which may have come from `dueSlot` and not from the stored choice. Storing it here
  // prevents a jump and gives it a fresh date.
  const choose = (next: Mode) => {
    setMode(next);
    setSlot(next === 'auto' ? getCurrentSlot(new Date()) : slot);
  };

  // Filtered by today's slots, so a supplement not planned for this slot today is missing in
  // automatic mode. Manual mode lists it nevertheless, and lets its dose be checked in for the
  // chosen slot.
  const rows = auto ? supplements.filter((one) => slotsToday(one).includes(slot)) : supplements;
  // Used only for the "all done" notice. The rows show the state of the slot in both modes, so in
  // manual mode a row can be checked while the notice, which goes by the day, is still missing.
  const done = (one: UserSupplement) => (auto ? one.takenSlots.has(slot) : isDoneToday(one));

  // `every` is true for an empty list, hence the test of the length before the notice. The slot is
  // part of each row's key, so a change of slot mounts new rows and a spinner for the old slot
  // does not carry over. The link to manual mode appears only if there are supplements to find
  // there.
  return (
    <Screen scrolls={false}>
      <Header mode={mode} onMode={choose} />
      <ScreenBody>
        <SlotBox label={auto ? t.currentSlot : t.chooseSlot} slot={auto ? labelOf(slot) : null} />
        {!auto && (
          <ChoiceStrip keys={ALL_TIME_SLOTS} selected={slot} label={t.chooseSlot} margin={Space.l}>
            {(key) => <Chip label={labelOf(key)} selected={key === slot} onPress={() => setSlot(key)} />}
          </ChoiceStrip>
        )}
        {rows.length > 0 && rows.every(done) && <AllDone text={auto ? t.slotAllDone : t.dayAllDone} />}
        {rows.length === 0 && (
          <LoadState
            state={loaded ? 'empty' : loading ? 'loading' : 'failed'}
            icon="leaf"
            text={auto ? fmt(t.slotEmpty, { slot: labelOf(slot) }) : t.listEmpty}
            onRetry={() => void loadSupplements()}
          >
            {auto && supplements.length > 0 && (
              <TextLink label={t.toManual} onPress={() => choose('manual')} />
            )}
          </LoadState>
        )}
        {rows.length > 0 && (
          <>
            <Card flush>
              {rows.map((supplement) => (
                <Row
                  key={`${supplement.id}:${slot}`}
                  supplement={supplement}
                  checked={supplement.takenSlots.has(slot)}
                  planned={auto ? '' : inDayOrder(supplement.timeSlots).map(labelOf).join(' · ')}
                  onToggle={() => toggleTakenToday(supplement.id, slot)}
                />
              ))}
            </Card>
            <AppText size="caption" tone="muted" style={styles.hint}>
              {t.rowHint}
            </AppText>
          </>
        )}
      </ScreenBody>
    </Screen>
  );
}

/**
 * The page owns the mode, and this header only displays it and reports a tap. The top margin keeps
 * the bar clear of the status bar and the camera cut-out.
 */
function Header({ mode, onMode }: { mode: Mode; onMode: (mode: Mode) => void }) {
  const t = useTexts(texts);
  const { border } = useColors();
  const { top } = useSafeAreaInsets();
  const goBack = useGoBack();
  return (
    <View style={[styles.header, { marginTop: top, borderColor: border }]}>
      <HeaderButton icon="chevron-down" label={t.back} onPress={goBack} />
      <FitText role="heading" size="title" minimumFontScale={0.7} style={styles.fill}>
        {t.reminderTitle}
      </FitText>
      <View style={styles.modes}>
        <Segments
          label={t.mode}
          items={[
            { key: 'auto', label: t.auto },
            { key: 'manual', label: t.manual },
          ]}
          selected={mode}
          onSelect={onMode}
        />
      </View>
    </View>
  );
}

/**
 * `slot` is null in manual mode, where the strip below already marks the chosen one.
 */
function SlotBox({ label, slot }: { label: string; slot: string | null }) {
  const { tint } = useColors();
  return (
    <View style={[styles.box, { backgroundColor: fade(tint, 0.1) }]}>
      <Icon name="clock-o" size={17} color={tint} />
      <AppText size="body" weight="medium" style={styles.fill}>
        {label}
      </AppText>
      {slot && (
        <AppText size="label" tone="accent">
          {slot}
        </AppText>
      )}
    </View>
  );
}

/**
 * Wrapped in `Live` because it appears as the result of a tap elsewhere on the page, namely on the
 * last open row.
 */
function AllDone({ text }: { text: string }) {
  return (
    <Live>
      <View style={[styles.box, { backgroundColor: fade(Status.good, 0.12) }]}>
        <Icon name="check-circle" color={Status.good} />
        <AppText size="body" weight="semiBold" tone="success" style={styles.fill}>
          {text}
        </AppText>
      </View>
    </Live>
  );
}

interface RowProps {
  supplement: UserSupplement;
  /**
   * Whether the dose of the slot on screen is taken, not whether the supplement is done for the
   * day.
   */
  checked: boolean;
  /** The names of the supplement's own slots. */
  planned: string;
  /**
   * The row waits for this promise to know how long to show its spinner. The result itself is not
   * used.
   */
  onToggle: () => Promise<unknown>;
}

function Row({ supplement: { name, dosage }, checked, planned, onToggle }: RowProps) {
  const t = useTexts(texts);
  const colors = useColors();
  // Each row has its own busy state, so the next supplement can be tapped while the previous one
  // is still being stored.
  const { busy, run } = useOneAtATime();
  // The same word serves the visible badge and the spoken label, so the two cannot disagree.
  const state = checked ? t.checked : t.unchecked;
  // The label joins name, dosage and state, and an empty dosage leaves no stray comma. The inner
  // async function discards the result of `onToggle`, so that `run` gets a promise without a
  // value. In automatic mode `planned` is empty and its line is left out.
  return (
    <View style={[styles.row, { borderColor: colors.border }]}>
      <RowButton
        label={[name, dosage, state].filter(Boolean).join(', ')}
        onPress={() => void run(async () => void (await onToggle()))}
        style={styles.rowContent}
      >
        <View style={styles.mark}>
          {busy ? (
            <ActivityIndicator size="small" color={colors.tint} />
          ) : (
            <Icon
              name={checked ? 'check-circle' : 'circle-o'}
              size={24}
              color={checked ? Status.good : colors.placeholder}
            />
          )}
        </View>
        <View style={styles.fill}>
          <AppText
            size="body"
            weight="medium"
            tone={checked ? 'muted' : 'text'}
            style={checked && styles.crossed}
          >
            {name}
          </AppText>
          {dosage && (
            <AppText size="caption" tone="muted">
              {dosage}
            </AppText>
          )}
          {planned && (
            <AppText size="caption" tone="muted">
              {planned}
            </AppText>
          )}
        </View>
        <AppText
          size="small"
          weight="semiBold"
          tone={checked ? 'onAccent' : 'text'}
          style={[
            styles.state,
            { borderColor: colors.border },
            checked && { backgroundColor: Notices.good.text, borderColor: Notices.good.text },
          ]}
        >
          {state}
        </AppText>
      </RowButton>
    </View>
  );
}

/**
 * The mark has a fixed size of 24 by 24, the same as its icon, so the text beside it does not move
 * when the spinner takes the icon's place.
 */
const styles = StyleSheet.create({
  header: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: Space.m,
    minHeight: 64,
    paddingHorizontal: Space.m,
    borderBottomWidth: StyleSheet.hairlineWidth,
  },
  modes: { width: 148 },
  fill: { flex: 1 },
  box: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: Space.s,
    padding: Space.m,
    borderRadius: Radius.row,
  },
  hint: { textAlign: 'center' },
  row: { borderTopWidth: StyleSheet.hairlineWidth },
  rowContent: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: Space.m,
    minHeight: 60,
    paddingHorizontal: Space.l,
    paddingVertical: Space.m,
  },
  mark: { width: 24, height: 24, alignItems: 'center', justifyContent: 'center' },
  crossed: { textDecorationLine: 'line-through' },
  state: { paddingHorizontal: Space.m, paddingVertical: Space.xs, borderWidth: 1, borderRadius: 14 },
});
