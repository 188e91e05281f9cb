/*
 * Offers six fixed steps for making a serving smaller or larger. A tap passes the step's factor to
 * `onAdjust`; the scaling itself and the current amounts belong to the parent.
 */
import type { ReactNode } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';

import { CameraColors } from '@/components/camera/look';
import { AppText } from '@/components/ui/AppText';
import { Explanation } from '@/components/ui/Explanation';
import { fade } from '@/constants/theme';
import { useTexts } from '@/hooks/useTexts';
import { TextLimit } from '@/hooks/useTextScale';

/**
 * Label and factor are written separately, so a change to one needs the same change to the other.
 * Labels also serve as React keys and must differ. Because the taps multiply, opposite steps do
 * not cancel out: −30% and then +30% gives 0.7 × 1.3 = 0.91 of the start.
 */
const STEPS = [
  { label: '−30%', factor: 0.7 },
  { label: '−15%', factor: 0.85 },
  { label: '−5%', factor: 0.95 },
  { label: '+5%', factor: 1.05 },
  { label: '+15%', factor: 1.15 },
  { label: '+30%', factor: 1.3 },
];

interface Props {
  /**
   * Receives a multiplier and not a percentage: 0.85 for −15%.
   */
  onAdjust: (factor: number) => void;
  /**
   * Drawn as the last child of the row, so it lies over the buttons.
   */
  glow: ReactNode;
}

/** Buttons that change the serving size. Each tap scales the amounts that are shown now. */
export function ServingButtons({ onAdjust, glow }: Props) {
  const t = useTexts();
  return (
    <View>
      <View style={styles.title}>
        <AppText size="small" weight="semiBold">
          {t.adjustServingTitle}
        </AppText>
        <Explanation
          about={t.adjustServingTitle}
          info={{ title: t.adjustServingInfoTitle, body: t.adjustServingInfoBody }}
        />
      </View>
      <View role="group" aria-label={t.adjustServingTitle} style={styles.row}>
        {STEPS.map(({ label, factor }) => (
          <Pressable
            key={label}
            role="button"
            onPress={() => onAdjust(factor)}
            style={({ pressed }) => [styles.step, pressed && styles.pressed]}
          >
            <TextLimit max={1.1}>
              <AppText size="small" weight="medium">
                {label}
              </AppText>
            </TextLimit>
          </Pressable>
        ))}
        {glow}
      </View>
    </View>
  );
}

/**
 * The six buttons share the width left by five gaps of 6: a row of 330 gives each 50.
 */
const styles = StyleSheet.create({
  title: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 6, minHeight: 32 },
  row: { flexDirection: 'row', gap: 6 },
  step: {
    flex: 1,
    height: 44,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 20,
    borderWidth: 1,
    borderColor: fade(CameraColors.accent, 0.45),
    backgroundColor: CameraColors.panel,
  },
  pressed: { backgroundColor: fade(CameraColors.accent, 0.35) },
});
