/*
 * Two sample panels try out the app's dialogs and sheets and print what came back. The first
 * awaits the promise-based confirm, alert and prompt calls and turns each answer into a short
 * string. The second keeps real values (option, weight, switch, name) that the sheets receive as
 * props and change through callbacks. In both, one `open` state says which layer is visible, and
 * Result displays the outcome under a testID.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { AppText } from '@/components/ui/AppText';
import { Button } from '@/components/ui/Button';
import { InfoModal } from '@/components/ui/InfoModal';
import { NumericPickerModal } from '@/components/ui/NumericPickerModal';
import { OptionSheet } from '@/components/ui/OptionSheet';
import { SwipeableModal } from '@/components/ui/SwipeableModal';
import { TextInputSheet } from '@/components/ui/TextInputSheet';
import { fmt } from '@/constants/i18n';
import { Space } from '@/constants/theme';
import { useTexts } from '@/hooks/useTexts';
import { useColors } from '@/hooks/useTheme';
import { alert, confirm, prompt } from '@/lib/platform/dialog';

/**
 * Each entry needs both languages. The {number} placeholder in `nutrient` is filled by fmt while
 * rendering, from 1 to 49, so it has to keep this name in both texts.
 */
const texts = {
  deleteLunch: { zh: '删除这顿午餐？', en: 'Delete this lunch?' },
  totalsGoDown: { zh: '今天的合计会随之减少。', en: 'Today’s totals go down with it.' },
  remove: { zh: '删除', en: 'Delete' },
  whichMeal: { zh: '这是哪一餐？', en: 'Which meal is this?' },
  breakfast: { zh: '早餐', en: 'Breakfast' },
  lunch: { zh: '午餐', en: 'Lunch' },
  dinner: { zh: '晚餐', en: 'Dinner' },
  snack: { zh: '加餐', en: 'Snack' },
  nameDish: { zh: '给这道菜起名', en: 'Name this dish' },
  dishName: { zh: '名称', en: 'Name' },
  netCarbs: { zh: '什么是净碳水？', en: 'What are net carbs?' },
  guidance: { zh: '仅供参考，不能代替医嘱。', en: 'For guidance only, not medical advice.' },
  insulin: { zh: '使用胰岛素时请先咨询医生。', en: 'If you take insulin, ask your doctor first.' },
  theme: { zh: '主题', en: 'Theme' },
  asDevice: { zh: '跟随系统', en: 'Same as the device' },
  light: { zh: '浅色', en: 'Light' },
  dark: { zh: '深色', en: 'Dark' },
  keepOn: { zh: '保持常亮', en: 'Keep the screen on' },
  weight: { zh: '体重', en: 'Weight' },
  nickname: { zh: '昵称', en: 'Nickname' },
  nicknameRule: { zh: '最多 8 个汉字或 16 个字母', en: 'Up to 16 letters or 8 Chinese characters' },
  save: { zh: '保存', en: 'Save' },
  allNutrients: { zh: '全部营养素', en: 'All nutrients' },
  netCarbsBody: {
    zh: '净碳水是总碳水减去膳食纤维。纤维不会被消化吸收，因此对血糖几乎没有影响。',
    en: 'Net carbs are total carbs minus fiber. Fiber isn’t digested, so it hardly affects your blood sugar.',
  },
  nutrient: { zh: '营养素 {number}', en: 'Nutrient {number}' },
};

/** Shows the result of the last dialog or sheet. */
function Result({ text }: { text: string }) {
  return (
    <AppText testID="result" tone="muted">
      {text || '—'}
    </AppText>
  );
}

export function DialogSamples() {
  // Labels such as t.cancel, t.confirm and t.gotIt are not in `texts` above, so useTexts has to
  // supply them along with the local ones.
  const t = useTexts(texts);
  // One InfoModal serves both lengths, and null hides it. 'long' joins twelve copies of the
  // paragraph with blank lines and passes its own onConfirm; 'short' shows one copy and leaves
  // onConfirm undefined.
  const [open, setOpen] = useState<'short' | 'long' | null>(null);
  const [result, setResult] = useState('');

  return (
    <View style={styles.samples}>
      <Button kind="outline" label="InfoModal" onPress={() => setOpen('short')} />
      <Button kind="outline" label="InfoModal, long" onPress={() => setOpen('long')} />
      <Button
        kind="outline"
        label="Confirm"
        onPress={async () => {
          // The handler waits here for the answer, so the result line keeps its former text while
          // the question is open.
          const yes = await confirm(t.deleteLunch, t.totalsGoDown, {
            yes: t.remove,
            no: t.cancel,
            destructive: true,
          });
          setResult(yes ? 'yes' : 'no');
        }}
      />
      <Button
        kind="outline"
        label="Choice of many"
        onPress={async () => {
          const meals = [t.breakfast, t.lunch, t.dinner, t.snack];
          // The answer is the position of the pressed button, so the meals must come first and in
          // the same order as in `meals`. Cancel is appended last, at index 4.
          const index = await alert(t.whichMeal, undefined, [
            ...meals.map((text) => ({ text })),
            { text: t.cancel, style: 'cancel' },
          ]);
          // Three outcomes are told apart: null is a dialog closed without a button, 0 to 3 name a
          // meal (1 gives lunch), and 4 lies past the end of `meals`, so the lookup is undefined
          // and falls through to 'cancelled'.
          setResult(index === null ? 'dismissed' : (meals[index] ?? 'cancelled'));
        }}
      />
      <Button
        kind="outline"
        label="Text entry"
        onPress={async () => {
          const text = await prompt(t.nameDish, {
            ok: t.confirm,
            cancel: t.cancel,
            placeholder: t.dishName,
          });
          // With ?? only a missing text counts as cancelled. An empty string would be kept, and
          // Result would then show its dash.
          setResult(text ?? 'cancelled');
        }}
      />
      <Result text={result} />
      <InfoModal
        visible={open !== null}
        onClose={() => setOpen(null)}
        title={t.netCarbs}
        body={open === 'long' ? Array(12).fill(t.netCarbsBody).join('\n\n') : t.netCarbsBody}
        sub={t.guidance}
        warn={t.insulin}
        ctaLabel={t.gotIt}
        onConfirm={open === 'long' ? () => setOpen(null) : undefined}
      />
    </View>
  );
}

/**
 * Covers 30.0 to 200.0 in steps of 0.1: index 0 gives 30, index 325 gives 62.5 and index 1700
 * gives 200. Built once at module level, so the picker gets the same array on every render.
 */
const WEIGHTS = Array.from({ length: 1701 }, (_, index) => {
  // Counting in whole tenths and dividing once gives the same number as the literal, such as 62.3.
  // Adding 0.1 again and again would gather rounding errors, and selectedValue might then equal no
  // item.
  const value = (300 + index) / 10;
  return { value, label: value.toFixed(1) };
});

/**
 * A single value means that at most one sheet is visible at a time. All four stay mounted and are
 * switched by their `visible` prop.
 */
type Sheet = 'options' | 'number' | 'text' | 'list' | null;

/**
 * The long list scrolls in the ScrollView that SwipeableModal hands to its child function, not in
 * one imported from react-native.
 */
export function SheetSamples() {
  const t = useTexts(texts);
  // The line colour depends on the theme, so it is added while rendering and cannot sit in the
  // static styles below.
  const { border } = useColors();
  const [open, setOpen] = useState<Sheet>(null);
  // Has to equal the key of one of the options, as it is passed to the sheet as selectedKey.
  const [option, setOption] = useState('light');
  const [keepOn, setKeepOn] = useState(true);
  // Also records which side button was pressed: 1 and 2 for the info buttons of the first two
  // options, 3 for the trailing icon of the third, 4 for the info button of the footer. These lie
  // below the picker's lowest weight, 30, so they cannot be mistaken for a picked one.
  const [weight, setWeight] = useState(62.5);
  const [name, setName] = useState('Ada');
  const close = () => setOpen(null);

  return (
    <View style={styles.samples}>
      <Button kind="outline" label="OptionSheet" onPress={() => setOpen('options')} />
      <Button kind="outline" label="NumericPickerModal" onPress={() => setOpen('number')} />
      <Button kind="outline" label="TextInputSheet" onPress={() => setOpen('text')} />
      <Button kind="outline" label="SwipeableModal" onPress={() => setOpen('list')} />
      <Result text={`${option}, ${weight} kg, ${keepOn ? 'on' : 'off'}, ${name}`} />

      <OptionSheet
        visible={open === 'options'}
        onClose={close}
        title={t.theme}
        selectedKey={option}
        onSelect={(key) => {
          // Picking an option stores it and closes the sheet. The info, trailing and footer
          // callbacks do not call close.
          setOption(key);
          close();
        }}
        options={[
          { key: 'system', label: t.asDevice, onInfo: () => setWeight(1) },
          { key: 'light', label: t.light, onInfo: () => setWeight(2) },
          { key: 'dark', label: t.dark, trailingIcon: 'play', onTrailing: () => setWeight(3) },
        ]}
        footerToggle={{
          label: t.keepOn,
          value: keepOn,
          // Changes only this state and the on/off word in the result line; nothing here touches
          // the screen itself.
          onToggle: () => setKeepOn(!keepOn),
          onInfo: () => setWeight(4),
        }}
      />
      <NumericPickerModal
        visible={open === 'number'}
        onClose={close}
        title={t.weight}
        unit="kg"
        items={WEIGHTS}
        selectedValue={weight}
        onConfirm={(value) => {
          // Stores the weight and closes the picker in one go, whereas the text sheet's onConfirm
          // below only stores the name.
          setWeight(value);
          close();
        }}
      />
      <TextInputSheet
        visible={open === 'text'}
        onClose={close}
        title={t.nickname}
        message={t.nicknameRule}
        initialValue={name}
        placeholder={t.nickname}
        confirmLabel={t.save}
        maxUnits={16}
        onConfirm={setName}
      />
      <SwipeableModal visible={open === 'list'} onClose={close} title={t.allNutrients}>
        {({ ScrollView }) => (
          <ScrollView tabIndex={0} contentContainerStyle={styles.list}>
            {Array.from({ length: 49 }, (_, index) => (
              <AppText key={index} size="body" style={[styles.item, { borderColor: border }]}>
                {fmt(t.nutrient, { number: index + 1 })}
              </AppText>
            ))}
          </ScrollView>
        )}
      </SwipeableModal>
    </View>
  );
}

const styles = StyleSheet.create({
  samples: { gap: Space.m },
  list: { padding: 20 },
  item: { paddingVertical: 14, borderBottomWidth: StyleSheet.hairlineWidth },
});
