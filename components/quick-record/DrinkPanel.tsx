/*
 * Draws the view shared by the catalogue segments: chips in groups, then the amount of the chosen
 * drink, then the record button. The choice and the amount live in the parent, so a tap only calls
 * back and the new values return as props. The rest props `ml`, `onMl` and `unit` go on to
 * `Serving` as one bundle and also supply the amount in the button label. Until a drink is chosen,
 * `Serving` is absent and the button is disabled.
 */
import { StyleSheet, View } from 'react-native';

import { servingShares, showAmount } from '@/components/quick-record/amounts';
import { AmountSliderRow } from '@/components/quick-record/AmountSliderRow';
import type { Catalogue } from '@/components/quick-record/catalogues';
import { ChipList } from '@/components/quick-record/ChipList';
import { RecordButton } from '@/components/quick-record/RecordButton';
import { texts } from '@/components/quick-record/texts';
import { AppText } from '@/components/ui/AppText';
import { Chip } from '@/components/ui/Chip';
import type { DrinkPreset } from '@/constants/drinks/drink';
import { fmt } from '@/constants/i18n';
import { Space, Status } from '@/constants/theme';
import { useLanguage, useTexts } from '@/hooks/useTexts';
import { haptic } from '@/lib/platform/haptics';
import type { WaterUnit } from '@/lib/settings/units';
import { round } from '@/lib/utils/round';

interface Props {
  catalogue: Catalogue;
  chosen: DrinkPreset | null;
  onPick: (drink: DrinkPreset) => void;
  /**
   * In millilitres, even when `unit` is oz; the unit only affects how amounts are shown.
   */
  ml: number;
  onMl: (ml: number) => void;
  unit: WaterUnit;
  busy: boolean;
  onRecord: (drink: DrinkPreset) => void;
}

/** Logs a drink from a catalogue, in any amount. */
export function DrinkPanel({ catalogue, chosen, onPick, busy, onRecord, ...amount }: Props) {
  const t = useTexts();
  const language = useLanguage();
  return (
    <>
      <ChipList>
        {catalogue.groups.map(({ id, name, drinks }) => (
          <View key={id} role="radiogroup" aria-label={name[language]}>
            <AppText tone="muted" weight="semiBold" style={styles.group}>
              {name[language]}
            </AppText>
            <View style={styles.chips}>
              {drinks.map((drink) => (
                <Chip
                  key={drink.id}
                  look="outlined"
                  color={Status.good}
                  label={drink.name[language]}
                  selected={drink.id === chosen?.id}
                  disabled={busy}
                  onPress={() => {
                    haptic('selection');
                    // This also fires for the drink that is already chosen. The parent decides
                    // what that means: `QuickRecordBody` takes it as undoing the choice.
                    onPick(drink);
                  }}
                />
              ))}
            </View>
          </View>
        ))}
      </ChipList>
      {chosen && <Serving {...amount} drink={chosen} vessel={catalogue.vessel} busy={busy} />}
      <RecordButton
        words={[
          t[catalogue.button],
          ...(chosen ? [chosen.name[language], showAmount(amount.ml, amount.unit)] : []),
        ]}
        disabled={!chosen}
        busy={busy}
        onPress={() => chosen && onRecord(chosen)}
      />
    </>
  );
}

interface ServingProps extends Pick<Props, 'ml' | 'onMl' | 'unit' | 'busy'>, Pick<Catalogue, 'vessel'> {
  drink: DrinkPreset;
}

/**
 * Upper ends of the slider in millilitres. Each `Vessel` needs an entry, because `Serving` looks
 * its maximum up by the vessel of the catalogue.
 */
const MOST_ML = { cup: 750, can: 1000 };

/**
 * Chips and slider set the same `ml`, so neither has to be told about the other. A chip is
 * selected only on an exact match: for a 250 ml cup, sliding to 130 lights the half cup, while 140
 * lights none.
 */
function Serving({ drink, vessel, ml, onMl, unit, busy }: ServingProps) {
  const t = useTexts(texts);
  const language = useLanguage();
  // The calories of a preset belong to `servingMl`, so they are scaled to the chosen amount. With
  // 140 kcal in 330 ml, an amount of 170 ml gives 72.1, shown as 72. The line is hidden when the
  // result is 0.
  const kcal = round((drink.calories * ml) / drink.servingMl);
  return (
    <View style={styles.serving}>
      <View role="radiogroup" style={styles.chips}>
        {servingShares(drink.servingMl, vessel, language).map((share) => (
          <Chip
            key={share.label}
            look="outlined"
            color={Status.good}
            label={share.label}
            detail={showAmount(share.ml, unit)}
            selected={share.ml === ml}
            disabled={busy}
            onPress={() => {
              haptic('selection');
              onMl(share.ml);
            }}
          />
        ))}
      </View>
      <AmountSliderRow
        min={30}
        max={MOST_ML[vessel]}
        step={10}
        value={ml}
        onChange={onMl}
        display={showAmount(ml, unit)}
      />
      {kcal > 0 && (
        <AppText size="small" tone="muted">
          {fmt(t.roughly, { kcal })}
        </AppText>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  group: { fontSize: 11, lineHeight: 16, letterSpacing: 0.5, textTransform: 'uppercase', marginBottom: 6 },
  chips: { flexDirection: 'row', flexWrap: 'wrap', gap: Space.s, marginBottom: Space.m },
  serving: { gap: Space.xs },
});
