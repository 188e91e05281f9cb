/*
 * Lays out samples of the app's views in one scrolling page, with buttons at the top that switch
 * theme and language. `ViewsPage` reads the locale and provides the matching texts, `Page` below
 * it holds the controls and the list, and `Section` puts a heading over each group. Nearly all
 * samples come from sibling modules and keep their own state, so a section can be added or removed
 * without touching the others. Pulling the page down runs a simulated refresh that loads nothing
 * and only demonstrates the spinner and the result notice.
 */
import { useState, type ReactNode } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { CameraSamples } from '@/components/dev/camera-samples';
import { ChartSamples } from '@/components/dev/chart-samples';
import {
  BarSamples,
  CalendarSamples,
  CollapseSample,
  PhotoSample,
  RingSamples,
  TypedTextSample,
  WaveSample,
} from '@/components/dev/content-samples';
import {
  ChoiceSamples,
  FieldSamples,
  RulerSample,
  SliderSample,
  WheelSamples,
} from '@/components/dev/control-samples';
import { CardSamples, LoadStateSample, PageSamples } from '@/components/dev/frame-samples';
import { HealthSamples } from '@/components/dev/health-samples';
import { IdentitySamples } from '@/components/dev/identity-samples';
import { DialogSamples, SheetSamples } from '@/components/dev/layer-samples';
import {
  NutrientIconSamples,
  NutrientRowSamples,
  NutrientSheetSamples,
  TargetsCardSamples,
} from '@/components/dev/nutrient-samples';
import { OverlaySamples } from '@/components/dev/overlay-samples';
import { ProfileSamples } from '@/components/dev/profile-samples';
import { SharingSamples } from '@/components/dev/sharing-samples';
import { StageSamples } from '@/components/dev/stage-samples';
import { DayChartSamples, GaugeSamples } from '@/components/dev/track-samples';
import { AppText } from '@/components/ui/AppText';
import { Button } from '@/components/ui/Button';
import { IconButton } from '@/components/ui/IconButton';
import { RefreshResultToast, RefreshSpinner, usePullRefresh } from '@/components/ui/PullRefresh';
import { fmt, getI18n } from '@/constants/i18n';
import { I18nProvider, setLocaleOverride, useLocale } from '@/hooks/useLocale';
import { useTexts } from '@/hooks/useTexts';
import { useColors, useColorScheme, useThemeMode } from '@/hooks/useTheme';
import { RefreshControl } from '@/lib/platform/refresh-control';

/**
 * Labels of the button samples in both languages, so that the language button has a visible effect
 * on them. The section titles below are plain English strings and do not change. `fmt` fills the
 * {presses} placeholder: after three presses the English label reads "Pressed 3".
 */
const texts = {
  logMeal: { zh: '记录一餐', en: 'Log a meal' },
  pressed: { zh: '已按 {presses} 次', en: 'Pressed {presses}' },
  remove: { zh: '删除', en: 'Delete' },
  saving: { zh: '保存中', en: 'Saving' },
  disabled: { zh: '不可用', en: 'Disabled' },
  skip: { zh: '跳过', en: 'Skip' },
  info: { zh: '说明', en: 'About' },
};

/**
 * Shows every shared view on one page, for developers and the browser tests. The page is not part of a production
 * build.
 */
export function ViewsPage() {
  // With this provider the language button also works for a user whose profile has a language.
  const locale = useLocale();
  // The language button in `Page` sets an override, `useLocale` then returns the new language, and
  // the provided value follows from it. The samples must stay inside this provider, or their texts
  // would not follow the button.
  return (
    <I18nProvider value={getI18n(locale)}>
      <Page />
    </I18nProvider>
  );
}

/**
 * Separate from `ViewsPage` because a component cannot read a context that it provides itself. The
 * hooks here run below the provider.
 */
function Page() {
  const colors = useColors();
  // This is the scheme in effect, whereas `setMode` stores a choice. The button offers the
  // opposite of what is on screen, and pressing it sets 'light' or 'dark' explicitly.
  const dark = useColorScheme() === 'dark';
  const { setMode } = useThemeMode();
  // Any locale other than 'zh' counts as English here. The button is labelled in the language it
  // switches to, so it can be read by someone who does not know the current one.
  const zh = useLocale() === 'zh';
  // The top inset is added to the page's own 16 points, so an inset of 47 makes the content start
  // at 63. This `paddingTop` takes precedence over the general padding of 20 in `styles.page`.
  const insets = useSafeAreaInsets();

  // Every second refresh fails, to show both notices.
  const [refreshes, setRefreshes] = useState(0);
  // The callback's boolean is the outcome of the refresh: true for success and false for failure.
  // The hook returns it as `refreshResult` for the notice at the end of the page.
  const pull = usePullRefresh(async () => {
    setRefreshes(refreshes + 1);
    // `refreshes` is still the value from the last render here, since the setter does not change
    // the constant. The first pull therefore sees 0 and succeeds, the second sees 1 and fails, and
    // the third sees 2 and succeeds again.
    return refreshes % 2 === 0;
  });

  // The spinner and the notice are siblings of the scroll view and come after it, so they do not
  // scroll away with the content.
  return (
    <View style={[styles.screen, { backgroundColor: colors.background }]}>
      <ScrollView
        refreshControl={<RefreshControl refreshing={pull.refreshing} onRefresh={pull.onRefresh} />}
        contentContainerStyle={[styles.page, { paddingTop: insets.top + 16 }]}
      >
        <View style={styles.row}>
          <Button
            kind="outline"
            label={dark ? 'Light theme' : 'Dark theme'}
            onPress={() => setMode(dark ? 'light' : 'dark')}
            style={styles.grow}
          />
          <Button
            kind="outline"
            label={zh ? 'English' : '中文'}
            onPress={() => setLocaleOverride(zh ? 'en' : 'zh')}
            style={styles.grow}
          />
        </View>
        <Section title="Button, IconButton">
          <ButtonSamples />
        </Section>
        <Section title="TextField, SearchField, TextLink">
          <FieldSamples />
        </Section>
        <Section title="Switch, Segments, Chip, ChoiceStrip">
          <ChoiceSamples />
        </Section>
        <Section title="AmountSlider, ProgressBar">
          <SliderSample />
        </Section>
        <Section title="RulerSlider">
          <RulerSample />
        </Section>
        <Section title="BirthdayPicker, TimeWheels">
          <WheelSamples />
        </Section>
        <Section title="Screen, StatusPill, a long dialog">
          <PageSamples />
        </Section>
        <Section title="Card, CardHeader, SectionTitle, ListRow, CountBadge">
          <CardSamples />
        </Section>
        <Section title="LoadState">
          <LoadStateSample />
        </Section>
        <Section title="InfoModal, dialogs">
          <DialogSamples />
        </Section>
        <Section title="BottomSheet and its kin">
          <SheetSamples />
        </Section>
        <Section title="Over all screens">
          <OverlaySamples />
        </Section>
        <Section title="BindIdentitySheet, UnbindIdentitySheet (signed in)">
          <IdentitySamples />
        </Section>
        <Section title="PregnancySection, AppIconSheet, SiriGuideSheet (signed in)">
          <ProfileSamples />
        </Section>
        <Section title="FadeInText">
          <TypedTextSample />
        </Section>
        <Section title="AnimatedCollapse">
          <CollapseSample />
        </Section>
        <Section title="MonthCalendar">
          <CalendarSamples />
        </Section>
        <Section title="ClippedBarText">
          <BarSamples />
        </Section>
        <Section title="ChartFrame and its parts">
          <ChartSamples />
        </Section>
        <Section title="Charts of one day">
          <DayChartSamples />
        </Section>
        <Section title="CalorieDeficitGauge">
          <GaugeSamples />
        </Section>
        <Section title="NutritionIcon">
          <NutrientIconSamples />
        </Section>
        <Section title="IntakeDetailsCard, NutritionMetricItem">
          <NutrientRowSamples />
        </Section>
        <Section title="TodayTargetsCard">
          <TargetsCardSamples />
        </Section>
        <Section title="NutrientDetailModal">
          <NutrientSheetSamples />
        </Section>
        <Section title="ProgressRing, FitText">
          <RingSamples />
        </Section>
        <Section title="AuthImage">
          <PhotoSample />
        </Section>
        <Section title="TwoWaveMark">
          <WaveSample />
        </Section>
        <Section title="Camera and photo library">
          <CameraSamples />
        </Section>
        <Section title="Health data">
          <HealthSamples />
        </Section>
        <Section title="Stages of the food camera">
          <StageSamples />
        </Section>
        <Section title="A view as a picture, shared and saved">
          <SharingSamples />
        </Section>
      </ScrollView>
      <RefreshSpinner active={pull.refreshing} />
      <RefreshResultToast result={pull.refreshResult} fade={pull.refreshFade} />
    </View>
  );
}

/**
 * The title has the heading role, so a screen reader can jump from one section to the next in this
 * long page.
 */
function Section({ title, children }: { title: string; children: ReactNode }) {
  return (
    <View style={styles.section}>
      <AppText role="heading" size="caption" weight="bold" tone="muted">
        {title}
      </AppText>
      {children}
    </View>
  );
}

/**
 * All buttons share one handler, and the label of the second one shows the count, so a press on
 * any of them can be seen at once. The busy and the disabled button get the handler too: if the
 * count rose when they were pressed, they would not be blocking presses.
 */
function ButtonSamples() {
  const t = useTexts(texts);
  const [presses, setPresses] = useState(0);
  const press = () => setPresses(presses + 1);
  return (
    <>
      <Button icon="camera" label={t.logMeal} onPress={press} />
      <View style={styles.row}>
        <Button label={fmt(t.pressed, { presses })} onPress={press} style={styles.grow} />
        <Button kind="danger" icon="trash" label={t.remove} onPress={press} style={styles.grow} />
      </View>
      <View style={styles.row}>
        <Button busy label={t.saving} onPress={press} style={styles.grow} />
        <Button disabled kind="outline" label={t.disabled} onPress={press} style={styles.grow} />
        <Button kind="plain" label={t.skip} onPress={press} />
        <IconButton icon="info-circle" label={t.info} onPress={press} />
      </View>
    </>
  );
}

/**
 * Rows wrap, so buttons that do not fit move to the next line. Views with `grow` share the width
 * left over in their line, while the others, such as the plain button and the icon button, keep
 * their natural width.
 */
const styles = StyleSheet.create({
  screen: { flex: 1 },
  page: { padding: 20, paddingBottom: 60, gap: 28 },
  section: { gap: 12 },
  row: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 10 },
  grow: { flexGrow: 1 },
});
