/*
 * Shows protein, carbohydrates and fat as three cards of equal width, for both final amounts and
 * rough estimates. A fixed table decides the order, the text key and the colour of the cards, and
 * the amounts come from the caller.
 */
import { StyleSheet, View } from 'react-native';

import { CameraColors } from '@/components/camera/look';
import { AppText } from '@/components/ui/AppText';
import { Figure } from '@/components/ui/Figure';
import { FitText } from '@/components/ui/FitText';
import { fade, Radius } from '@/constants/theme';
import { useTexts } from '@/hooks/useTexts';

/**
 * The constant assertion keeps the field and label names as literal types, so that they can index
 * the amounts and the texts without a cast.
 */
const MACROS = [
  { field: 'protein', label: 'proteinShort', color: CameraColors.errorText },
  { field: 'carbs', label: 'carbsShort', color: '#fcd34d' },
  { field: 'fat', label: 'fatShort', color: CameraColors.lightAccent },
] as const;

interface Props {
  grams: Readonly<Record<'protein' | 'carbs' | 'fat', number>>;
  /** Whether the amounts are rough estimates of the first look. */
  estimated?: boolean;
}

export function MacroCards({ grams, estimated = false }: Props) {
  const t = useTexts();
  return (
    <View style={styles.row}>
      {MACROS.map(({ field, label, color }) => {
        // An estimate of 12 becomes "~12g" and a final amount "12g". Numbers are printed as they
        // come, so any rounding must happen before. The same string goes into the label.
        const amount = `${estimated ? '~' : ''}${grams[field]}g`;
        return (
          <Figure
            key={field}
            label={`${t[label]}: ${amount}`}
            style={[styles.card, { borderColor: fade(color, 0.3) }]}
          >
            <FitText weight="bold" style={[styles.value, { color }]}>
              {amount}
            </FitText>
            <AppText size="caption" style={styles.label}>
              {t[label]}
            </AppText>
          </Figure>
        );
      })}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { alignSelf: 'stretch', flexDirection: 'row', gap: 10 },
  card: {
    flex: 1,
    minWidth: 0,
    alignItems: 'center',
    paddingHorizontal: 6,
    paddingVertical: 6,
    borderWidth: 1,
    borderRadius: Radius.control,
    backgroundColor: CameraColors.panel,
  },
  value: { fontSize: 19, lineHeight: 25 },
  label: { color: CameraColors.muted },
});
