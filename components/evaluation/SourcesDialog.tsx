/*
 * Shows a dialog with the app's published references in the chosen language, between an optional
 * note and the disclaimer. The texts of the references come from the nutrition rules, while title
 * and introduction come from the evaluation texts. The parent decides whether it is open by
 * mounting it.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { texts } from '@/components/evaluation/texts';
import { AppText } from '@/components/ui/AppText';
import { DialogCard } from '@/components/ui/DialogCard';
import { Radius, Space } from '@/constants/theme';
import { useLanguage, useTexts } from '@/hooks/useTexts';
import { useColors } from '@/hooks/useTheme';
import { getNutritionRules } from '@/lib/nutrition/rules';

/** The standards behind all targets. Those for single health conditions are shown with the conditions. */
const REFERENCES = ['bmr', 'macros', 'dri', 'hydration', 'flexible_loss', 'pregnancy'] as const;

interface Props {
  /** A note shown above the standards. */
  note?: string;
  /**
   * Has to unmount the dialog. `visible` is constant here, so nothing else closes it.
   */
  onClose: () => void;
}

/**
 * Lists the published standards behind the targets. Mount it only while it is open: it reads the current rules once.
 */
export function SourcesDialog({ note, onClose }: Props) {
  const { tint } = useColors();
  const t = useTexts(texts);
  const language = useLanguage();
  // The function itself is passed, not its result, so React calls it on the first render only.
  // Rules that change while the dialog is open appear when it is opened again.
  const [{ references, methodology }] = useState(getNutritionRules);
  return (
    <DialogCard
      visible
      onClose={onClose}
      title={t.sourcesTitle}
      actions={[{ label: t.understood, kind: 'main', onPress: onClose }]}
    >
      <AppText style={styles.wide}>{t.sourcesIntro}</AppText>
      {note && <Box text={note} />}
      {REFERENCES.map((name) => (
        <View key={name} style={[styles.wide, styles.reference]}>
          <View style={[styles.dot, { backgroundColor: tint }]} />
          <AppText size="small" style={styles.text}>
            {references[name][language]}
          </AppText>
        </View>
      ))}
      <Box text={methodology.disclaimer[language]} />
    </DialogCard>
  );
}

function Box({ text }: { text: string }) {
  const { track } = useColors();
  return (
    <View style={[styles.wide, styles.box, { backgroundColor: track }]}>
      <AppText size="small" tone="muted">
        {text}
      </AppText>
    </View>
  );
}

/**
 * `text` takes the width beside the dot, so long references wrap there. The dot's top margin
 * lowers it towards the middle of the first line of text.
 */
const styles = StyleSheet.create({
  wide: { alignSelf: 'stretch' },
  reference: { flexDirection: 'row', gap: Space.s },
  dot: { width: 6, height: 6, borderRadius: 3, marginTop: 7 },
  text: { flex: 1 },
  box: { padding: Space.m, borderRadius: Radius.row },
});
