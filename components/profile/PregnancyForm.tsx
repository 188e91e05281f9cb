// Only /dev/views shows this form: people change these details in the set-up.
import { type ReactNode, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import {
  CONDITIONS,
  monthsPostpartum,
  POSTPARTUM,
  pregnancyStage,
} from '@/components/profile/pregnancy-details';
import { usePregnancy, useThisDay } from '@/components/profile/usePregnancy';
import { WheelRow } from '@/components/profile/WheelRow';
import { AppText } from '@/components/ui/AppText';
import { Chip } from '@/components/ui/Chip';
import { DialogCard } from '@/components/ui/DialogCard';
import { Explanation, type Info } from '@/components/ui/Explanation';
import { Icon } from '@/components/ui/Icon';
import { ListRow } from '@/components/ui/ListRow';
import { MonthCalendar } from '@/components/ui/MonthCalendar';
import { fmt } from '@/constants/i18n';
import { Colors, fade, Space, Status } from '@/constants/theme';
import { useTexts } from '@/hooks/useTexts';
import { useColors } from '@/hooks/useTheme';
import { getLocalDateString } from '@/lib/dates/local-date';
import { confirm } from '@/lib/platform/dialog';
import { formerWeightWheel } from '@/lib/profile/body-wheels';
import { getProfileField } from '@/lib/profile/fields';
import type { FeedingType, ProfileRow, ReproductiveMode } from '@/lib/tables/profile-row';

/**
 * Pink marks the third trimester and the heart beside the note; violet marks breastfeeding.
 */
const PINK = '#e879a0';
const VIOLET = '#8b5cf6';
/**
 * Looked up with the `trimester` from `pregnancyStage`, so each number that it can give needs a
 * colour here.
 */
const TRIMESTERS = { 1: Status.good, 2: Status.attention, 3: PINK };

interface FormProps {
  /**
   * Receives only the fields that change. The form keeps no draft of them: it draws what
   * `usePregnancy` returns, so a change shows once the profile holds it.
   */
  onUpdate: (patch: Partial<ProfileRow>) => Promise<unknown>;
}

/** A form for the details of a pregnancy or of breastfeeding. Today's targets follow the profile. */
export function PregnancyForm({ onUpdate }: FormProps) {
  const t = useTexts();
  const { reproductive_mode, due_date } = usePregnancy();
  const now = useThisDay();
  const mode = reproductive_mode ?? 'none';

  // Choosing or switching between the two modes saves at once and changes only the mode; the
  // dates, the weight and the conditions stay. Going back to 'none' asks first.
  const choose = async (next: ReproductiveMode) => {
    // Without this, pressing the selected chip would save again or, with 'none' selected, ask
    // about leaving a mode that is not on.
    if (next === mode) return;
    if (next !== 'none') return onUpdate({ reproductive_mode: next });
    // The mode cannot be 'none' here, because the same choice has returned above. Two questions
    // are therefore enough.
    const question = mode === 'pregnant' ? t.confirmExitPregnancy : t.confirmExitBreastfeeding;
    if (await confirm(t.confirm, question, { yes: t.confirm, no: t.cancel })) {
      // Both modes share one list of conditions. It is emptied in the same update, so that old
      // entries do not come back when a mode is chosen again. The other details stay in the
      // profile.
      await onUpdate({ reproductive_mode: 'none', pregnancy_complications: [] });
    }
  };
  // Undefined outside a pregnancy and also when `pregnancyStage` finds no stage. The note below
  // then names the mode instead of the trimester.
  const stage = mode === 'pregnant' ? pregnancyStage(due_date, now, t)?.trimesterName : undefined;
  // For 'none' this gives the breastfeeding name, which is never shown, because the note is drawn
  // only for the other two modes.
  const modeName = mode === 'pregnant' ? t.reproductiveModePregnant : t.reproductiveModeBreastfeeding;
  return (
    <>
      <Choices
        label={t.reproductiveMode}
        options={[
          ['none', t.reproductiveModeNone],
          ['pregnant', t.reproductiveModePregnant],
          ['breastfeeding', t.reproductiveModeBreastfeeding],
        ]}
        value={mode}
        onChoose={(next) => void choose(next)}
      />
      {mode === 'pregnant' && <Pregnant onUpdate={onUpdate} />}
      {mode === 'breastfeeding' && <Breastfeeding onUpdate={onUpdate} />}
      {mode !== 'none' && (
        <Row>
          <Icon name="heartbeat" size={13} color={PINK} />
          <AppText size="small" tone="muted" style={styles.grow}>
            {fmt(t.pregnancyNutritionAdjusted, { stage: stage ?? modeName })}
          </AppText>
        </Row>
      )}
    </>
  );
}

function Pregnant({ onUpdate }: FormProps) {
  const t = useTexts();
  const profile = usePregnancy();
  const now = useThisDay();
  const stage = pregnancyStage(profile.due_date, now, t);
  // A stored 0 becomes null as well, so the row shows its placeholder instead of "0 kg".
  const weight = profile.pre_pregnancy_weight || null;
  // The latest due date on offer, ten months from today. `Date` carries what overflows: 15 May has
  // month index 4, and 4 + 10 = 14 gives 15 March of the next year. A day that the month lacks
  // moves on, so 30 April leads past February to 2 March, or to 1 March in a leap year.
  const last = new Date(now.getFullYear(), now.getMonth() + 10, now.getDate());
  // The chips work with texts, so the number of fetuses is made a text for the comparison and a
  // number again for saving. A profile without one shows the first chip as selected, but nothing
  // is saved until a chip is pressed.
  return (
    <>
      {stage && (
        <Row>
          <AppText style={styles.grow}>{stage.week}</AppText>
          <Tag color={TRIMESTERS[stage.trimester]}>{stage.trimesterName}</Tag>
        </Row>
      )}
      <DateRow
        label={t.dueDate}
        title={t.selectDueDate}
        value={profile.due_date}
        from={now}
        to={last}
        accent={Colors.light.tint}
        onChoose={(date) => void onUpdate({ due_date: date })}
      />
      <WheelRow
        label={t.prePregnancyWeight}
        title={t.prePregnancyWeight}
        value={weight === null ? null : `${weight} kg`}
        placeholder={t.selectWeight}
        unit="kg"
        wheel={() => formerWeightWheel(weight)}
        onChoose={(kg) => void onUpdate({ pre_pregnancy_weight: kg })}
      />
      <Choices
        label={t.fetusCount}
        options={[
          ['1', t.fetusSingle],
          ['2', t.fetusTwins],
          ['3', t.fetusMultiple],
        ]}
        value={String(profile.fetus_count ?? 1)}
        onChoose={(count) => void onUpdate({ fetus_count: Number(count) })}
      />
      <Conditions
        title={t.pregnancyComplications}
        info={{ title: t.pregnancyComplications, body: t.pregnancyComplicationsDesc }}
        offered={CONDITIONS}
        onUpdate={onUpdate}
      />
    </>
  );
}

function Breastfeeding({ onUpdate }: FormProps) {
  const t = useTexts();
  const profile = usePregnancy();
  const now = useThisDay();
  // When this is empty, the row with the age and the tag is left out, and the form starts with the
  // date.
  const months = monthsPostpartum(profile.baby_birth_date, now, t);
  // The earliest birth date on offer, two years ago today. On 29 February it becomes 1 March,
  // because the year two years earlier has no such day.
  const first = new Date(now.getFullYear() - 2, now.getMonth(), now.getDate());
  // The conditions on offer are the entries of `CONDITIONS` whose key is in `POSTPARTUM`, in the
  // order of `CONDITIONS`. A missing feeding type shows as 'exclusive' without being saved.
  return (
    <>
      {months && (
        <Row>
          <AppText style={styles.grow}>{months}</AppText>
          <Tag color={VIOLET}>{t.reproductiveModeBreastfeeding}</Tag>
        </Row>
      )}
      <DateRow
        label={t.babyBirthDate}
        title={t.selectBabyBirthDate}
        value={profile.baby_birth_date}
        from={first}
        to={now}
        accent={VIOLET}
        onChoose={(date) => void onUpdate({ baby_birth_date: date })}
      />
      <Choices<FeedingType>
        label={t.feedingType}
        options={[
          ['exclusive', t.feedingExclusive],
          ['mixed', t.feedingMixed],
          ['formula', t.feedingFormula],
        ]}
        value={profile.feeding_type ?? 'exclusive'}
        onChoose={(type) => void onUpdate({ feeding_type: type })}
      />
      <Conditions
        title={t.postpartumHealthTitle}
        offered={CONDITIONS.filter(([key]) => POSTPARTUM.includes(key))}
        onUpdate={onUpdate}
      />
    </>
  );
}

/**
 * The frame shared by the form's own rows, with a thin line on top in the theme's colour. Children
 * that do not fit beside each other wrap to the next line.
 */
function Row({ children }: { children: ReactNode }) {
  const { border } = useColors();
  return <View style={[styles.row, { borderColor: border }]}>{children}</View>;
}

/**
 * The dot has the full colour and the background 15 % of it, while the words keep the normal text
 * colour and stay readable on each of the tints.
 */
function Tag({ color, children }: { color: string; children: string }) {
  return (
    <View style={[styles.tag, { backgroundColor: fade(color, 0.15) }]}>
      <Icon name="circle" size={8} color={color} />
      <AppText size="small" weight="semiBold">
        {children}
      </AppText>
    </View>
  );
}

interface ChoicesProps<Key extends string> {
  label: string;
  /**
   * Pairs of a key and its visible name, in the order of display. The keys must differ, because
   * React uses them as well.
   */
  options: readonly (readonly [Key, string])[];
  /**
   * A plain text rather than a `Key`, so a value that matches no option is allowed and selects no
   * chip.
   */
  value: string;
  onChoose: (key: Key) => void;
}

/**
 * Draws a single choice as a group of chips. A press on the selected chip is reported like any
 * other: the choice of mode filters it out itself, and the other groups save the same value again.
 */
function Choices<Key extends string>({ label, options, value, onChoose }: ChoicesProps<Key>) {
  return (
    <Row>
      <AppText size="body" style={styles.grow}>
        {label}
      </AppText>
      <View role="radiogroup" aria-label={label} style={styles.chips}>
        {options.map(([key, name]) => (
          <Chip key={key} label={name} selected={key === value} onPress={() => onChoose(key)} />
        ))}
      </View>
    </Row>
  );
}

interface DateProps {
  label: string;
  /** The title of the dialog. The row shows it, too, while there is no date. */
  title: string;
  /**
   * Shown in the row just as it is stored, and passed to the calendar as the selected day.
   */
  value: string | null;
  /**
   * `from` and `to` are the first and the last day that the calendar is given as its limits. A
   * date already stored is shown even if it lies outside them.
   */
  from: Date;
  to: Date;
  accent: string;
  onChoose: (date: string) => void;
}

function DateRow({ label, title, value, from, to, accent, onChoose }: DateProps) {
  const t = useTexts();
  const [open, setOpen] = useState(false);
  const close = () => setOpen(false);
  // The dialog is mounted only while it is open, so the calendar starts afresh each time. Pressing
  // a day is the whole choice: it closes the dialog and reports the date, with no button to
  // confirm. Cancelling only closes it.
  return (
    <>
      <ListRow label={label} value={value ?? title} onPress={() => setOpen(true)} />
      {open && (
        <DialogCard visible title={title} onClose={close} actions={[{ label: t.cancel, onPress: close }]}>
          <MonthCalendar
            selected={value}
            minDate={getLocalDateString(from)}
            maxDate={getLocalDateString(to)}
            accent={accent}
            onSelect={(date) => {
              close();
              onChoose(date);
            }}
          />
        </DialogCard>
      )}
    </>
  );
}

interface ConditionsProps extends FormProps {
  title: string;
  info?: Info;
  /**
   * Typed after the entries of `CONDITIONS`, so that `t[name]` is checked against the known texts.
   */
  offered: readonly (typeof CONDITIONS)[number][];
}

/**
 * Offers conditions of which several may apply at once. A chosen condition that is not on offer is
 * not drawn, but `toggle` works on the whole stored list and keeps it. An entry made during
 * pregnancy thus survives changes made while breastfeeding.
 */
function Conditions({ title, info, offered, onUpdate }: ConditionsProps) {
  const t = useTexts();
  // Used only for drawing the check marks. A profile without a list shows none of them.
  const chosen = usePregnancy().pregnancy_complications ?? [];
  const toggle = (key: string) => {
    // The rendered list may be outdated: a second quick press must build on the first.
    const newest = getProfileField('pregnancy_complications') ?? [];
    // With 'a' and 'b' stored, pressing 'b' leaves 'a', and pressing 'c' gives 'a', 'b', 'c'. Both
    // branches build a new array, so the stored one is not changed in place.
    const next = newest.includes(key) ? newest.filter((other) => other !== key) : [...newest, key];
    // The update carries the complete list, not just the key that was pressed.
    void onUpdate({ pregnancy_complications: next });
  };
  return (
    <Row>
      <AppText size="body">{title}</AppText>
      {info && <Explanation about={title} info={info} />}
      <View role="group" aria-label={title} style={[styles.chips, styles.conditions]}>
        {offered.map(([key, name]) => {
          const selected = chosen.includes(key);
          return (
            <View key={key} style={styles.condition}>
              <Chip
                role="checkbox"
                look="outlined"
                color={Status.bad}
                icon={selected ? 'check-square-o' : 'square-o'}
                label={t[name]}
                selected={selected}
                onPress={() => toggle(key)}
              />
            </View>
          );
        })}
      </View>
    </Row>
  );
}

/**
 * `grow` gives a label the free width, which pushes what follows to the far edge. `conditions`
 * takes a full line, so its chips wrap to below the title.
 */
const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    gap: Space.s,
    minHeight: 52,
    paddingHorizontal: Space.l,
    paddingVertical: Space.s,
    borderTopWidth: StyleSheet.hairlineWidth,
  },
  grow: { flexGrow: 1, flexShrink: 1 },
  chips: { flexDirection: 'row', flexWrap: 'wrap', gap: Space.s },
  conditions: { width: '100%' },
  // Lets a long name wrap.
  condition: { maxWidth: '100%' },
  tag: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    borderRadius: 12,
    paddingHorizontal: 10,
    paddingVertical: 3,
  },
});
