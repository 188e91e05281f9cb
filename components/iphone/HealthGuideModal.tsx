/*
 * Leads through the phone's settings in five numbered steps, each with a sentence and a drawn
 * picture. The steps are plain data, built anew on each render from the current texts, and
 * `StepView` turns each into a row. The pictures are drawn from components, so the words in them
 * can follow the language.
 */
import type { ReactNode } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';

import { AppsPicture, type Area, ListPicture, Ring } from '@/components/iphone/guide-pictures';
import { texts } from '@/components/iphone/texts';
import { AppText } from '@/components/ui/AppText';
import { BottomSheet, BottomSheetScrollView } from '@/components/ui/BottomSheet';
import { Button } from '@/components/ui/Button';
import { SheetBody } from '@/components/ui/SheetBody';
import { fmt } from '@/constants/i18n';
import { CARD_SHADOW, Radius, Space } from '@/constants/theme';
import { useLanguage, useTexts } from '@/hooks/useTexts';
import { useColors } from '@/hooks/useTheme';
import { iosPrivacySettingsName } from '@/lib/iphone/apple-health';

interface Props {
  visible: boolean;
  onClose: () => void;
}

interface Step {
  text: string;
  /** Width divided by height */
  ratio: number;
  /**
   * The place to tap. It positions the target inside the picture as well as the ring above it, so
   * one change moves both.
   */
  ring: Area;
  /**
   * A function and not a finished element, so that `StepView` can hand it `ring` and the area is
   * written only once per step.
   */
  picture: (ring: Area) => ReactNode;
}

/** Shows how to give access to health data in the phone's settings. */
export function HealthGuideModal({ visible, onClose }: Props) {
  const t = useTexts(texts);
  // The same name goes into the sentence of the second step and onto the row in its picture, so
  // the user reads the same words in both.
  const privacy = iosPrivacySettingsName(useLanguage() === 'zh');
  // The list of steps scrolls within 66% of the window, for example 528 of 800. The intro and the
  // close button stay outside it and remain in view.
  const { height } = useWindowDimensions();
  const steps: Step[] = [
    {
      text: t.healthGuideStep0,
      ratio: 64 / 29,
      ring: { top: 0.32, left: 0.42, width: 0.23, height: 0.5 },
      // The area belongs to the third app, and the others are spaced from it by 0.9 of its width.
      // The first one starts at 0.42 - 2 * 0.23 * 0.9 = 0.006, just inside the left edge, so a
      // wider or more leftward ring would cut it off.
      picture: (area) => <AppsPicture target={t.phoneSettings} area={area} />,
    },
    {
      text: fmt(t.healthGuideStep1, { privacy }),
      ratio: 7 / 4,
      ring: { top: 0.55, left: 0.035, width: 0.93, height: 0.2 },
      // Rows are stacked from the area by its height, so they start at 0.15, 0.35, 0.55, 0.75 and
      // 0.95. The last is cut by the lower edge, as in a list that goes on.
      picture: (area) => <ListPicture target={privacy} area={area} above={2} below={2} />,
    },
    {
      text: t.healthGuideStep2,
      ratio: 63 / 26,
      ring: { top: 0.36, left: 0.035, width: 0.93, height: 0.3 },
      picture: (area) => <ListPicture target={t.healthApp} area={area} above={1} below={1} />,
    },
    {
      text: t.healthGuideStep3,
      ratio: 21 / 8,
      ring: { top: 0.55, left: 0.035, width: 0.93, height: 0.33 },
      picture: (area) => <ListPicture target="Zuruvuz" area={area} above={1} below={0} />,
    },
    {
      text: t.healthGuideStep4,
      ratio: 315 / 139,
      ring: { top: 0.4, left: 0.05, width: 0.9, height: 0.17 },
      // With `switches` the target row shows only its text, and the three rows below it, from
      // 0.57, 0.74 and 0.91, end in switches.
      picture: (area) => <ListPicture target={t.turnOnAll} area={area} above={0} below={3} switches />,
    },
  ];
  return (
    <BottomSheet visible={visible} onClose={onClose} label={t.healthGuideTitle}>
      <SheetBody title={t.healthGuideTitle}>
        <AppText size="small" tone="muted" balanced style={styles.intro}>
          {t.healthGuideIntro}
        </AppText>
        <BottomSheetScrollView style={{ maxHeight: Math.round(height * 0.66) }}>
          {steps.map((step, order) => (
            <StepView key={order} number={order + 1} {...step} />
          ))}
          <AppText size="caption" tone="muted">
            {t.healthGuideAltPath}
          </AppText>
        </BottomSheetScrollView>
        <Button label={t.healthGuideClose} onPress={onClose} style={styles.close} />
      </SheetBody>
    </BottomSheet>
  );
}

/**
 * The picture is positioned absolutely and gives its frame no height, so `aspectRatio` has to
 * supply it. A frame 315 wide with a ratio of 7 / 4 is 180 high. The ring comes after the picture
 * in order to lie on top. Screen readers skip the frame, as the sentence above says what to do.
 */
function StepView({ number, text, ratio, ring, picture }: Step & { number: number }) {
  const colors = useColors();
  return (
    <View style={styles.step}>
      <View style={styles.head}>
        <View style={[styles.number, { backgroundColor: colors.accentFill }]}>
          <AppText size="small" weight="bold" tone="onAccent">
            {number}
          </AppText>
        </View>
        <AppText size="body" weight="semiBold" style={styles.text}>
          {text}
        </AppText>
      </View>
      <View aria-hidden style={[styles.picture, { aspectRatio: ratio, borderColor: colors.border }]}>
        {picture(ring)}
        <Ring area={ring} />
      </View>
    </View>
  );
}

/**
 * `overflow: 'hidden'` on `picture` cuts rows that reach past the frame and keeps the corners
 * round.
 */
const styles = StyleSheet.create({
  intro: { textAlign: 'center', marginBottom: Space.l },
  step: { gap: Space.s, marginBottom: 18 },
  head: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  number: { width: 24, height: 24, borderRadius: 12, alignItems: 'center', justifyContent: 'center' },
  text: { flex: 1 },
  picture: { borderRadius: Radius.control, borderWidth: 1, overflow: 'hidden', boxShadow: CARD_SHADOW },
  close: { marginTop: 14 },
});
