/*
 * Shows one record as a food card or a water card, as `isWater` decides. The parent owns which
 * card is open and passes `expanded` down; a tap only reports the record's id through `onToggle`.
 * A food card adds starring, sharing and details that are built on first opening, while a water
 * card has nothing to open. Both delete through the same button, which runs the parent's promise
 * through `useOneAtATime`.
 */
import { memo, useState } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';

import { isWater } from '@/components/meals/day-totals';
import { MealHeading, mealTime } from '@/components/meals/MealHeading';
import { MealNutrients } from '@/components/meals/MealNutrients';
import { MealReviewExpander } from '@/components/meals/MealReviewExpander';
import { texts } from '@/components/meals/texts';
import { AnimatedCollapse } from '@/components/ui/AnimatedCollapse';
import { AppText } from '@/components/ui/AppText';
import { AuthImage } from '@/components/ui/AuthImage';
import { Button } from '@/components/ui/Button';
import { Card } from '@/components/ui/Card';
import { Figure } from '@/components/ui/Figure';
import { Icon } from '@/components/ui/Icon';
import { IconButton } from '@/components/ui/IconButton';
import { RowButton, RowName } from '@/components/ui/RowButton';
import { fmt } from '@/constants/i18n';
import { Radius, Space, Status } from '@/constants/theme';
import { useArrival } from '@/hooks/useArrival';
import { useWaterUnit } from '@/hooks/useLive';
import { useOneAtATime } from '@/hooks/useOneAtATime';
import { useLanguage, useTexts } from '@/hooks/useTexts';
import { useColors } from '@/hooks/useTheme';
import { asStored, waterText } from '@/lib/meals/amounts';
import type { MealRecordRow } from '@/lib/records/meals';

interface Props {
  meal: MealRecordRow;
  userId: string;
  /**
   * Path of the picture shown in the details. Without it the details have no photo, and starring
   * passes undefined on.
   */
  photo?: string;
  expanded: boolean;
  favorite: boolean;
  /** Whether the card takes the focus, after its neighbour was deleted */
  arrives: boolean;
  /**
   * The callbacks receive the record or its id, so the parent can give the same functions to all
   * cards. `memo` skips a render only while these functions and the other props keep their
   * identity.
   */
  onToggle: (id: MealRecordRow['id']) => void;
  onPhoto: (meal: MealRecordRow) => void;
  onShare: (meal: MealRecordRow) => void;
  onStar: (meal: MealRecordRow, photo?: string) => void;
  onDelete: (meal: MealRecordRow) => Promise<void>;
}

/** One record of the day. The card of a food can be opened to show its details. */
export const MealCard = memo(function MealCard(props: Props) {
  return isWater(props.meal) ? <WaterCard {...props} /> : <FoodCard {...props} />;
});

/**
 * `on` collects the props that are not named here, which are the five callbacks.
 */
function FoodCard({ meal, userId, photo, expanded, favorite, arrives, ...on }: Props) {
  const t = useTexts(texts);
  const locale = useLanguage();
  const colors = useColors();
  const name = meal.food_name ?? '';
  const energy = `${asStored(meal.calories)} kcal`;
  // The text template has to separate the nutrients with two spaces, because the row below splits
  // there to let each one wrap as a unit. The pieces also serve as React keys, so they must differ
  // from each other.
  const macros = fmt(t.mealNutrientRow, {
    p: asStored(meal.protein),
    c: asStored(meal.carbs),
    f: asStored(meal.fat),
  });
  // One sentence for screen readers. Empty parts are dropped, so a meal without a portion leaves
  // no stray comma. The visible nutrient row is hidden from them, since its content is already
  // included here.
  const spoken = [name, energy, mealTime(meal, locale), meal.food_portion, macros].filter(Boolean).join(', ');
  // Name and portion are cut to one line while the card is closed and shown in full once it is
  // open. The star passes the photo along with the meal, so the parent need not look it up.
  return (
    <Card flush>
      <RowButton
        divided
        label={spoken}
        expanded={expanded}
        onPress={() => on.onToggle(meal.id)}
        style={styles.card}
      >
        <RowName ref={useArrival(arrives)}>
          <MealHeading meal={meal} figure={energy}>
            <Icon name={expanded ? 'chevron-up' : 'chevron-down'} size={11} color={colors.icon} />
          </MealHeading>
          <AppText size="label" numberOfLines={expanded ? undefined : 1} style={styles.name}>
            {name}
          </AppText>
          {meal.food_portion && (
            <AppText size="caption" tone="muted" numberOfLines={expanded ? undefined : 1}>
              {meal.food_portion}
            </AppText>
          )}
        </RowName>
        <View style={styles.actions}>
          <View aria-hidden style={[styles.left, styles.macros]}>
            {macros.split('  ').map((nutrient) => (
              <AppText key={nutrient} size="caption" tone="muted">
                {nutrient}
              </AppText>
            ))}
          </View>
          <IconButton
            icon={favorite ? 'star' : 'star-o'}
            label={favorite ? t.removeFavorite : t.addFavorite}
            color={favorite ? Status.attention : colors.icon}
            onPress={() => on.onStar(meal, photo)}
            style={styles.icon}
          />
          <IconButton
            icon="share-alt"
            label={`${t.shareAction}: ${name}`}
            size={16}
            onPress={() => on.onShare(meal)}
            style={styles.icon}
          />
          <DeleteButton what={name} onPress={() => on.onDelete(meal)} />
        </View>
        <Details {...{ meal, userId, photo, expanded }} onPhoto={on.onPhoto} />
      </RowButton>
    </Card>
  );
}

type DetailsProps = Pick<Props, 'meal' | 'userId' | 'photo' | 'expanded' | 'onPhoto'>;

/** The details contain up to 49 nutrients, so they are mounted when the card first opens, and kept from then on. */
function Details({ meal, userId, photo, expanded, onPhoto }: DetailsProps) {
  const t = useTexts(texts);
  const { border, track } = useColors();
  // A card that is already open on its first render, such as a highlighted one might be, starts
  // with its details built.
  const [built, setBuilt] = useState(expanded);
  // Setting state during rendering makes React render again at once, before the children. The
  // check of `built` stops this after one round. Closed, opened and closed again, `built` goes
  // false, true, true, so the second closing can still be animated and an opened review keeps its
  // state.
  if (expanded && !built) setBuilt(true);
  // This return has to stay below the hooks, which must run in the same order on each render.
  if (!built) return null;
  return (
    <AnimatedCollapse expanded={expanded} estimatedHeight={560}>
      <View style={[styles.details, { borderColor: border }]}>
        {photo && (
          <Pressable role="button" aria-label={t.openPhoto} onPress={() => onPhoto(meal)}>
            <AuthImage path={photo} style={[styles.photo, { backgroundColor: track }]} />
          </Pressable>
        )}
        <MealReviewExpander meal={meal} userId={userId} />
        <MealNutrients meal={meal} />
      </View>
    </AnimatedCollapse>
  );
}

/**
 * Takes the same props as the food card but uses only four of them.
 */
function WaterCard({ meal, arrives, onToggle, onDelete }: Props) {
  const t = useTexts();
  const locale = useLanguage();
  // The amount follows the user's water unit and is used in the heading, in the spoken label and
  // in the name of the delete button.
  const amount = waterText(meal.water, useWaterUnit(), '');
  // The touch layer fills the card and comes first, so it lies beneath the content. The heading
  // and the words let touches fall through to it, and the row around the delete button takes none
  // itself. A tap on the words therefore toggles, while a tap on the button only deletes.
  return (
    <Card style={styles.card}>
      {/* A tap on this card closes the one that is open. */}
      <View {...onTouch(() => onToggle(meal.id))} style={StyleSheet.absoluteFill} />
      <Figure
        ref={useArrival(arrives)}
        label={`${t.waterName}, ${amount}, ${mealTime(meal, locale)}`}
        style={styles.through}
      >
        <MealHeading meal={meal} figure={amount} />
      </Figure>
      <View style={[styles.actions, styles.besideButtons]}>
        <View style={[styles.left, styles.through]}>
          <AppText size="label">{t.waterName}</AppText>
          {meal.food_portion && (
            <AppText size="caption" tone="muted" numberOfLines={1}>
              {meal.food_portion}
            </AppText>
          )}
        </View>
        <DeleteButton what={`${t.waterName}, ${amount}`} onPress={() => onDelete(meal)} />
      </View>
    </Card>
  );
}

/** Handles a touch that is only a shortcut. Unlike a button, it is not offered to the keyboard and screen readers. */
const onTouch = (act: () => void) => ({ onStartShouldSetResponder: () => true, onResponderRelease: act });

/**
 * The visible label is the same on all cards, so `name` adds which record is meant, for example
 * the word for water and its amount.
 */
function DeleteButton({ what, onPress }: { what: string; onPress: () => Promise<void> }) {
  const t = useTexts();
  // `onPress` is handed to `run` instead of being called directly, and the button shows `busy`
  // from the same hook. The callback must therefore return its promise, or the end of the deletion
  // cannot be known.
  const { busy, run } = useOneAtATime();
  return (
    <Button
      small
      kind="danger"
      label={t.delete.toUpperCase()}
      name={`${t.delete}: ${what}`}
      busy={busy}
      onPress={() => run(onPress)}
      style={styles.delete}
    />
  );
}

/**
 * `through` makes a view and its content ignore touches, whereas `besideButtons` ignores them only
 * for the row itself and leaves its children active. `left` takes the spare width, which pushes
 * the buttons to the right edge in both cards.
 */
const styles = StyleSheet.create({
  card: { padding: Space.m, gap: 6 },
  name: { marginTop: Space.xs },
  actions: { flexDirection: 'row', alignItems: 'center' },
  left: { flex: 1, paddingRight: Space.s },
  macros: { flexDirection: 'row', flexWrap: 'wrap', columnGap: Space.s },
  through: { pointerEvents: 'none' },
  besideButtons: { pointerEvents: 'box-none' },
  icon: { width: 44, height: 34 },
  delete: { marginLeft: Space.xs, paddingHorizontal: 10 },
  details: {
    gap: Space.m,
    marginTop: Space.s,
    paddingTop: Space.m,
    borderTopWidth: StyleSheet.hairlineWidth,
  },
  photo: { width: '100%', height: 170, borderRadius: Radius.row },
});
