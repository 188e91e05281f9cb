/*
 * Shows the building blocks of a page: cards, list rows, badges, load states, dialogs and a whole
 * screen. The cards appear in two places, on their own and as the content of the sample page,
 * which opens in an overlay. Each place has its own state, so what is pressed or unfolded in one
 * doesn't show in the other. Nothing here is loaded or saved; the buttons change local state, open
 * dialogs or show a status pill.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { AppText } from '@/components/ui/AppText';
import { Button } from '@/components/ui/Button';
import { Card, CardHeader, CollapsibleCard } from '@/components/ui/Card';
import { CountBadge } from '@/components/ui/CountBadge';
import { Icon } from '@/components/ui/Icon';
import { HeaderButton, IconButton } from '@/components/ui/IconButton';
import { ListRow } from '@/components/ui/ListRow';
import { LoadState } from '@/components/ui/LoadState';
import { Overlay } from '@/components/ui/Overlay';
import { Screen } from '@/components/ui/Screen';
import { SectionTitle } from '@/components/ui/SectionTitle';
import { StatusPill, useStatusPill } from '@/components/ui/StatusPill';
import { Radius, Space, Status } from '@/constants/theme';
import { useTexts } from '@/hooks/useTexts';
import { useColors } from '@/hooks/useTheme';
import { alert, prompt } from '@/lib/platform/dialog';
import { wait } from '@/lib/utils/wait';

const texts = {
  page: { zh: '一个页面', en: 'A page' },
  pageTitle: { zh: '管理今日饮食', en: 'Today’s Diet Management' },
  favourites: { zh: '我的最爱', en: 'My favorites' },
  settings: { zh: '设置', en: 'Settings' },
  basics: { zh: '基本信息', en: 'Basic info' },
  nickname: { zh: '昵称', en: 'Nickname' },
  enterNickname: { zh: '输入昵称', en: 'Enter nickname' },
  email: { zh: '邮箱', en: 'Email' },
  weight: { zh: '体重', en: 'Weight' },
  showWeight: { zh: '显示体重', en: 'Show the weight' },
  silence: { zh: '静音多久后结束一轮对话', en: 'How long a silence ends your turn' },
  seconds: { zh: '1.5 秒', en: '1.5 seconds' },
  bmr: { zh: '基础代谢', en: 'Basal metabolic rate' },
  computed: { zh: '自动计算', en: 'Auto-calculated' },
  bmrValue: { zh: '1480 kcal/天', en: '1480 kcal/day' },
  phone: { zh: '手机号', en: 'Phone' },
  bind: { zh: '绑定', en: 'Bind' },
  deleteAccount: { zh: '删除账号', en: 'Delete account' },
  quickLog: { zh: '快速记录', en: 'Quick Log' },
  quickLogBody: { zh: '按当前时间推荐餐型。', en: 'Suggests the meal that fits the time of day.' },
  explanation: { zh: '这里说明它是什么，以及如何计算。', en: 'What it is, and how it is worked out.' },
  diet: { zh: '今日饮食日志', en: 'Today’s food log' },
  state: { zh: '下一种状态', en: 'Next state' },
  noMeals: { zh: '今天还没有记录饮食', en: 'No meals recorded today' },
  noMealsHint: { zh: '拍照或描述食物即可记录', en: 'Take a photo or describe your food to log it' },
  save: { zh: '保存', en: 'Save' },
  failToSave: { zh: '保存会失败', en: 'Fail to save' },
  elevenChoices: { zh: '十一个选项', en: 'Eleven choices' },
  whichDrink: { zh: '喝了什么？', en: 'What did you drink?' },
  drink: { zh: '饮品', en: 'Drink' },
  longQuestion: { zh: '长问题', en: 'A long question' },
};

/**
 * Most pressable parts write a name into one shared line at the bottom, so a press on the wrong
 * target can be seen there. The rows vary in value, mark, control, info and chevron to cover the
 * forms ListRow can take.
 */
export function CardSamples() {
  const t = useTexts(texts);
  const colors = useColors();
  const [open, setOpen] = useState(false);
  // Changed by the eye button inside the weight row, while a press on the row itself reports
  // weight. The two targets must stay apart: showing the weight shouldn't also report a row press.
  const [hidden, setHidden] = useState(true);
  // Name of the last part pressed, with a dash until the first press. The disabled settings row
  // would write "never", so that word would show that it had reacted.
  const [pressed, setPressed] = useState('—');
  // Returns a handler instead of setting the state. Calling press('save') while rendering just
  // builds the function; calling setPressed there would change state during the render.
  const press = (what: string) => () => setPressed(what);
  // Repeats the label of the card or row as the title of its explanation, while the body is the
  // same for all of them.
  const info = (title: string) => ({ title, body: t.explanation });
  return (
    <View style={[styles.ground, { backgroundColor: colors.page }]}>
      <CollapsibleCard
        title={t.quickLog}
        info={info(t.quickLog)}
        right={<IconButton icon="cog" size={16} label={t.settings} onPress={press('settings')} />}
        expanded={open}
        onToggle={() => setOpen(!open)}
      >
        <AppText size="body" tone="muted">
          {t.quickLogBody}
        </AppText>
        <Button label={t.save} onPress={press('save')} />
      </CollapsibleCard>
      <Card>
        <CardHeader icon="cutlery" title={t.diet} right={<AppText tone="muted">1234 kcal</AppText>} />
        <AppText size="body">{t.noMealsHint}</AppText>
      </Card>
      <SectionTitle>{t.basics}</SectionTitle>
      <Card flush>
        <ListRow label={t.nickname} value={t.enterNickname} onPress={press('nickname')} />
        <ListRow
          label={t.email}
          value="margarethe.wintergarten@example.com"
          mark={<Icon name="check-circle" size={15} color={Status.good} />}
          chevron={false}
          onPress={press('email')}
        />
        <ListRow label={t.phone} value={t.bind} valueTone="accent" onPress={press('phone')} />
        <ListRow
          label={t.weight}
          value={hidden ? '••••' : '62.5 kg'}
          control={
            <IconButton
              icon={hidden ? 'eye' : 'eye-slash'}
              label={t.showWeight}
              onPress={() => setHidden(!hidden)}
            />
          }
          onPress={press('weight')}
        />
        <ListRow label={t.bmr} detail={t.computed} value={t.bmrValue} info={info(t.bmr)} />
        <ListRow label={t.silence} value={t.seconds} info={info(t.silence)} onPress={press('silence')} />
        <ListRow icon="bell" label={t.settings} disabled onPress={press('never')} />
        <ListRow icon="trash" label={t.deleteAccount} destructive chevron={false} onPress={press('delete')} />
      </Card>
      <View style={styles.badges}>
        {[0, 5, 12, 240].map((count) => (
          <CountBadge key={count} count={count} />
        ))}
        <AppText testID="pressed" tone="muted">
          {pressed}
        </AppText>
      </View>
    </View>
  );
}

/**
 * The order is the order in which the button steps through them. Loading must stay first, because
 * the retry handler goes back to index 0.
 */
const STATES = ['loading', 'failed', 'empty'] as const;

/**
 * Text, hint and icon are passed in each state, and LoadState decides what to do with them. A
 * retry switches to loading and stays there until the button is pressed again, as nothing is
 * really fetched.
 */
export function LoadStateSample() {
  const t = useTexts(texts);
  const [state, setState] = useState(0);
  // The remainder wraps the index around: 0, 1, 2, then 3 % 3 is 0 again. It also keeps
  // STATES[state] within the list.
  const next = () => setState((state + 1) % STATES.length);
  return (
    <View>
      <Button kind="outline" label={t.state} onPress={next} />
      <LoadState
        state={STATES[state]}
        icon="cutlery"
        text={t.noMeals}
        hint={t.noMealsHint}
        onRetry={() => setState(0)}
      />
    </View>
  );
}

/**
 * Opens the overlay page and two dialogs that strain the layout: one with eleven buttons and one
 * with a message of eight lines. The answer to the long question is dropped, so void marks its
 * promise as deliberately not awaited.
 */
export function PageSamples() {
  const t = useTexts(texts);
  const [open, setOpen] = useState(false);
  // Null means no answer yet. The result is shown plus one, so 0 appears as 1 and matches the
  // label that ends in 1. The test is against null because 0 is a valid answer and would fail a
  // plain truth test.
  const [drink, setDrink] = useState<number | null>(null);
  return (
    <View style={styles.samples}>
      <Button kind="outline" label={t.page} onPress={() => setOpen(true)} />
      <Button
        kind="outline"
        label={t.elevenChoices}
        onPress={async () => {
          // Ten numbered drinks; the cancel button added after them makes eleven. Adding it last
          // keeps the position of each drink equal to its number minus one.
          const drinks = Array.from({ length: 10 }, (_, index) => ({ text: `${t.drink} ${index + 1}` }));
          // The previous answer stays on display until the dialog resolves.
          setDrink(await alert(t.whichDrink, undefined, [...drinks, { text: t.cancel, style: 'cancel' }]));
        }}
      />
      <Button
        kind="outline"
        label={t.longQuestion}
        onPress={() =>
          void prompt(t.whichDrink, {
            message: Array(8).fill(t.explanation).join('\n'),
            ok: t.save,
            cancel: t.cancel,
          })
        }
      />
      <AppText testID="drink" tone="muted">
        {drink === null ? '—' : drink + 1}
      </AppText>
      <Overlay visible={open} onClose={() => setOpen(false)} label={t.pageTitle}>
        <PageSample onBack={() => setOpen(false)} />
      </Overlay>
    </View>
  );
}

/**
 * The status object links the footer buttons to the pill: they call show, and the pill rendered
 * beside the Screen displays the result. Save and its failing twin store nothing. Pulling to
 * refresh waits 300 ms and loads nothing, which is enough to see the indicator. Leaving the page
 * is up to the caller through onBack.
 */
function PageSample({ onBack }: { onBack: () => void }) {
  const t = useTexts(texts);
  const status = useStatusPill();
  return (
    <>
      <Screen
        title={t.pageTitle}
        onBack={onBack}
        actions={
          <HeaderButton icon="star" color={Status.attention} label={t.favourites} onPress={() => {}} />
        }
        refresh={() => wait(300)}
        footer={
          <View style={styles.footer}>
            <Button label={t.save} onPress={() => status.show('saved')} />
            <Button kind="outline" label={t.failToSave} onPress={() => status.show('failed')} />
          </View>
        }
      >
        <CardSamples />
      </Screen>
      <StatusPill status={status} />
    </>
  );
}

const styles = StyleSheet.create({
  samples: { gap: Space.m },
  ground: { gap: Space.m, padding: Space.m, borderRadius: Radius.card },
  badges: { flexDirection: 'row', alignItems: 'center', gap: Space.s },
  footer: { gap: Space.s, padding: Space.l },
});
