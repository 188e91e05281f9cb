/*
 * Lists the supplement doses it is given, with rows that unfold to show the nutrients and a button
 * that deletes the dose. A deletion goes through the shared confirmation dialog, then to the
 * records, and then out as an app event. No dose is taken off the list here: a row goes away when
 * the parent passes doses without it.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { mealTime } from '@/components/meals/MealHeading';
import { MealNutrients } from '@/components/meals/MealNutrients';
import { texts } from '@/components/meals/texts';
import { useDeletion, withEnergy } from '@/components/meals/useMealActions';
import { Card, CardHeader } from '@/components/ui/Card';
import { Folding } from '@/components/ui/Folding';
import { IconButton } from '@/components/ui/IconButton';
import { ListRow } from '@/components/ui/ListRow';
import { Space } from '@/constants/theme';
import { useOneAtATime } from '@/hooks/useOneAtATime';
import { useLanguage, useTexts } from '@/hooks/useTexts';
import { useColors } from '@/hooks/useTheme';
import { kcalText } from '@/lib/meals/amounts';
import { uncheckSupplement } from '@/lib/records/supplement-doses';
import type { TakenDose } from '@/lib/records/taken-doses';
import { slotLabel } from '@/lib/supplements/labels';
import { APP_EVENT_MEALS_CHANGED, emitAppEvent } from '@/lib/tab-events';

interface Props {
  userId: string;
  doses: readonly TakenDose[];
}

/**
 * Today's doses of supplements, which count in the day's totals. A dose can be deleted here even after its supplement
 * was removed from the user's list.
 */
export function TakenDoses({ userId, doses }: Props) {
  const t = useTexts(texts);
  return (
    <Card flush>
      <CardHeader title={t.supplements} style={styles.header} />
      {doses.map((dose) => (
        <Dose key={dose.id} userId={userId} dose={dose} />
      ))}
    </Card>
  );
}

/**
 * Each row keeps its own unfolded state, so several can be open at once, unlike the meal cards of
 * the day, of which one is open at a time.
 */
function Dose({ userId, dose }: { userId: string; dose: TakenDose }) {
  const t = useTexts();
  const locale = useLanguage();
  const { errorText } = useColors();
  const [expanded, setExpanded] = useState(false);
  const deletion = useDeletion();
  const { busy, run } = useOneAtATime();
  // A dose without a name gets an empty label here, and the delete button's label then ends after
  // the colon.
  const name = dose.food_name ?? '';

  // Run through useOneAtATime, whose busy flag disables the button from the question until the
  // answer of the records is in.
  const remove = async () => {
    await deletion(withEnergy(dose), async () => {
      // The dose is addressed by supplement, time slot and date, not by its own id, so these three
      // must come from the dose itself.
      const result = await uncheckSupplement(userId, dose.supplement_id, dose.time_slot, dose.date);
      // Sent after a failure, too: the dose may be deleted although the response got lost.
      emitAppEvent(APP_EVENT_MEALS_CHANGED);
      // False makes the deletion helper show its failure message. It is not reached if the user
      // says no, because the helper then does not call this function.
      return result.success;
    });
  };

  return (
    <View>
      <ListRow
        label={name}
        detail={`${mealTime(dose, locale)} · ${slotLabel(dose.time_slot, locale)}`}
        value={kcalText(dose.calories)}
        expanded={expanded}
        onPress={() => setExpanded(!expanded)}
        control={
          <IconButton
            icon="trash-o"
            color={errorText}
            label={`${t.delete}: ${name}`}
            disabled={busy}
            onPress={() => void run(remove)}
          />
        }
      />
      <Folding open={expanded} height={160}>
        <View style={styles.nutrients}>
          <MealNutrients meal={dose} />
        </View>
      </Folding>
    </View>
  );
}

const styles = StyleSheet.create({
  header: { padding: Space.l, paddingBottom: Space.m },
  nutrients: { gap: Space.m, paddingHorizontal: Space.l, paddingBottom: Space.l },
});
