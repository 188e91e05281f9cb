/*
 * Lays out a food's nutrients as titled grids of cells, with the basic ones in view and the
 * vitamins, minerals and the rest in a collapsible part. CARD_GRIDS decides which fields go into
 * which grid and in what order. For each field, Grid asks `amountOf` for the value and `nameOf`
 * for the key of its label. The one piece of state is whether the lower part is open.
 */
import { useState } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import Animated, { useReducedMotion } from 'react-native-reanimated';

import { CameraColors } from '@/components/camera/look';
import { NutrientCell } from '@/components/camera/NutrientCell';
import { amountOf, CARD_GRIDS, type CardNutrient } from '@/components/camera/stages/card-values';
import { texts } from '@/components/camera/stages/texts';
import { AnimatedCollapse } from '@/components/ui/AnimatedCollapse';
import { AppText } from '@/components/ui/AppText';
import { Icon } from '@/components/ui/Icon';
import { fade, Radius } from '@/constants/theme';
import { useTexts } from '@/hooks/useTexts';
import type { FoodData } from '@/lib/nutrition/food-record';

/** All nutrients except the calories and macronutrients. Most of them are folded until the user opens them. */
export function NutrientGrids({ food }: { food: FoodData }) {
  const t = useTexts();
  // With reduced motion the chevron still turns, but with a duration of 0, so it jumps to its new
  // direction.
  const still = useReducedMotion();
  // The state does not depend on `food`: when the amounts change while the component stays
  // mounted, an opened part stays open. A new mount starts folded.
  const [open, setOpen] = useState(false);
  return (
    <View style={styles.card}>
      <Title text={t.basicNutrients} />
      <Grid food={food} fields={CARD_GRIDS.basic} />
      <View style={styles.divider} />
      <Pressable
        role="button"
        aria-expanded={open}
        onPress={() => setOpen(!open)}
        style={({ pressed }) => [styles.header, pressed && styles.pressed]}
      >
        <AppText size="small" weight="semiBold" style={styles.headerText}>
          {t.allNutrientsDetail}
        </AppText>
        <Animated.View
          style={{
            transform: [{ rotate: open ? '180deg' : '0deg' }],
            transitionProperty: 'transform',
            transitionDuration: still ? 0 : 260,
          }}
        >
          <Icon name="chevron-down" size={12} color={CameraColors.lightAccent} />
        </Animated.View>
      </Pressable>
      <AnimatedCollapse expanded={open} estimatedHeight={900}>
        <Title text={t.vitaminsSection} />
        <Grid food={food} fields={CARD_GRIDS.vitamins} />
        <View style={styles.divider} />
        <Title text={t.mineralsSection} />
        <Grid food={food} fields={CARD_GRIDS.minerals} />
        <View style={styles.divider} />
        <Grid food={food} fields={CARD_GRIDS.more} />
      </AnimatedCollapse>
    </View>
  );
}

function Title({ text }: { text: string }) {
  return (
    <AppText size="caption" weight="semiBold" style={styles.title}>
      {text}
    </AppText>
  );
}

/** The entry of the string table with the nutrient's short name. */
function nameOf(field: CardNutrient) {
  // Three fields have a key that differs from their own name. Any other field is its own key, so a
  // nutrient added to CARD_GRIDS needs an entry of exactly that name in the stage's string table,
  // or a case here. For example, 'gi' gives 'avgGI', while 'calcium' gives 'calciumNutrient'.
  if (field === 'water') return 'waterShort';
  if (field === 'gi') return 'avgGI';
  return field === 'calcium' ? 'calciumNutrient' : field;
}

/**
 * Reads its labels from the table in `texts`, unlike the headings above, which come from
 * `useTexts()` without an argument. The field is the React key, so a field may stand only once in
 * a list.
 */
function Grid({ food, fields }: { food: FoodData; fields: readonly CardNutrient[] }) {
  const t = useTexts(texts);
  return (
    <View style={styles.grid}>
      {fields.map((field) => (
        <NutrientCell key={field} label={t[nameOf(field)]} value={amountOf(food, field)} />
      ))}
    </View>
  );
}

/**
 * `header` pulls itself up by the same 12 that `divider` leaves below its line, so the two numbers
 * must change together. A larger pull would lay the touch area over the line.
 */
const styles = StyleSheet.create({
  card: {
    paddingHorizontal: 10,
    paddingTop: 12,
    paddingBottom: 4,
    borderRadius: Radius.control,
    borderWidth: 1,
    borderColor: fade(CameraColors.accent, 0.4),
    backgroundColor: CameraColors.panel,
  },
  title: { paddingHorizontal: 6, marginBottom: 2, color: CameraColors.lightAccent },
  grid: { flexDirection: 'row', flexWrap: 'wrap' },
  divider: { height: 1, marginVertical: 12, backgroundColor: CameraColors.glass },
  header: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    // The space below the divider belongs to the touch area.
    marginTop: -12,
    minHeight: 44,
    paddingHorizontal: 6,
  },
  headerText: { color: CameraColors.text },
  pressed: { opacity: 0.6 },
});
