/*
 * Shows one memory text inside a card, in one of two forms. Text that contains a bar is split at
 * its newlines into rows of label and value, with empty lines dropped, and any other text becomes
 * a single paragraph. The button in the heading only asks: the question itself is the element
 * `setUp.question`, which has to stay in the card for the button to have a visible effect.
 */
import { StyleSheet, View } from 'react-native';

import { texts } from '@/components/memory/texts';
import { AppText } from '@/components/ui/AppText';
import { Button } from '@/components/ui/Button';
import { Card } from '@/components/ui/Card';
import { Icon } from '@/components/ui/Icon';
import { useSetUp } from '@/components/ui/useSetUp';
import { Space } from '@/constants/theme';
import { useTexts } from '@/hooks/useTexts';
import { useColors } from '@/hooks/useTheme';

/** The app's own summary of profile and goal. It follows their changes and cannot be edited here. */
export function GoalCard({ text }: { text: string }) {
  const t = useTexts(texts);
  const { tint } = useColors();
  const setUp = useSetUp(t.resetBody);
  return (
    <Card>
      <View style={styles.header}>
        <Icon name="lock" size={16} color={tint} />
        <AppText role="heading" aria-level={2} size="label" tone="accent" style={styles.fill}>
          {t.goalsAndProfile}
        </AppText>
        <Button small icon="flag" label={t.goal} onPress={setUp.ask} />
      </View>
      {text.includes('|') ? (
        text
          .split('\n')
          .filter(Boolean)
          .map((line) => <Row key={line} line={line} />)
      ) : (
        <AppText size="body">{text}</AppText>
      )}
      <AppText size="caption" tone="muted" balanced italic style={styles.note}>
        {t.keptBefore}
        <AppText weight="bold">{t.keptBy}</AppText>
        {t.keptAfter}
      </AppText>
      {setUp.question}
    </Card>
  );
}

/** Shows a line in the form "label|value". The value may contain more bars. */
function Row({ line }: { line: string }) {
  // Only the first bar separates, so "Weight|70|kg" gives the label "Weight" and the value
  // "70|kg". A line without a bar becomes a label with an empty value, because the slice then
  // starts past its end.
  const [label] = line.split('|', 1);
  return (
    <View style={styles.row}>
      <AppText size="small" tone="muted" style={styles.label}>
        {label}
      </AppText>
      <AppText size="small" style={styles.fill}>
        {line.slice(label.length + 1)}
      </AppText>
    </View>
  );
}

/**
 * The fixed width of `label` lets the values of all rows start at the same place.
 */
const styles = StyleSheet.create({
  header: { flexDirection: 'row', alignItems: 'center', gap: Space.s },
  fill: { flex: 1 },
  row: { flexDirection: 'row', gap: Space.m },
  label: { width: 96 },
  note: { textAlign: 'center' },
});
