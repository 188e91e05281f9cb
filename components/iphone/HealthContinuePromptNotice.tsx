/*
 * Explains one of three cases of health access in a bottom sheet, chosen by `mode`. The two cases
 * with steps bring their own title, lead, steps and closing line, while the tip, the privacy
 * points and the example picture come from the preview texts in all three. Each way out of the
 * sheet calls `onDone`, and 'bgrefresh' alone adds a button that also opens the settings.
 */
import type { ReactNode } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';

import { type Area, PromptPicture, Ring } from '@/components/iphone/guide-pictures';
import { HEALTH_NOTICE_TEXTS, splitPoint } from '@/components/iphone/notice-texts';
import { ACCENT } from '@/components/health/tiles';
import { AppText } from '@/components/ui/AppText';
import { BottomSheet, BottomSheetScrollView } from '@/components/ui/BottomSheet';
import { Button } from '@/components/ui/Button';
import { Icon, type IconName } from '@/components/ui/Icon';
import { SheetBody } from '@/components/ui/SheetBody';
import { fade, Radius, Space } from '@/constants/theme';
import { useLanguage } from '@/hooks/useTexts';
import { useColors } from '@/hooks/useTheme';
import { openAppSettings } from '@/lib/platform/links';

/**
 * - preview: explains the permission prompt that the system repeats from time to time
 * - reenable: how to give access again
 * - bgrefresh: how to let the app work in the background again
 */
export type HealthNoticeMode = 'preview' | 'reenable' | 'bgrefresh';

interface Props {
  visible: boolean;
  mode?: HealthNoticeMode;
  onDone: () => void;
}

/** Tells the user what to do about access to health data. `mode` decides which case is explained. */
export function HealthContinuePromptNotice({ visible, mode = 'preview', onDone }: Props) {
  const texts = HEALTH_NOTICE_TEXTS[useLanguage()];
  const { preview, bgrefresh } = texts;
  // Null stands for the preview, which has no steps. The same value hides the box of steps and
  // makes the title, the lead and the closing line fall back to the preview texts.
  const steps = mode === 'preview' ? null : texts[mode];
  const { title, lead } = steps ?? preview;
  // The body takes at most 90% of the window, for example 720 of 800. The buttons stand outside
  // the scroll view, so long texts cannot scroll them out of reach.
  const { height } = useWindowDimensions();
  // The sheet is told to close before the app hands over to the settings, so the user does not
  // come back to a notice already dealt with.
  const openSettings = () => {
    onDone();
    void openAppSettings();
  };
  return (
    <BottomSheet visible={visible} onClose={onDone} label={title}>
      <SheetBody style={{ maxHeight: height * 0.9 }}>
        <BottomSheetScrollView showsVerticalScrollIndicator={false} contentContainerStyle={styles.content}>
          <AppText role="heading" size="headline">
            {title}
          </AppText>
          <AppText size="body" tone="muted">
            {lead}
          </AppText>
          {steps && (
            <Box icon="cog" title={steps.stepsTitle}>
              {steps.steps.map((step, order) => (
                <Line
                  key={order}
                  mark={<AppText size="small" weight="bold" tone="accent">{`${order + 1}`}</AppText>}
                >
                  {step}
                </Line>
              ))}
            </Box>
          )}
          <Example />
          <View style={styles.tip}>
            <Icon name="hand-o-up" size={16} color={ACCENT} />
            <AppText size="body" weight="semiBold" style={styles.words}>
              {preview.tip}
            </AppText>
          </View>
          <Box icon="lock" title={preview.privacyTitle}>
            {preview.points.map((point) => (
              <Line key={point} mark={<Icon name="check" size={11} color={ACCENT} style={styles.check} />}>
                <Point text={point} />
              </Line>
            ))}
          </Box>
          <Line mark={<Icon name="heart" size={12} color="#ec4899" style={styles.check} />}>
            {steps ? steps.benefits : preview.advice}
          </Line>
        </BottomSheetScrollView>
        {mode === 'bgrefresh' ? (
          <>
            <Button label={bgrefresh.openSettings} onPress={openSettings} />
            <Button kind="plain" label={bgrefresh.later} onPress={onDone} />
          </>
        ) : (
          <Button label={preview.ok} onPress={onDone} />
        )}
      </SheetBody>
    </BottomSheet>
  );
}

/**
 * The children follow the heading directly in the same column, so the gap of the box separates the
 * heading and each line alike.
 */
function Box({ icon, title, children }: { icon: IconName; title: string; children: ReactNode }) {
  return (
    <View style={styles.box}>
      <View style={[styles.line, styles.centred]}>
        <Icon name={icon} size={13} color={ACCENT} />
        <AppText size="body" weight="semiBold">
          {title}
        </AppText>
      </View>
      {children}
    </View>
  );
}

/**
 * The text takes the width left by the mark, so long sentences wrap beside the mark and not below
 * it. The children land inside an `AppText`, so they should be strings or nested texts.
 */
const Line = ({ mark, children }: { mark: ReactNode; children: ReactNode }) => (
  <View style={styles.line}>
    {mark}
    <AppText size="small" style={styles.words}>
      {children}
    </AppText>
  </View>
);

/**
 * `splitPoint` cuts the text into a lead, shown in bold, and the rest. The fragment adds no view
 * of its own, so both parts run on as one paragraph inside the text of `Line`.
 */
function Point({ text }: { text: string }) {
  const [lead, rest] = splitPoint(text);
  return (
    <>
      <AppText weight="semiBold">{lead}</AppText>
      {rest}
    </>
  );
}

/** Place of the button that allows access, in the picture of the prompt. */
const ALLOW: Area = { top: 0.846, left: 0.045, width: 0.91, height: 0.072 };

/**
 * The picture and the ring receive the same `ALLOW` area and fill the same sized view, so the ring
 * lies exactly on the drawn button. The stage is hidden from screen readers, while the note below
 * it stays readable.
 */
function Example() {
  const { preview } = HEALTH_NOTICE_TEXTS[useLanguage()];
  const { track } = useColors();
  const { height: windowHeight } = useWindowDimensions();
  // Windows lower than 750 give the picture a smaller share, to leave more room for the text. A
  // window of 700 gives 196, one of 800 gives 264, and from about 910 on the limit of 300 holds.
  // The width follows at 89 to 213, so a height of 264 becomes 110 wide. `ALLOW` is given in
  // shares and fits each size.
  const height = Math.round(Math.min(300, windowHeight * (windowHeight < 750 ? 0.28 : 0.33)));
  return (
    <>
      <View aria-hidden style={[styles.stage, { backgroundColor: track }]}>
        <View style={{ height, width: Math.round((height * 89) / 213) }}>
          <PromptPicture area={ALLOW} />
          <Ring area={ALLOW} />
        </View>
        <AppText size="caption" weight="bold" tone="onAccent" style={styles.tag}>
          {preview.tag}
        </AppText>
      </View>
      <AppText size="caption" tone="muted" style={styles.note}>
        {preview.note}
      </AppText>
    </>
  );
}

/**
 * `tag` is positioned absolutely in the corner of the stage, so it takes no room and the picture
 * stays centred.
 */
const styles = StyleSheet.create({
  content: { gap: Space.m, paddingBottom: Space.m },
  box: { gap: Space.s, padding: 14, borderRadius: Radius.card, backgroundColor: fade(ACCENT, 0.1) },
  line: { flexDirection: 'row', gap: Space.s },
  centred: { alignItems: 'center' },
  words: { flex: 1 },
  check: { marginTop: 4 },
  tip: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    padding: 14,
    borderWidth: 1.5,
    borderColor: ACCENT,
    borderRadius: Radius.control,
    backgroundColor: fade(ACCENT, 0.08),
  },
  stage: { alignItems: 'center', paddingVertical: Space.l, borderRadius: Radius.card },
  tag: {
    position: 'absolute',
    top: 10,
    left: 10,
    paddingHorizontal: Space.s,
    paddingVertical: 3,
    borderRadius: Space.s,
    overflow: 'hidden',
    backgroundColor: 'rgba(17,24,39,0.72)',
  },
  note: { textAlign: 'center' },
});
