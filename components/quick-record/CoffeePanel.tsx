/*
 * Lets the user put a coffee together and record it. The parent owns the choice: chips and slider
 * hand a complete new `CoffeeChoice` to `onCoffee`, and it comes back as the `coffee` prop. Null
 * means that no coffee is chosen, which hides the options and disables the record button. Volume,
 * calories and caffeine are worked out from the choice on each render, so they cannot drift away
 * from it.
 */
import { ScrollView, StyleSheet, View } from 'react-native';

import { showAmount } from '@/components/quick-record/amounts';
import { AmountSliderRow } from '@/components/quick-record/AmountSliderRow';
import { ChipList } from '@/components/quick-record/ChipList';
import { type CoffeeChoice, coffeeFood, coffeeMl, newCoffee } from '@/components/quick-record/coffee-choice';
import { RecordButton } from '@/components/quick-record/RecordButton';
import { AppText } from '@/components/ui/AppText';
import { Chip } from '@/components/ui/Chip';
import { COFFEE_PRESETS, COFFEE_SIZES, MILK_OPTIONS } from '@/constants/drinks/coffee';
import { Space, Status } from '@/constants/theme';
import { useLanguage, useTexts } from '@/hooks/useTexts';
import { TextLimit } from '@/hooks/useTextScale';
import { haptic } from '@/lib/platform/haptics';
import type { WaterUnit } from '@/lib/settings/units';
import { round } from '@/lib/utils/round';

interface Props {
  /**
   * Null until a preset is pressed, and again after the chosen one is pressed a second time.
   */
  coffee: CoffeeChoice | null;
  onCoffee: (coffee: CoffeeChoice | null) => void;
  unit: WaterUnit;
  busy: boolean;
  /**
   * Gets the whole choice. It is not called while `coffee` is null.
   */
  onRecord: (coffee: CoffeeChoice) => void;
}

/**
 * `as const` keeps 'outlined' as a literal type. As a plain string it would not fit a prop that
 * takes only certain looks.
 */
const LOOK = { look: 'outlined', color: Status.good } as const;

export function CoffeePanel({ coffee, onCoffee, unit, busy, onRecord }: Props) {
  const t = useTexts();
  const language = useLanguage();
  return (
    <>
      <ChipList>
        <View role="radiogroup" aria-label={t.quickRecordCoffee} style={styles.wrapping}>
          {COFFEE_PRESETS.map((preset) => {
            // Compares object identity, so the choice must hold the very object from
            // `COFFEE_PRESETS`. A copy with the same id would leave the chip unmarked.
            const selected = preset === coffee?.preset;
            return (
              <Chip
                key={preset.id}
                {...LOOK}
                label={preset.name[language]}
                selected={selected}
                onPress={() => {
                  haptic('light');
                  // Pressing the chosen preset clears it. Another preset starts a fresh choice, so
                  // size, milk and slider amount are not carried over from the last one.
                  onCoffee(selected ? null : newCoffee(preset));
                }}
              />
            );
          })}
        </View>
      </ChipList>
      {coffee && <Options coffee={coffee} onCoffee={onCoffee} unit={unit} />}
      <RecordButton
        words={[t.recordCoffeeBtn, coffee?.preset.name[language]]}
        disabled={!coffee}
        busy={busy}
        onPress={() => coffee && onRecord(coffee)}
      />
    </>
  );
}

/**
 * Mounted only while a coffee is chosen, hence the type of `coffee` without null.
 */
function Options({ coffee, onCoffee, unit }: { coffee: CoffeeChoice } & Pick<Props, 'onCoffee' | 'unit'>) {
  const t = useTexts();
  const language = useLanguage();
  const { preset, sizeId, milkId, decaf } = coffee;
  // Always in millilitres, like the slider's range of 30 to 750. `unit` affects only the text that
  // `showAmount` makes of it.
  const ml = coffeeMl(coffee);
  const food = coffeeFood(coffee, language);
  // Lays the change over the current choice and keeps the rest: a new milk leaves size and amount
  // alone. A size also sets `customMl` to null, so an amount from the slider, say 410, does not
  // outlive it. The slider calls `onCoffee` directly, so this haptic does not fire for each step
  // of a drag.
  const choose = (change: Partial<CoffeeChoice>) => {
    haptic('selection');
    onCoffee({ ...coffee, ...change });
  };
  // Milk and decaf are offered only where the preset allows them, so the rows differ from one
  // coffee to the next.
  return (
    <View style={styles.options}>
      {/* Three labels share one row. At a larger text size, words would break in the middle. */}
      <TextLimit max={1.1}>
        <View role="radiogroup" style={styles.sizes}>
          {COFFEE_SIZES.map(({ id, name, oz }) => (
            <View key={id} style={styles.size}>
              <Chip
                {...LOOK}
                label={name[language]}
                detail={`${oz}oz`}
                selected={id === sizeId}
                onPress={() => choose({ sizeId: id, customMl: null })}
              />
            </View>
          ))}
        </View>
      </TextLimit>
      {preset.hasMilk && (
        <ScrollView
          horizontal
          role="radiogroup"
          showsHorizontalScrollIndicator={false}
          contentContainerStyle={styles.milks}
        >
          {MILK_OPTIONS.map(({ id, name }) => (
            <Chip
              key={id}
              {...LOOK}
              label={name[language]}
              selected={id === milkId}
              onPress={() => choose({ milkId: id })}
            />
          ))}
        </ScrollView>
      )}
      <View style={styles.figures}>
        {preset.hasDecafOption && (
          <Chip
            {...LOOK}
            role="checkbox"
            label={t.coffeeDecaf}
            selected={decaf}
            onPress={() => choose({ decaf: !decaf })}
          />
        )}
        <AppText size="small" weight="semiBold">
          {food.calories} kcal
        </AppText>
        <AppText size="small" tone="muted">
          {round(food.caffeine ?? 0)}mg
        </AppText>
      </View>
      <AmountSliderRow
        min={30}
        max={750}
        step={10}
        value={ml}
        onChange={(customMl) => onCoffee({ ...coffee, customMl })}
        display={showAmount(ml, unit)}
      />
    </View>
  );
}

/**
 * `size` gives the size chips equal widths. The `minHeight` of `figures` keeps that row from
 * shrinking to the height of its text when a preset has no decaf chip, so the slider below does
 * not jump.
 */
const styles = StyleSheet.create({
  wrapping: { flexDirection: 'row', flexWrap: 'wrap', gap: Space.s, paddingVertical: 4 },
  options: { gap: Space.s },
  sizes: { flexDirection: 'row', gap: Space.s },
  size: { flex: 1 },
  milks: { gap: Space.s, paddingVertical: 4 },
  figures: { flexDirection: 'row', alignItems: 'center', gap: Space.m, minHeight: 37 },
});
