import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { AppText } from '@/components/ui/AppText';
import { Button } from '@/components/ui/Button';
import { InfoModal } from '@/components/ui/InfoModal';
import { NumericPickerModal } from '@/components/ui/NumericPickerModal';
import { OptionSheet } from '@/components/ui/OptionSheet';
import { SwipeableModal } from '@/components/ui/SwipeableModal';
import { TextInputSheet } from '@/components/ui/TextInputSheet';
import { useLocale } from '@/hooks/useLocale';
import { useTexts } from '@/hooks/useTexts';
import { useColors } from '@/hooks/useTheme';
import { alert, confirm, prompt } from '@/lib/platform/dialog';

/** What the last dialog or sheet gave back, for all to see. */
function Result({ text }: { text: string }) {
  const colors = useColors();
  return (
    <AppText testID="result" style={{ color: colors.placeholder }}>
      {text || '—'}
    </AppText>
  );
}

export function DialogSamples() {
  const t = useTexts();
  const zh = useLocale() === 'zh';
  const [open, setOpen] = useState<'short' | 'long' | null>(null);
  const [result, setResult] = useState('');
  const body = zh
    ? '净碳水是总碳水减去膳食纤维。纤维不会被消化吸收，因此对血糖几乎没有影响。'
    : 'Net carbs are total carbs less fibre. Fibre is not digested, so it hardly moves your blood sugar.';

  return (
    <View style={styles.samples}>
      <Button kind="outline" label="InfoModal" onPress={() => setOpen('short')} />
      <Button kind="outline" label="InfoModal, long" onPress={() => setOpen('long')} />
      <Button
        kind="outline"
        label="Confirm"
        onPress={async () => {
          const yes = await confirm(
            zh ? '删除这顿午餐？' : 'Delete this lunch?',
            zh ? '今天的合计会随之减少。' : 'Today’s totals go down with it.',
            { yes: zh ? '删除' : 'Delete', no: t.cancel, destructive: true },
          );
          setResult(yes ? 'yes' : 'no');
        }}
      />
      <Button
        kind="outline"
        label="Choice of many"
        onPress={async () => {
          const meals = zh ? ['早餐', '午餐', '晚餐', '加餐'] : ['Breakfast', 'Lunch', 'Dinner', 'Snack'];
          const index = await alert(zh ? '这是哪一餐？' : 'Which meal is this?', undefined, [
            ...meals.map((text) => ({ text })),
            { text: t.cancel, style: 'cancel' },
          ]);
          setResult(index === null ? 'dismissed' : (meals[index] ?? 'cancelled'));
        }}
      />
      <Button
        kind="outline"
        label="Text entry"
        onPress={async () => {
          const text = await prompt(zh ? '给这道菜起名' : 'Name this dish', {
            ok: t.confirm,
            cancel: t.cancel,
            placeholder: zh ? '名称' : 'Name',
          });
          setResult(text ?? 'cancelled');
        }}
      />
      <Result text={result} />
      <InfoModal
        visible={open !== null}
        onClose={() => setOpen(null)}
        title={zh ? '什么是净碳水？' : 'What are net carbs?'}
        body={open === 'long' ? Array(12).fill(body).join('\n\n') : body}
        sub={zh ? '仅供参考，不能代替医嘱。' : 'For guidance only, not medical advice.'}
        warn={zh ? '使用胰岛素时请先咨询医生。' : 'If you take insulin, ask your doctor first.'}
        ctaLabel={t.gotIt}
        onConfirm={open === 'long' ? () => setOpen(null) : undefined}
      />
    </View>
  );
}

const WEIGHTS = Array.from({ length: 1701 }, (_, index) => {
  const value = (300 + index) / 10;
  return { value, label: value.toFixed(1) };
});

type Sheet = 'options' | 'number' | 'text' | 'list' | null;

export function SheetSamples() {
  const colors = useColors();
  const zh = useLocale() === 'zh';
  const [open, setOpen] = useState<Sheet>(null);
  const [option, setOption] = useState('light');
  const [keepOn, setKeepOn] = useState(true);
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
        title={zh ? '主题' : 'Theme'}
        selectedKey={option}
        onSelect={(key) => {
          setOption(key);
          close();
        }}
        options={[
          { key: 'system', label: zh ? '跟随系统' : 'Same as the device', onInfo: () => setWeight(1) },
          { key: 'light', label: zh ? '浅色' : 'Light', onInfo: () => setWeight(2) },
          { key: 'dark', label: zh ? '深色' : 'Dark', trailingIcon: 'play', onTrailing: () => setWeight(3) },
        ]}
        footerToggle={{
          label: zh ? '保持常亮' : 'Keep the screen on',
          value: keepOn,
          onToggle: () => setKeepOn(!keepOn),
          onInfo: () => setWeight(4),
        }}
      />
      <NumericPickerModal
        visible={open === 'number'}
        onClose={close}
        title={zh ? '体重' : 'Weight'}
        unit="kg"
        items={WEIGHTS}
        selectedValue={weight}
        onConfirm={(value) => {
          setWeight(value);
          close();
        }}
      />
      <TextInputSheet
        visible={open === 'text'}
        onClose={close}
        title={zh ? '昵称' : 'Nickname'}
        message={zh ? '最多 8 个汉字或 16 个字母' : 'Up to 16 letters or 8 Chinese characters'}
        initialValue={name}
        placeholder={zh ? '昵称' : 'Nickname'}
        confirmLabel={zh ? '保存' : 'Save'}
        maxUnits={16}
        onConfirm={setName}
      />
      <SwipeableModal visible={open === 'list'} onClose={close} title={zh ? '全部营养素' : 'All nutrients'}>
        {({ ScrollView }) => (
          <ScrollView contentContainerStyle={styles.list}>
            {Array.from({ length: 49 }, (_, index) => (
              <AppText key={index} style={[styles.item, { color: colors.text, borderColor: colors.border }]}>
                {zh ? `营养素 ${index + 1}` : `Nutrient ${index + 1}`}
              </AppText>
            ))}
          </ScrollView>
        )}
      </SwipeableModal>
    </View>
  );
}

const styles = StyleSheet.create({
  samples: { gap: 10 },
  list: { padding: 20 },
  item: { fontSize: 16, paddingVertical: 14, borderBottomWidth: StyleSheet.hairlineWidth },
});
