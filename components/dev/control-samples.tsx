/*
 * Puts the input controls on show: text fields, switches, segments, chips, sliders, a ruler and
 * wheels. Each sample owns the state of its controls and passes the value down and the change
 * handler in, so a control shows what the sample has stored. The ruler is the exception, as it
 * takes its value only when it mounts. Some samples also print what they received, under test IDs,
 * so that the reported values can be checked from outside.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { AmountSlider } from '@/components/ui/AmountSlider';
import { AppText } from '@/components/ui/AppText';
import { BirthdayPicker } from '@/components/ui/BirthdayPicker';
import { Button } from '@/components/ui/Button';
import { Card } from '@/components/ui/Card';
import { Chip } from '@/components/ui/Chip';
import { ChoiceStrip } from '@/components/ui/ChoiceStrip';
import { ProgressBar } from '@/components/ui/ProgressBar';
import { RulerSlider } from '@/components/ui/RulerSlider';
import { SearchField } from '@/components/ui/SearchField';
import { Segments } from '@/components/ui/Segments';
import { Switch } from '@/components/ui/Switch';
import { TextField } from '@/components/ui/TextField';
import { TextLink } from '@/components/ui/TextLink';
import { TimeWheels } from '@/components/ui/TimeWheels';
import { useRulerKey } from '@/components/ui/useRulerKey';
import { Space, Status } from '@/constants/theme';
import { useTexts } from '@/hooks/useTexts';
import { useColorScheme } from '@/hooks/useTheme';

/**
 * Some entries are looked up by a key that is also the stored selection, such as week, tea or
 * noNuts. Renaming one of them means renaming it in the key lists of ChoiceSamples too.
 */
const texts = {
  dish: { zh: '菜名', en: 'Dish' },
  dishHint: { zh: '按你平时的叫法写', en: 'The way you always call it' },
  tooShort: { zh: '至少两个字', en: 'At least two letters' },
  example: { zh: '番茄炒蛋', en: 'Tomato omelette' },
  password: { zh: '密码', en: 'Password' },
  note: { zh: '今天感觉怎么样？', en: 'How do you feel today?' },
  fill: { zh: '填入示例', en: 'Take the example' },
  empty: { zh: '清空', en: 'Start over' },
  locked: { zh: '不可用', en: 'Disabled' },
  search: { zh: '搜索饮品…', en: 'Search drinks…' },
  reminder: { zh: '喝水提醒', en: 'Water reminder' },
  range: { zh: '时间范围', en: 'Time range' },
  week: { zh: '周', en: 'Week' },
  month: { zh: '月', en: 'Month' },
  year: { zh: '年', en: 'Year' },
  all: { zh: '全部', en: 'All of it' },
  unit: { zh: '体重单位', en: 'Weight unit' },
  drink: { zh: '饮品', en: 'Drink' },
  tea: { zh: '绿茶', en: 'Green tea' },
  latte: { zh: '拿铁', en: 'Latte' },
  juice: { zh: '橙汁', en: 'Orange juice' },
  start: { zh: '开始时间', en: 'Start' },
  noNuts: { zh: '不吃坚果', en: 'No nuts' },
  noMilk: { zh: '不喝牛奶', en: 'No milk' },
  none: { zh: '都可以', en: 'Anything goes' },
  water: { zh: '饮水量', en: 'Water' },
  targetWeight: { zh: '目标体重', en: 'Target weight' },
  waterToday: { zh: '今日饮水', en: 'Today’s water' },
};

/**
 * The first field and the links below it share dish, so a link changes what the field shows and
 * whether it complains. The password and note fields have no value passed in and keep their own
 * text.
 */
export function FieldSamples() {
  const t = useTexts(texts);
  // The error depends on a length of exactly 1: "T" shows it, "To" clears it, and so does an empty
  // field, which counts as not filled in yet.
  const [dish, setDish] = useState('');
  const [search, setSearch] = useState('');
  return (
    <>
      <TextField
        label={t.dish}
        hint={t.dishHint}
        error={dish.length === 1 ? t.tooShort : null}
        icon="cutlery"
        placeholder={t.example}
        value={dish}
        onChangeText={setDish}
      />
      <TextField secureTextEntry placeholder={t.password} />
      <TextField multiline placeholder={t.note} />
      <SearchField placeholder={t.search} value={search} onChangeText={setSearch} />
      <View style={styles.row}>
        <TextLink label={t.fill} icon="magic" onPress={() => setDish(t.example)} />
        <TextLink label={t.empty} tone="muted" onPress={() => setDish('')} />
        <TextLink disabled label={t.locked} onPress={() => setDish('')} />
      </View>
    </>
  );
}

/**
 * Each entry is the key, the label and the stored value of a chip. The initial start in
 * ChoiceSamples has to be one of them, or no chip would be selected.
 */
const HOURS = ['08:00', '09:00', '10:00', '11:00', '12:00', '13:00', '14:00', '15:00', '16:00'];

/**
 * Segments, drinks and hours each store a single key, so a new choice replaces the old one. The
 * diet chips are checkboxes and store a list instead.
 */
export function ChoiceSamples() {
  const t = useTexts(texts);
  // Both switches read this one value, the disabled one inverted. Toggling the first therefore
  // moves the second, which shows a disabled switch in both positions.
  const [on, setOn] = useState(true);
  const [range, setRange] = useState('week');
  const [unit, setUnit] = useState('kg');
  const [drink, setDrink] = useState('tea');
  const [start, setStart] = useState('14:00');
  // Used as a set of keys. Pressing noNuts first leaves noMilk; pressing it again gives noMilk,
  // noNuts. The changed order has no effect, because the chips only ask whether their key is
  // included. The last chip empties the list and has no selected state of its own.
  const [diet, setDiet] = useState(['noNuts', 'noMilk']);
  return (
    <>
      <View style={styles.row}>
        <AppText style={styles.grow}>{t.reminder}</AppText>
        <Switch label={t.reminder} value={on} onToggle={() => setOn(!on)} />
        <Switch disabled label={t.locked} value={!on} onToggle={() => setOn(!on)} />
      </View>
      <Segments
        look="tinted"
        label={t.range}
        items={(['week', 'month', 'year', 'all'] as const).map((key) => ({ key, label: t[key] }))}
        selected={range}
        onSelect={setRange}
      />
      <Segments
        label={t.unit}
        items={[
          { key: 'kg', label: 'kg', icon: 'balance-scale' },
          { key: 'lb', label: 'lb' },
        ]}
        selected={unit}
        onSelect={setUnit}
      />
      <View role="radiogroup" aria-label={t.drink} style={styles.row}>
        {(['tea', 'latte', 'juice'] as const).map((key) => (
          <Chip
            key={key}
            label={t[key]}
            detail={key === 'juice' ? '250 ml' : '8 oz'}
            selected={drink === key}
            onPress={() => setDrink(key)}
          />
        ))}
      </View>
      <ChoiceStrip keys={HOURS} selected={start} label={t.start} margin={20}>
        {(hour) => <Chip label={hour} selected={hour === start} onPress={() => setStart(hour)} />}
      </ChoiceStrip>
      <View style={styles.row}>
        {(['noNuts', 'noMilk'] as const).map((key) => (
          <Chip
            key={key}
            role="checkbox"
            look="outlined"
            icon="leaf"
            color={Status.good}
            label={t[key]}
            selected={diet.includes(key)}
            onPress={() =>
              setDiet(diet.includes(key) ? diet.filter((other) => other !== key) : [...diet, key])
            }
          />
        ))}
        <Chip label={t.none} onPress={() => setDiet([])} />
      </View>
    </>
  );
}

/**
 * The amount feeds the figure, the slider and the progress bar, so all three move together. The
 * caption lists the last 60 values that the slider reported, oldest first, which makes repeated or
 * skipped values visible.
 */
export function SliderSample() {
  const t = useTexts(texts);
  // Has to lie within the slider's range of 50 to 355, which holds 61 steps of 5. The progress bar
  // divides by the same maximum: 250 gives about 0.70, and the minimum of 50 still fills about
  // 0.14.
  const [amount, setAmount] = useState(250);
  const [heard, setHeard] = useState<number[]>([]);
  return (
    <>
      <AppText size="figure" testID="amount">{`${amount} ml`}</AppText>
      <AmountSlider
        value={amount}
        min={50}
        max={355}
        step={5}
        onChange={(next) => {
          setAmount(next);
          // Appends through the updater form, so several reports before the next render are all
          // kept. Spreading heard itself would keep just the last of them.
          setHeard((before) => [...before, next]);
        }}
        label={t.water}
        valueText={`${amount} ml`}
        ends={['50 ml', '355 ml']}
      />
      <AppText testID="heard" size="caption" tone="muted" numberOfLines={1}>
        {heard.slice(-60).join(' ')}
      </AppText>
      <ProgressBar label={t.waterToday} progress={amount / 355} height={8} />
    </>
  );
}

/**
 * RulerSlider reads weight as an initial value, so a later change from outside needs a new key to
 * reach it. The weight can change in two ways: through the ruler, which is reported to the hook,
 * and through the 60 kg button, which is not.
 */
export function RulerSample() {
  const t = useTexts(texts);
  const dark = useColorScheme() === 'dark';
  const [weight, setWeight] = useState(66);
  const ruler = useRulerKey(weight);
  return (
    <>
      <View style={styles.row}>
        <AppText size="figure">{`${weight} kg`}</AppText>
        <Button kind="outline" label="60 kg" onPress={() => setWeight(60)} />
      </View>
      <RulerSlider
        key={ruler.key}
        initialValue={weight}
        min={30}
        max={70}
        highlightFrom={70}
        dark={dark}
        unitLabel="kg"
        label={t.targetWeight}
        onChange={(next) => {
          // Reported before the state changes, so the hook already knows the value came from the
          // ruler when the next render passes it the new weight.
          ruler.reported(next);
          setWeight(next);
        }}
      />
    </>
  );
}

/**
 * The line beside the button sums up the state. It starts as "— (0), 11:30", with the dash
 * standing for a birthday not yet chosen.
 */
export function WheelSamples() {
  const [open, setOpen] = useState(false);
  const [birthday, setBirthday] = useState('');
  // Counts confirmations, so confirming the same birthday twice still shows. Closing the picker
  // without confirming leaves the count alone.
  const [confirmed, setConfirmed] = useState(0);
  // Starts at hour 11 although lastHour is 10, so the wheels have to cope with a value past their
  // last hour.
  const [time, setTime] = useState('11:30');
  return (
    <>
      <View style={styles.row}>
        <Button kind="outline" label="BirthdayPicker" onPress={() => setOpen(true)} />
        <AppText testID="chosen" tone="muted">{`${birthday || '—'} (${confirmed}), ${time}`}</AppText>
      </View>
      <Card>
        <TimeWheels value={time} onChange={setTime} lastHour={10} />
      </Card>
      <BirthdayPicker
        visible={open}
        value={birthday}
        onConfirm={(value) => {
          // The picker's visibility is owned here, so confirming must also close it. The value is
          // stored in the same update, and the line shows it as the picker goes.
          setBirthday(value);
          setConfirmed((times) => times + 1);
          setOpen(false);
        }}
        onClose={() => setOpen(false)}
      />
    </>
  );
}

/**
 * The grow style lets the reminder text take the free width, which pushes the two switches to the
 * end of their row.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: Space.s },
  grow: { flex: 1 },
});
