/*
 * Shows the AI's meal review in a titled section and offers it for reading aloud. The same `text`
 * feeds the fade-in text, the speaker button, the automatic speech and the start of the light
 * ring, so all of them stay idle or absent while it is empty.
 */
import { ScrollView, StyleSheet, View } from 'react-native';

import { GlowRing } from '@/components/camera/GlowRing';
import { CameraColors } from '@/components/camera/look';
import { Section } from '@/components/camera/stages/Section';
import { AppText } from '@/components/ui/AppText';
import { FadeInText } from '@/components/ui/FadeInText';
import { SpeakerButton } from '@/components/ui/SpeakerButton';
import { Radius, TextSizes } from '@/constants/theme';
import { useAutoSpeak } from '@/hooks/useAutoSpeak';
import { useLanguage, useTexts } from '@/hooks/useTexts';

/** The AI's review of the meal, shown as it arrives. The box keeps its height, and a long review scrolls inside it. */
export function MealReview({ text, ready }: { text: string; ready: boolean }) {
  // An empty `text` has two meanings, which `ready` tells apart: false means the review is still
  // on its way, true means it ended without a word and the failure text appears. As soon as `text`
  // is not empty, `ready` no longer affects what is drawn.
  const t = useTexts();
  const language = useLanguage();
  useAutoSpeak({ text, ready, speakOnAppear: true, immediate: true });
  return (
    <Section
      title={t.mealAdviceTitle}
      right={
        text ? <SpeakerButton text={text} colors={[CameraColors.text, CameraColors.lightAccent]} /> : null
      }
      style={styles.section}
    >
      <View style={styles.place}>
        <ScrollView style={styles.box} contentContainerStyle={styles.content}>
          {text ? (
            <FadeInText
              text={text}
              locale={language}
              caretColor={CameraColors.lightAccent}
              style={styles.text}
            />
          ) : (
            <AppText size="body" style={styles.waiting}>
              {ready ? t.mealReviewFailed : t.mealAdviceLoading}
            </AppText>
          )}
        </ScrollView>
        <GlowRing insetX={2} insetY={2} radius={13} laps={2} start={text !== ''} />
      </View>
    </Section>
  );
}

/**
 * The section asks for a height of 300 but may shrink in a short column. `place` takes what the
 * title line leaves, and GlowRing lies in it beside the ScrollView, so the ring does not scroll
 * with the text.
 */
const styles = StyleSheet.create({
  section: { flexShrink: 1, height: 300 },
  place: { flex: 1 },
  box: {
    flex: 1,
    borderRadius: Radius.row,
    borderWidth: StyleSheet.hairlineWidth,
    borderColor: CameraColors.glassBorder,
    backgroundColor: CameraColors.panel,
  },
  content: { paddingHorizontal: 14, paddingVertical: 12 },
  text: { ...TextSizes.body, color: CameraColors.text },
  waiting: { color: CameraColors.muted },
});
