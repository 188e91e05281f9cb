/*
 * Turns the user's current data into a row of short tags that scrolls sideways. The parent passes
 * the health data, while the units, the time and the language are read here through hooks and
 * merged in. `buildVitalTags` then makes the finished strings, so this component holds no rules
 * about which tags appear.
 */
import { ScrollView, StyleSheet, View } from 'react-native';

import { RavoColors } from '@/components/ravo/look';
import { texts } from '@/components/ravo/texts';
import { AppText } from '@/components/ui/AppText';
import { fade } from '@/constants/theme';
import { useLive, useMinute, useWaterUnit } from '@/hooks/useLive';
import { useLanguage, useTexts } from '@/hooks/useTexts';
import { buildVitalTags, type VitalInputs } from '@/lib/ravo/vital-tags';
import { getGlucoseUnit } from '@/lib/settings/units';

/** Tags that show what Ravo knows about the user right now. */
export function VitalTags(inputs: Omit<VitalInputs, 'now' | 'language' | 'waterUnit' | 'glucoseUnit'>) {
  const t = useTexts(texts);
  const waterUnit = useWaterUnit();
  const glucoseUnit = useLive(getGlucoseUnit, false);
  const units = { waterUnit, glucoseUnit };
  // The values read here come after `inputs`, so they win over fields of the same name. The `Omit`
  // in the props keeps callers from passing those fields at all. Each string is also the React key
  // of its tag, so two equal strings in one result would clash.
  const tags = buildVitalTags({ ...inputs, ...units, now: useMinute(true), language: useLanguage() });
  return (
    <View>
      <ScrollView
        horizontal
        aria-label={t.knownToday}
        showsHorizontalScrollIndicator={false}
        contentContainerStyle={styles.row}
      >
        {tags.map((tag) => (
          <View key={tag} style={styles.tag}>
            <AppText style={styles.text}>{tag}</AppText>
          </View>
        ))}
      </ScrollView>
    </View>
  );
}

const styles = StyleSheet.create({
  row: { gap: 6, paddingHorizontal: 20, paddingVertical: 6 },
  tag: {
    paddingHorizontal: 9,
    paddingVertical: 3,
    borderRadius: 10,
    borderWidth: 1,
    borderColor: fade(RavoColors.accent, 0.25),
    backgroundColor: fade(RavoColors.accent, 0.1),
  },
  text: { fontSize: 11, lineHeight: 16, color: RavoColors.lightAccent, fontVariant: ['tabular-nums'] },
});
