/*
 * Shows birthday, height and weight as editable rows, and below them the BMI and the basal
 * metabolic rate calculated from the profile. Edits are saved through `useSaves`, and the
 * calculated rows read the same profile fields. Height and weight are handled in cm and kg
 * throughout, and the user's unit matters only for display and for the wheels.
 */
import { useState } from 'react';

import { OnceOpened } from '@/components/profile/OnceOpened';
import { useSaves } from '@/components/profile/SaveNotices';
import { texts } from '@/components/profile/texts';
import { useUnit } from '@/components/profile/UnitRow';
import { useProfileField } from '@/components/profile/useProfileField';
import { WheelRow } from '@/components/profile/WheelRow';
import { Card } from '@/components/ui/Card';
import type { Info } from '@/components/ui/Explanation';
import { IconButton } from '@/components/ui/IconButton';
import { lazyView } from '@/components/ui/lazyView';
import { ListRow } from '@/components/ui/ListRow';
import { SectionTitle } from '@/components/ui/SectionTitle';
import { fmt } from '@/constants/i18n';
import { useAuthContext } from '@/hooks/useAuth';
import { useTexts } from '@/hooks/useTexts';
import { useToday } from '@/hooks/useToday';
import { parseLocalDate } from '@/lib/dates/local-date';
import { calculateAge, calculateBMI, calculateBMR } from '@/lib/nutrition/energy';
import { heightWheel, weightWheel } from '@/lib/profile/body-wheels';
import { heightUnit, weightUnit } from '@/lib/profile/units';
import { recordTodayWeight } from '@/lib/records/activity';
import { formatHeight, formatWeight } from '@/lib/settings/units';

/**
 * The picker's module is imported on demand.
 */
const BirthdayPicker = lazyView(async () => (await import('@/components/ui/BirthdayPicker')).BirthdayPicker);

export function BodyCard() {
  const t = useTexts();
  return (
    <>
      <SectionTitle>{t.bodyData}</SectionTitle>
      <Card flush>
        <BirthdayRow />
        <HeightRow />
        <WeightRow />
        <MetricRows />
      </Card>
    </>
  );
}

/** The user's age in whole years. Null without a birthday, or when the result is impossible. */
function useAge(): number | null {
  const birthday = useProfileField('birthday');
  const today = parseLocalDate(useToday());
  // A missing birthday becomes 0, which fails the range check below and so ends as null. An age
  // under one year gives null in the same way.
  const age = birthday && today ? calculateAge(birthday, today) : 0;
  return age >= 1 && age < 150 ? age : null;
}

function BirthdayRow() {
  const t = useTexts();
  const { save } = useSaves();
  const birthday = useProfileField('birthday') ?? '';
  const age = useAge();
  const [open, setOpen] = useState(false);

  // Two dates stand for half a year: "1990-04-01" is cut to "-04-01" and shown as the first half
  // of 1990. Any other date finds no entry here and is shown as it is stored.
  const half = { '-04-01': t.birthdayFirstHalf, '-10-01': t.birthdaySecondHalf }[birthday.slice(4)];
  const date = half ? fmt(half, { y: birthday.slice(0, 4) }) : birthday;
  const close = () => setOpen(false);
  // Without an age the row shows the date alone, because `filter(Boolean)` drops the null before
  // the parts are joined.
  return (
    <>
      <ListRow
        label={t.birthday}
        value={
          date ? [date, age && fmt(t.ageYears, { n: age })].filter(Boolean).join(' · ') : t.selectBirthday
        }
        onPress={() => setOpen(true)}
      />
      <OnceOpened open={open}>
        <BirthdayPicker
          visible={open}
          value={birthday}
          onClose={close}
          onConfirm={(chosen) => {
            close();
            // `birthday` is an empty string when none is stored, so confirming an empty choice
            // then saves nothing. Clearing a stored date saves null.
            if (chosen !== birthday) void save({ birthday: chosen || null });
          }}
        />
      </OnceOpened>
    </>
  );
}

function HeightRow() {
  const t = useTexts();
  const { save } = useSaves();
  const unit = useUnit(heightUnit);
  const height = useProfileField('height');
  const text = height === null ? null : formatHeight(height, unit);
  // The text for cm comes without its unit, so " cm" is added here. For the other unit the text of
  // `formatHeight` is used unchanged.
  return (
    <WheelRow
      label={t.height}
      title={t.selectHeight}
      value={text && (unit === 'cm' ? `${text} cm` : text)}
      unit={unit}
      wheel={() => heightWheel(unit, height)}
      onChoose={(cm) => {
        // The chosen value is in cm whatever unit the wheel shows, so it can be compared with the
        // stored height directly.
        if (cm !== height) void save({ height: cm });
      }}
    />
  );
}

function WeightRow() {
  const t = useTexts(texts);
  const { save } = useSaves();
  const userId = useAuthContext().user?.id;
  const unit = useUnit(weightUnit);
  const weight = useProfileField('weight');
  // The state belongs to this row alone. The BMI has its own, and both are masked again after a
  // new mount.
  const [masked, setMasked] = useState(true);
  return (
    <WheelRow
      label={t.weight}
      title={t.selectWeight}
      value={weight === null ? null : masked ? MASK : `${formatWeight(weight, unit)} ${unit}`}
      spokenValue={weight !== null && masked ? t.hidden : undefined}
      eye={weight !== null && <Eye what={t.weight} masked={masked} onPress={() => setMasked(!masked)} />}
      unit={unit}
      wheel={() => weightWheel(unit, weight)}
      onChoose={(kg) => {
        // Choosing the stored weight again ends here, so it adds no record for today either.
        if (kg === weight) return;
        // The profile and today's record are written separately, and neither write waits for the
        // other.
        void save({ weight: kg });
        void recordTodayWeight(userId, kg);
      }}
    />
  );
}

function MetricRows() {
  const t = useTexts(texts);
  const height = useProfileField('height') ?? 0;
  const weight = useProfileField('weight') ?? 0;
  const gender = useProfileField('gender');
  const fat = useProfileField('body_fat_percentage');
  const age = useAge();
  const [masked, setMasked] = useState(true);
  // Without both measurements there is nothing to calculate, and the rows are left out. The check
  // also keeps a height of 0 away from the BMI formula.
  if (!(height > 0 && weight > 0)) return null;

  const bmi = calculateBMI(weight, height);
  // The explanation contains the BMI itself, so the row passes it on only while the value is not
  // masked.
  const aboutBmi: Info = { title: t.aboutBmi, body: fmt(t.aboutBmiBody, { bmi }) };
  // The rate needs a gender and a valid age, and its row is missing without them. The body fat is
  // passed on as stored and is no condition.
  const bmr = gender && age ? calculateBMR(gender, weight, height, age, fat) : null;
  return (
    <>
      <ListRow
        label={`BMI${t.autoCalculated}`}
        info={masked ? undefined : aboutBmi}
        value={masked ? MASK : String(bmi)}
        spokenValue={masked ? t.hidden : undefined}
        control={<Eye what="BMI" masked={masked} onPress={() => setMasked(!masked)} />}
      />
      {bmr && (
        <ListRow
          label={`${t.basalMetabolism}${t.autoCalculated}`}
          info={{ title: t.aboutBmr, body: fmt(t.aboutBmrBody, { bmr }) }}
          value={fmt(t.kcalPerDay, { n: bmr })}
        />
      )}
    </>
  );
}

/**
 * The length is fixed, so the mask does not tell how many digits it covers.
 */
const MASK = '••••';

/** Shows or hides a value. The weight and the BMI are hidden at first, because others may see the screen. */
function Eye({ what, masked, onPress }: { what: string; masked: boolean; onPress: () => void }) {
  // The label names what a press will do, not the present state: a masked weight gets the "show"
  // text with the weight's name filled in.
  const t = useTexts(texts);
  return (
    <IconButton
      icon={masked ? 'eye' : 'eye-slash'}
      label={fmt(masked ? t.show : t.hide, { what })}
      onPress={onPress}
    />
  );
}
