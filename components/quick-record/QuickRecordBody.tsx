/*
 * Holds the choices of all segments and shows the panel of the selected one. Because the state
 * sits here and not in the panels, a choice survives a change of segment. Panels report picks and
 * amounts upwards; a record button then leads to one of the `recordQuick…` functions, which builds
 * a food and passes it to `log` from `useQuickLog`. That hook also supplies the `busy` flag for
 * the drink panels and the notice shown under them.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { LogToast } from '@/components/ui/LogToast';
import { type CatalogueKey, CATALOGUES } from '@/components/quick-record/catalogues';
import { type CoffeeChoice, coffeeFood } from '@/components/quick-record/coffee-choice';
import { CoffeePanel } from '@/components/quick-record/CoffeePanel';
import { DrinkPanel } from '@/components/quick-record/DrinkPanel';
import { MealPanel } from '@/components/quick-record/MealPanel';
import type { Segment } from '@/components/quick-record/segments';
import { SegmentStrip } from '@/components/quick-record/SegmentStrip';
import { useQuickLog } from '@/components/quick-record/useQuickLog';
import { useCurrentUnit } from '@/components/quick-record/useCurrentUnit';
import { WaterPanel } from '@/components/quick-record/WaterPanel';
import { AnimatedCollapse } from '@/components/ui/AnimatedCollapse';
import { useOpened } from '@/components/ui/useOpened';
import type { DrinkPreset } from '@/constants/drinks/drink';
import { fmt } from '@/constants/i18n';
import { guessMealTypeByTime, type MealType } from '@/constants/meal-types';
import { Space } from '@/constants/theme';
import { useLanguage, useTexts } from '@/hooks/useTexts';
import { useTimely } from '@/hooks/useTimely';
import { scaleFoodData, waterFood } from '@/lib/nutrition/food-record';
import { formatWater, getWaterSliderConfig, toMl } from '@/lib/settings/units';

export interface QuickRecordBodyProps {
  userId: string;
  expanded: boolean;
  segment: Segment;
  onSegment: (segment: Segment) => void;
  onRecordAdded?: () => void;
  /** Called when a drink was chosen and its options have made the card taller. */
  onOpened?: () => void;
}

/** The part of the card below its header. Each segment keeps its choice while another one is shown. */
export function QuickRecordBody(props: QuickRecordBodyProps) {
  const { userId, expanded, segment, onSegment, onRecordAdded, onOpened } = props;
  const t = useTexts();
  const language = useLanguage();
  const unit = useCurrentUnit();
  const { busy, log, notice } = useQuickLog(userId, onRecordAdded);

  const [meal, setMeal] = useTimely<MealType>(guessMealTypeByTime);
  // The amount is stored with the unit it was chosen in, so that a change of unit can be noticed.
  const [water, setWater] = useState({ unit, amount: getWaterSliderConfig(unit).default });
  // Setting state during render makes React render again before it goes on to the children, so no
  // panel sees the old number with the new unit. Without this, 240 chosen in ml would be read as
  // 240 oz. The comparison ends the loop, since the new state carries the current unit.
  if (water.unit !== unit) setWater({ unit, amount: getWaterSliderConfig(unit).default });
  const [coffee, setCoffee] = useState<CoffeeChoice | null>(null);
  const [drinks, setDrinks] = useState<Partial<Record<Segment, DrinkPreset | null>>>({});
  /** The four catalogues share one amount. */
  const [drinkMl, setDrinkMl] = useState(250);

  // `amount` is in the user's unit. The portion text and the notice keep that unit, while the food
  // gets millilitres.
  const recordQuickWater = (amount: number) => {
    const portion = formatWater(amount, unit);
    void log({
      food: waterFood(t.waterName, portion, toMl(amount, unit)),
      source: 'quick_water',
      message: fmt(t.quickRecordWaterAdded, { amount: portion }),
    });
  };

  const recordQuickCoffee = (chosen: CoffeeChoice) => {
    // The food is built before sending, so later changes in the panel do not affect what is
    // logged.
    const food = coffeeFood(chosen, language);
    const message = fmt(t.coffeeAdded, { name: food.name });
    // Another coffee may have been picked while this one was sent.
    const clear = () => setCoffee((now) => (now === chosen ? null : now));
    // `clear` is passed as `onLogged`, so a failed log leaves the coffee chosen for another try.
    // It compares by identity and leaves a newer choice alone.
    void log({ food, source: 'quick_coffee', message }, clear);
  };

  const recordQuickDrink = async (key: CatalogueKey, drink: DrinkPreset) => {
    const { toFood, source, added } = CATALOGUES[key];
    // `toFood` describes one serving, so the food is scaled from `servingMl` to the chosen
    // `drinkMl`.
    const food = scaleFoodData(toFood(drink, language), drink.servingMl, drinkMl);
    await log({ food, source, message: fmt(t[added], { name: food.name }) });
    setDrinks((now) => ({ ...now, [key]: null }));
  };

  // A coffee choice wraps its preset, while the catalogues store the preset itself. Meal and water
  // have no entry in `drinks`, so they give undefined, which becomes null for `useOpened`.
  const chosen = segment === 'coffee' ? coffee?.preset : drinks[segment];
  useOpened(chosen?.id ?? null, onOpened);

  // Called as a plain function and not rendered as a component. As a component it would be a new
  // type on each render, and React would remount the panel and drop its inner state.
  const panel = () => {
    switch (segment) {
      case 'meal':
        return <MealPanel meal={meal} onMeal={setMeal} />;
      case 'water':
        return (
          <WaterPanel
            {...{ unit, busy }}
            amount={water.amount}
            onAmount={(amount) => setWater({ unit, amount })}
            onRecord={() => recordQuickWater(water.amount)}
          />
        );
      case 'coffee':
        return <CoffeePanel {...{ coffee, unit, busy }} onCoffee={setCoffee} onRecord={recordQuickCoffee} />;
      // Only the four catalogue keys are left here, which is what lets `segment` index
      // `CATALOGUES`; a new segment without a catalogue needs its own case. The `key` remounts the
      // panel between catalogues, so inner state does not carry over from tea to milk.
      default:
        return (
          <DrinkPanel
            key={segment}
            {...{ unit, busy }}
            catalogue={CATALOGUES[segment]}
            chosen={drinks[segment] ?? null}
            onPick={(drink) => {
              // Picking the chosen drink again clears the choice. The spread keeps the drinks
              // chosen in other segments.
              setDrinks({ ...drinks, [segment]: drink === drinks[segment] ? null : drink });
              // The amount starts at a whole serving: a 330 ml drink sets 330, which also selects
              // its "1 can" chip.
              setDrinkMl(drink.servingMl);
            }}
            ml={drinkMl}
            onMl={setDrinkMl}
            onRecord={(drink) => void recordQuickDrink(segment, drink)}
          />
        );
    }
  };

  return (
    <AnimatedCollapse expanded={expanded} estimatedHeight={500}>
      <View style={styles.body}>
        <SegmentStrip selected={segment} onSelect={onSegment} />
        {panel()}
        <LogToast shown={notice.shown} opacity={notice.opacity} />
      </View>
    </AnimatedCollapse>
  );
}

const styles = StyleSheet.create({
  body: { padding: Space.l, paddingTop: 0, gap: Space.m },
});
