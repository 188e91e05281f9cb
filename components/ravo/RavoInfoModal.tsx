/*
 * Fills a dialog with fixed explanatory sections, a list of sources and a disclaimer, all in the
 * current language. The sections come from text tables, while the sources are picked from the
 * nutrition rules by topic.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { disclaimer, intro, sections } from '@/components/ravo/info-texts';
import { RavoColors } from '@/components/ravo/look';
import { AppText } from '@/components/ui/AppText';
import { DialogCard } from '@/components/ui/DialogCard';
import { Space } from '@/constants/theme';
import { useLanguage, useTexts } from '@/hooks/useTexts';
import { getNutritionRules } from '@/lib/nutrition/rules';

/**
 * Sets both the choice and the order of the sources shown. `as const` keeps the names as literal
 * types, so they can index `references`.
 */
const TOPICS = ['bmr', 'macros', 'dri', 'hydration', 'flexible_loss', 'pregnancy'] as const;

/** Explains Ravo and lists the published standards behind its advice. */
export function RavoInfoModal({ visible, onClose }: { visible: boolean; onClose: () => void }) {
  const t = useTexts(intro);
  return (
    <DialogCard
      visible={visible}
      onClose={onClose}
      title={t.ravoTitle}
      actions={[{ label: t.close, onPress: onClose }]}
    >
      <Content />
    </DialogCard>
  );
}

function Content() {
  const t = useTexts(intro);
  const language = useLanguage();
  // The function is passed, not called, so React runs it once when the content mounts and not at
  // each render.
  const [{ references }] = useState(getNutritionRules);
  // A topic without a reference, or without one in this language, is dropped instead of leaving an
  // empty bullet.
  const sources = TOPICS.map((topic) => references[topic]?.[language]).filter(Boolean);
  return (
    <>
      <AppText size="small" tone="muted">
        {t.subtitle}
      </AppText>
      <AppText size="small" style={styles.text}>
        {t.intro}
      </AppText>
      {sections.map(({ title, body }) => (
        <Section key={title.en} title={title[language]} body={body[language]} />
      ))}
      <Section
        title={t.sourcesTitle}
        body={[t.sourcesLead, sources.map((source) => `• ${source}`).join('\n')].join('\n\n').trim()}
      />
      <Section title={disclaimer.title[language]} body={disclaimer.body[language]} />
    </>
  );
}

/**
 * The body is a single text, so paragraphs and bullets depend on its line breaks. Two sources A
 * and B give the lead, a blank line, `• A` and `• B`. With no sources, the trim removes the blank
 * lines after the lead.
 */
function Section({ title, body }: { title: string; body: string }) {
  return (
    <View style={styles.text}>
      <AppText role="heading" weight="bold" style={styles.title}>
        {title}
      </AppText>
      <AppText size="small">{body}</AppText>
    </View>
  );
}

const styles = StyleSheet.create({
  text: { alignSelf: 'stretch' },
  title: { fontSize: 14, lineHeight: 20, marginBottom: Space.xs, color: RavoColors.accent },
});
