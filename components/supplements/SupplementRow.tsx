/*
 * Draws one supplement as a row with its dose chips, its plan links and its buttons, and turns
 * taps into calls to the parent. The row holds no copy of the supplement: it shows what the props
 * say, so a change becomes visible when the parent passes a new `supplement`. Changes to the plan
 * and removal first ask in a dialog and then go through `run`, whose `busy` flag disables the
 * controls that start them. Chips, folding and rescanning call the parent directly and don't
 * depend on that flag.
 */
import { ActivityIndicator, StyleSheet, View } from 'react-native';

import { DoseChip } from '@/components/supplements/DoseChip';
import { DoseNutrients } from '@/components/supplements/DoseNutrients';
import { texts } from '@/components/supplements/texts';
import { AppText } from '@/components/ui/AppText';
import { Folding } from '@/components/ui/Folding';
import { Icon } from '@/components/ui/Icon';
import { IconButton } from '@/components/ui/IconButton';
import { RowButton, RowName } from '@/components/ui/RowButton';
import { TextLink } from '@/components/ui/TextLink';
import { fmt } from '@/constants/i18n';
import type { SupplementTimeSlot } from '@/constants/supplement-slots';
import { Space, Status } from '@/constants/theme';
import { useOneAtATime } from '@/hooks/useOneAtATime';
import { useLanguage, useTexts } from '@/hooks/useTexts';
import { useColors } from '@/hooks/useTheme';
import { alert, confirm, prompt } from '@/lib/platform/dialog';
import { FREQUENCIES, frequencyLabel, slotLabel } from '@/lib/supplements/labels';
import { inDayOrder, slotsToday, timesFor, type UserSupplement } from '@/lib/supplements/model';
import type { SupplementPlan } from '@/lib/supplements/table';

interface Props {
  supplement: UserSupplement;
  expanded: boolean;
  onToggle: (id: string) => void;
  /**
   * Called for a tap on a chip whether its slot is taken or not. Only the id and the slot are
   * passed, so the parent has to work out the direction from its own state.
   */
  onCheck: (id: string, slot: SupplementTimeSlot) => void;
  /** `onChange` and `onRemove` resolve when the change was stored or refused. */
  onChange: (id: string, plan: Partial<SupplementPlan>) => Promise<void>;
  /**
   * `withDoses` is true only when the user picked the choice that also deletes the doses. It is
   * false without that question when no slot is taken.
   */
  onRemove: (id: string, withDoses: boolean) => Promise<void>;
  /**
   * While `rescanned` holds any id, the camera button of every other row is disabled and the row
   * with that id shows a spinner, so a second rescan can't be started from the list.
   */
  onRescan: (id: string) => void;
  /** Id of the supplement whose label is being scanned again. */
  rescanned: string | null;
}

/** A supplement with its plan, which can be changed here. Expanded, it also shows a dose's nutrients. */
export function SupplementRow(props: Props) {
  const { supplement, expanded, onToggle, onCheck, onChange, onRemove, onRescan, rescanned } = props;
  const { id, name, dosage, frequency, timeSlots, takeWithMeal, takenSlots } = supplement;
  const t = useTexts(texts);
  const language = useLanguage();
  const colors = useColors();
  const { busy, run } = useOneAtATime();

  const chooseFrequency = async () => {
    // The current choice gets a tick and the others get spaces in its place. The order must stay
    // that of `FREQUENCIES`, because the answer is read back as an index into it.
    const choices = FREQUENCIES.map((choice) => ({
      text: `${choice === frequency ? '✓ ' : '   '}${frequencyLabel(choice, language)}`,
    }));
    const buttons = [...choices, { text: t.cancel, style: 'cancel' as const }];
    // The dialog answers with the index of the pressed button, or with nothing. Cancel is appended
    // last, so its index equals `FREQUENCIES.length`, and the fallback uses the same number. Both
    // read past the end of the list and give undefined. With 3 frequencies, for example, 0 to 2
    // are choices and 3 means no choice.
    const chosen = FREQUENCIES[(await alert(name, t.chooseFrequency, buttons)) ?? FREQUENCIES.length];
    if (!chosen || chosen === frequency) return;
    // Frequency and slots go out in one change, with the slots worked out anew from the old ones,
    // so the stored plan never pairs the new frequency with the slots of the previous one.
    void run(() => onChange(id, { frequency: chosen, timeSlots: timesFor(chosen, timeSlots) }));
  };
  const editDose = async () => {
    const question = {
      message: `${t.editDose}\n\n${t.doseOfLabel}`,
      initial: dosage,
      ok: t.confirmDose,
      cancel: t.cancel,
    };
    // A dismissed prompt gives no text and a blank one trims to an empty string. Both fail the
    // check below, so the old dose stays. Typing "  2 capsules " sends "2 capsules".
    const typed = (await prompt(name, question))?.trim();
    if (typed) void run(() => onChange(id, { dosage: typed }));
  };
  const remove = async () => {
    // Without a taken slot there are no doses to decide about, so a plain yes or no is enough.
    if (takenSlots.size === 0) {
      const answers = { yes: t.delete, no: t.cancel, destructive: true };
      if (await confirm(name, t.deleteConfirm, answers)) void run(() => onRemove(id, false));
      return;
    }
    const choices = [t.deleteWithDoses, t.deleteOnly].map((text) => ({
      text,
      style: 'destructive' as const,
    }));
    const buttons = [...choices, { text: t.cancel, style: 'cancel' as const }];
    const chosen = await alert(name, `${t.deleteConfirm}\n\n${t.dosesToday}`, buttons);
    // The indexes follow the order of `choices`: 0 deletes the doses too, 1 deletes only the
    // supplement. Cancel is 2 and a dismissed dialog gives no number, so neither removes anything.
    // The comparison is explicit because 0 is falsy and a plain truth test would lose the first
    // choice.
    if (chosen === 0 || chosen === 1) void run(() => onRemove(id, chosen === 0));
  };

  return (
    <View style={[styles.row, { borderColor: colors.border }]}>
      <RowButton divided label={name} expanded={expanded} onPress={() => onToggle(id)} style={styles.content}>
        <View style={styles.plan}>
          <RowName>
            <AppText size="label">{name}</AppText>
          </RowName>
          <View style={styles.chips}>
            {inDayOrder(slotsToday(supplement)).map((slot) => {
              const label = slotLabel(slot, language);
              return (
                <DoseChip
                  key={slot}
                  about={name}
                  label={takeWithMeal ? fmt(t.withMeal, { slot: label }) : label}
                  taken={takenSlots.has(slot)}
                  onPress={() => onCheck(id, slot)}
                />
              );
            })}
          </View>
          <View style={styles.details}>
            <TextLink
              tone="muted"
              underlined
              label={frequencyLabel(frequency, language)}
              disabled={busy}
              onPress={chooseFrequency}
              style={styles.detail}
            />
            <AppText aria-hidden tone="muted">
              ·
            </AppText>
            <TextLink
              tone="muted"
              underlined
              label={fmt(t.dose, { dosage }).trim()}
              disabled={busy}
              onPress={editDose}
              style={styles.detail}
            />
          </View>
        </View>
        <View>
          {rescanned === id ? (
            <ActivityIndicator aria-hidden size="small" color={Status.good} style={styles.button} />
          ) : (
            <IconButton
              icon="camera"
              size={16}
              label={fmt(t.rescan, { name })}
              disabled={rescanned !== null}
              onPress={() => onRescan(id)}
              style={styles.button}
            />
          )}
          <IconButton
            icon="trash-o"
            size={17}
            color={colors.errorText}
            label={fmt(t.remove, { name })}
            disabled={busy}
            onPress={remove}
            style={styles.button}
          />
          <View style={styles.button}>
            <Icon name={expanded ? 'chevron-up' : 'chevron-down'} size={13} color={colors.icon} />
          </View>
        </View>
      </RowButton>
      <Folding open={expanded} height={240}>
        <View style={styles.nutrients}>
          <DoseNutrients supplement={supplement} />
        </View>
      </Folding>
    </View>
  );
}

const styles = StyleSheet.create({
  row: { borderTopWidth: StyleSheet.hairlineWidth },
  content: { flexDirection: 'row', gap: Space.s, paddingHorizontal: Space.l, paddingVertical: Space.m },
  plan: { flex: 1, gap: Space.s },
  chips: { flexDirection: 'row', flexWrap: 'wrap', gap: Space.s },
  details: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    columnGap: Space.s,
  },
  detail: { alignSelf: 'auto', maxWidth: '100%', paddingHorizontal: 0 },
  button: { width: 36, height: 40, alignItems: 'center', justifyContent: 'center' },
  nutrients: { paddingHorizontal: Space.l, paddingBottom: Space.m },
});
