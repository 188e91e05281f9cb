/*
 * Draws one record as a tile of fixed height whose width and colors depend on what was logged. The
 * record's source selects a meal, drink or water variant. Each variant prepares its texts and
 * colors and passes them to a common frame, which handles the press, the screen reader's label and
 * the ring of a selected tile. Name and value lie on a dark strip at the lower edge. The exported
 * component is memoized, so a tile whose props are unchanged is not rendered again with the strip.
 */
import { LinearGradient } from 'expo-linear-gradient';
import { memo, type ReactNode } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';

import { DrinkIcon, type DrinkKind, drinkKindOf } from '@/components/home/diet/DrinkIcon';
import { TILE_HEIGHT } from '@/components/home/diet/LoadingTiles';
import { texts } from '@/components/home/diet/texts';
import { CutleryIcon } from '@/components/meals/CutleryIcon';
import { AppText } from '@/components/ui/AppText';
import { AuthImage } from '@/components/ui/AuthImage';
import { BrandGradient } from '@/components/ui/BrandGradient';
import { FitText } from '@/components/ui/FitText';
import { Icon } from '@/components/ui/Icon';
import { getMealLabel } from '@/constants/meal-types';
import { Radius, Space } from '@/constants/theme';
import { useWaterUnit } from '@/hooks/useLive';
import { useLanguage, useTexts } from '@/hooks/useTexts';
import { TextLimit } from '@/hooks/useTextScale';
import { useColors, useColorScheme } from '@/hooks/useTheme';
import { kcalText, waterText } from '@/lib/meals/amounts';
import type { MealRecordRow } from '@/lib/records/meals';
import { WATER_TILE_GRADIENT } from '@/lib/water/hydration';

/**
 * The Record type demands colors for each kind, so a new kind does not compile until it has an
 * entry here.
 */
const GRADIENTS: Record<DrinkKind, readonly [string, string]> = {
  water: WATER_TILE_GRADIENT,
  coffee: ['#d97706', '#92400e'],
  juice: ['#f59e0b', '#ea580c'],
  supplement: ['#a78bfa', '#7c3aed'],
  drink: ['#8b5cf6', '#6d28d9'],
};
/**
 * Background of a meal tile, visible with the cutlery icon when there is no photo.
 */
const PLATE = { light: ['#8b9af0', '#a78bc9'], dark: ['#4c4a8a', '#6d5a9e'] } as const;

interface Props {
  meal: MealRecordRow;
  /**
   * Path of the meal's photo. Drink and water tiles ignore it.
   */
  photo?: string;
  favorite: boolean;
  selected: boolean;
  /**
   * Receives the row, so one handler can serve all tiles of the strip.
   */
  onPress: (meal: MealRecordRow) => void;
}

/** One record of the day: a meal with its photo, a drink, a dose or a glass of water. */
export const Tile = memo(function Tile(props: Props) {
  const { meal, onPress } = props;
  // Only 'ai_chat' gives a meal tile. After the check for water, each remaining source becomes a
  // drink tile, including one that drinkKindOf does not know.
  if (meal.source === 'ai_chat') return <MealTile {...props} />;
  return meal.source === 'quick_water' ? (
    <WaterTile water={meal.water} onPress={() => onPress(meal)} />
  ) : (
    <DrinkTile {...props} />
  );
});

function MealTile({ meal, photo, favorite, selected, onPress }: Props) {
  const t = useTexts(texts);
  const locale = useLanguage();
  const scheme = useColorScheme() ?? 'light';
  // A missing name becomes empty text, which the filter below removes from the label, so that the
  // label does not begin with a comma.
  const name = meal.food_name ?? '';
  const energy = kcalText(meal.calories);
  // A record without a meal type gets the badge for a drink.
  const badge = meal.meal_type ? getMealLabel(meal.meal_type, locale) : t.drink;
  return (
    <Frame
      width={112}
      selected={selected}
      onPress={() => onPress(meal)}
      colors={PLATE[scheme]}
      label={[name, energy, badge, favorite && t.favorite].filter(Boolean).join(', ')}
    >
      <View style={styles.plate}>
        <CutleryIcon size={26} />
      </View>
      {photo && <AuthImage path={photo} style={StyleSheet.absoluteFill} />}
      <View style={styles.top}>
        <View style={styles.badge}>
          <FitText tone="onAccent" weight="medium" style={styles.badgeText}>
            {badge}
          </FitText>
        </View>
        {favorite && (
          <View style={styles.star}>
            <Icon name="star" size={11} color="#fbbf24" />
          </View>
        )}
      </View>
      <Words name={name} value={energy} />
    </Frame>
  );
}

function DrinkTile({ meal, selected, onPress }: Props) {
  const unit = useWaterUnit();
  const kind = drinkKindOf(meal.source);
  const name = meal.food_name ?? '';
  // A drink with 250 in its water field shows that amount, and one with 0 or null shows its
  // calories. A supplement shows its calories even if it has water.
  const showsWater = kind !== 'supplement' && (meal.water ?? 0) > 0;
  const value = showsWater ? waterText(meal.water, unit) : kcalText(meal.calories);
  return (
    <Frame
      width={72}
      colors={GRADIENTS[kind]}
      label={`${name}, ${value}`}
      selected={selected}
      onPress={() => onPress(meal)}
    >
      <View style={styles.glyph}>
        <DrinkIcon kind={kind} />
      </View>
      <Words name={name} value={value} />
    </Frame>
  );
}

/** A glass of water has no details, so a tap opens the water page. */
function WaterTile({ water, onPress }: { water: number | null; onPress: () => void }) {
  const t = useTexts();
  // The amount follows the user's unit, as on the drink tiles.
  const value = waterText(water, useWaterUnit());
  return (
    <Frame width={58} colors={GRADIENTS.water} label={`${t.waterName}, ${value}`} onPress={onPress}>
      <View style={styles.glyph}>
        <DrinkIcon kind="water" />
      </View>
      <Words name={t.waterName} value={value} />
    </Frame>
  );
}

interface FrameProps {
  width: number;
  colors: readonly [string, string];
  /**
   * Stands for the whole tile in a screen reader, so it has to contain what the texts inside show.
   */
  label: string;
  /** Undefined for a tile that opens another page. */
  selected?: boolean;
  onPress: () => void;
  children: ReactNode;
}

/**
 * The order of the children is the order of drawing: the gradient lies at the bottom, then the
 * content, and the ring on top, where a photo cannot cover it. The role depends on undefined and
 * not on a falsy value, since a closed tile has false and must remain a button.
 */
function Frame({ width, colors, label, selected, onPress, children }: FrameProps) {
  const { tint } = useColors();
  return (
    <Pressable
      role={selected === undefined ? 'link' : 'button'}
      aria-label={label}
      aria-expanded={selected}
      onPress={onPress}
      style={({ pressed }) => [styles.tile, { width }, pressed && styles.pressed]}
    >
      <BrandGradient diagonal colors={colors} style={StyleSheet.absoluteFill} />
      {children}
      {selected && <View style={[styles.ring, { borderColor: tint }]} />}
    </Pressable>
  );
}

/** Name and value at the tile's lower edge, on a dark gradient that keeps them readable on any photo. */
function Words({ name, value }: { name: string; value: string }) {
  // The strip's upper padding of 18 gives the gradient room to darken before the name begins. A
  // long name is cut after one line, while the value may shrink to 0.75 of its size, from 11 to
  // 8.25.
  return (
    <LinearGradient colors={SHADE} style={styles.words}>
      <TextLimit max={1.15}>
        <AppText tone="onAccent" size="caption" weight="semiBold" numberOfLines={1}>
          {name}
        </AppText>
        <FitText tone="onAccent" minimumFontScale={0.75} style={styles.value}>
          {value}
        </FitText>
      </TextLimit>
    </LinearGradient>
  );
}

/**
 * Words reads this only when it renders, after the module has run, so it may be declared below it.
 */
const SHADE = ['rgba(0,0,0,0)', 'rgba(0,0,0,0.72)'] as const;

/**
 * The radii belong to the sizes: the star's 10 is half of 20, and the badge's 9 is half of its
 * line height of 16 plus twice 1 of padding. Change them together to keep the round ends.
 */
const styles = StyleSheet.create({
  tile: { height: TILE_HEIGHT, borderRadius: Radius.control, overflow: 'hidden' },
  pressed: { opacity: 0.8 },
  ring: { ...StyleSheet.absoluteFill, borderWidth: 2, borderRadius: Radius.control },
  plate: { ...StyleSheet.absoluteFill, alignItems: 'center', justifyContent: 'center', opacity: 0.65 },
  glyph: { position: 'absolute', top: 18, left: 0, right: 0, alignItems: 'center' },
  top: { flexDirection: 'row', justifyContent: 'space-between', gap: Space.xs, padding: 6 },
  badge: {
    flexShrink: 1,
    paddingHorizontal: 7,
    paddingVertical: 1,
    borderRadius: 9,
    backgroundColor: 'rgba(0,0,0,0.5)',
  },
  badgeText: { fontSize: 11, lineHeight: 16 },
  star: {
    width: 20,
    height: 20,
    borderRadius: 10,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: 'rgba(0,0,0,0.5)',
  },
  words: { position: 'absolute', left: 0, right: 0, bottom: 0, padding: 7, paddingTop: 18 },
  value: { fontSize: 11, lineHeight: 15 },
});
