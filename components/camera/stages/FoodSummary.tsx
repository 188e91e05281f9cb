/*
 * Builds the tappable head of the result card from a food record. Missing values become empty
 * strings first, and the layout then leaves out whatever is empty. Below the name and calories
 * stands either the list of items or, without items, the portion. Two looping hints, a light that
 * sweeps across and a pulsing icon, respect the reduced motion setting, and the glows are passed
 * in ready-made by the caller.
 */
import { LinearGradient } from 'expo-linear-gradient';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, { useReducedMotion } from 'react-native-reanimated';

import { CameraColors } from '@/components/camera/look';
import { cardNameSize, portionBesideWeight } from '@/components/camera/stages/card-values';
import { texts } from '@/components/camera/stages/texts';
import { AppText } from '@/components/ui/AppText';
import { FitText } from '@/components/ui/FitText';
import { Icon } from '@/components/ui/Icon';
import { Live } from '@/components/ui/Live';
import { RowButton, RowName } from '@/components/ui/RowButton';
import { fmt } from '@/constants/i18n';
import { fade, Radius } from '@/constants/theme';
import { useTexts } from '@/hooks/useTexts';
import { useArrival } from '@/hooks/useArrival';
import type { FoodData, FoodItem } from '@/lib/nutrition/food-record';

interface Props {
  food: FoodData;
  /** Whether the card is visible. The screen reader's focus moves to the summary when it appears. */
  shown: boolean;
  /** Whether the correction panel is open. */
  open: boolean;
  /**
   * Both glows are drawn after the content they belong to and inside its box. The one for the
   * items is not drawn when the food has no items.
   */
  nameGlow: ReactNode;
  itemsGlow: ReactNode;
  onToggle: () => void;
}

/** The food's name, weight, calories and items. The whole summary is a button that opens the correction panel. */
export function FoodSummary({ food, shown, open, nameGlow, itemsGlow, onToggle }: Props) {
  const t = useTexts(texts);
  const { name, items, totalWeightG, calories } = food;
  // A weight of 0 counts as unknown, just like a missing one, and yields an empty string that
  // hides the text.
  const weight = totalWeightG ? fmt(t.weight, { grams: totalWeightG }) : '';
  const portion = portionBesideWeight(food);
  // The label joins the parts that are not empty, so without a weight no stray comma remains. The
  // arrival hook is called inside the JSX, so this part must not become conditional, or the order
  // of hooks would change between renders.
  return (
    <RowButton
      divided
      label={[name, weight, `${calories} kcal`, t.editFoodName].filter(Boolean).join(', ')}
      expanded={open}
      onPress={onToggle}
      style={styles.summary}
    >
      {/* Screen readers announce this part again after the serving size has changed. */}
      <Live>
        <RowName ref={useArrival(shown)} style={styles.head}>
          <View style={styles.nameBox}>
            <AppText weight="bold" numberOfLines={3} style={[styles.name, cardNameSize(name)]}>
              {name}
            </AppText>
            {nameGlow}
          </View>
          {weight !== '' && (
            <AppText size="small" style={styles.quiet}>
              {weight}
            </AppText>
          )}
          <View style={styles.energy}>
            <FitText weight="bold" style={styles.calories}>
              {calories}
              <AppText style={styles.unit}> kcal</AppText>
            </FitText>
            <TapHint open={open} />
          </View>
        </RowName>
      </Live>
      {items && items.length > 0 ? (
        <Items items={items} glow={itemsGlow} />
      ) : (
        portion !== '' && (
          <AppText size="small" style={[styles.quiet, styles.portion]}>
            {portion}
          </AppText>
        )
      )}
      <Shimmer />
    </RowButton>
  );
}

/**
 * Rows are keyed by position because two items may have the same name, and the rows hold no state
 * that could end up at the wrong item. An item without a weight still gets an empty text of the
 * minimum width, so that the counts stay in line.
 */
function Items({ items, glow }: { items: readonly FoodItem[]; glow: ReactNode }) {
  const t = useTexts(texts);
  return (
    <View role="list" style={styles.items}>
      {items.map(({ name, count, weightG }, index) => (
        <View key={index} role="listitem" style={styles.item}>
          <AppText size="small" numberOfLines={1} style={styles.itemName}>
            {name}
          </AppText>
          <AppText size="small" style={styles.count}>
            ×{count}
          </AppText>
          <AppText size="small" style={[styles.quiet, styles.itemWeight]}>
            {weightG ? fmt(t.weight, { grams: weightG }) : ''}
          </AppText>
        </View>
      ))}
      {glow}
    </View>
  );
}

/**
 * Both are white and differ just in opacity, so the edges of the light fade out without a tint of
 * another colour.
 */
const [DARK, LIGHT] = [fade('#ffffff', 0), fade('#ffffff', 0.1)];
/**
 * The sweep and the rest share one endless animation. Changing either time also moves the keyframe
 * that separates them.
 */
const SWEEP_MS = 3500;
const REST_MS = 2500;
/**
 * Each keyframe repeats the same slant, because a keyframe's transform replaces the whole
 * transform of the style. Without it the strip would straighten up while moving.
 */
const slanted = (x: number) => ({ transform: [{ translateX: x }, { skewX: '-25deg' }] });

/**
 * One round takes 3500 + 2500 = 6000 ms. The strip reaches 500 after 3500 / 6000, about 58.3%, and
 * stays there until the next round starts at -140 again. Linear timing keeps the speed even.
 */
const sweep = {
  animationName: {
    from: slanted(-140),
    [`${(100 * SWEEP_MS) / (SWEEP_MS + REST_MS)}%`]: slanted(500),
    to: slanted(500),
  },
  animationDuration: SWEEP_MS + REST_MS,
  animationTimingFunction: 'linear',
  animationIterationCount: 'infinite',
} as const;

/** A light that runs over the summary from time to time to hint that it can be tapped. */
function Shimmer() {
  // The strip carries no information, so with reduced motion it is left out entirely and not just
  // stopped.
  const still = useReducedMotion();
  if (still) return null;
  return (
    <Animated.View style={[styles.shimmer, sweep]}>
      <LinearGradient
        colors={[DARK, LIGHT, LIGHT, DARK]}
        locations={[0, 0.46, 0.54, 1]}
        start={{ x: 0, y: 0 }}
        end={{ x: 1, y: 0 }}
        style={StyleSheet.absoluteFill}
      />
    </Animated.View>
  );
}

/**
 * The alternating direction plays the keyframes forwards and then backwards, so a full pulse takes
 * 2200 ms and has no jump at the end.
 */
const pulse = {
  animationName: {
    from: { opacity: 0.15, transform: [{ scale: 1 }] },
    to: { opacity: 0.75, transform: [{ scale: 1.3 }] },
  },
  animationDuration: 1100,
  animationDirection: 'alternate',
  animationTimingFunction: 'ease-in-out',
  animationIterationCount: 'infinite',
} as const;

/** An icon that shows whether a tap opens or closes the correction panel. */
function TapHint({ open }: { open: boolean }) {
  // With reduced motion the glow stays visible at the fixed opacity of its style. While the panel
  // is open there is no glow at all.
  const still = useReducedMotion();
  return (
    <View style={styles.hint}>
      {!open && <Animated.View style={[styles.glow, !still && pulse]} />}
      <View style={styles.disc}>
        <Icon name={open ? 'chevron-up' : 'pencil'} size={13} color={CameraColors.lightAccent} />
      </View>
    </View>
  );
}

/**
 * The calories get this width plus 10 as padding on both sides, 44 each. The right side keeps long
 * numbers clear of the icon, and the equal left side keeps them centred. Half of it is the radius
 * that makes the hint round.
 */
const HINT = 34;

/**
 * The summary's hidden overflow clips the moving light to the rounded card. The light, the items
 * and the portion take no touches themselves, so a tap on them goes to the button.
 */
const styles = StyleSheet.create({
  summary: {
    backgroundColor: CameraColors.panel,
    borderRadius: Radius.dialog,
    overflow: 'hidden',
    paddingHorizontal: 16,
    paddingTop: 4,
    paddingBottom: 12,
    gap: 8,
  },
  head: { alignItems: 'center' },
  // Leaves room for the close button.
  nameBox: { marginHorizontal: 32 },
  name: { textAlign: 'center', color: CameraColors.text },
  shimmer: {
    pointerEvents: 'none',
    position: 'absolute',
    left: 0,
    top: 0,
    bottom: 0,
    width: 120,
    ...slanted(-140),
  },
  quiet: { color: CameraColors.muted },
  portion: { textAlign: 'center', pointerEvents: 'none' },
  energy: { alignSelf: 'stretch', alignItems: 'center', paddingHorizontal: HINT + 10 },
  calories: { fontSize: 36, lineHeight: 44, color: CameraColors.accent },
  unit: { fontSize: 16 },
  hint: { position: 'absolute', right: 0, bottom: 4, width: HINT, height: HINT },
  glow: {
    ...StyleSheet.absoluteFill,
    borderRadius: HINT / 2,
    opacity: 0.3,
    backgroundColor: fade(CameraColors.accent, 0.5),
  },
  disc: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: HINT / 2,
    borderWidth: 1,
    borderColor: fade(CameraColors.lightAccent, 0.6),
    backgroundColor: 'rgba(20,14,40,0.6)',
  },
  items: {
    pointerEvents: 'none',
    paddingHorizontal: 14,
    paddingVertical: 4,
    borderRadius: Radius.control,
    borderWidth: 1,
    borderColor: fade(CameraColors.accent, 0.4),
    backgroundColor: CameraColors.panel,
  },
  item: { flexDirection: 'row', alignItems: 'center', gap: 10, paddingVertical: 5 },
  itemName: { flex: 1, color: CameraColors.text },
  count: { color: CameraColors.lightAccent },
  itemWeight: { minWidth: 62, textAlign: 'right' },
});
