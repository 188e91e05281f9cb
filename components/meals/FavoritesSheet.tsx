/*
 * Shows the starred meals in a bottom sheet, which serves either to pick one or to manage the
 * list. The presence of `onPick` decides the mode all the way down: the height of the sheet, its
 * background, and whether a row shows an arrow or a delete button. The list is read from the store
 * in `favorites`, and `favorites.load()` is run through `useLoad`, which here reports only failure
 * and offers a retry.
 */
import { StyleSheet, View } from 'react-native';

import { AppText } from '@/components/ui/AppText';
import { AuthImage } from '@/components/ui/AuthImage';
import { BottomSheet, BottomSheetFlatList } from '@/components/ui/BottomSheet';
import { Button } from '@/components/ui/Button';
import { Icon } from '@/components/ui/Icon';
import { LoadState } from '@/components/ui/LoadState';
import { RowButton } from '@/components/ui/RowButton';
import { ScreenHeader } from '@/components/ui/ScreenHeader';
import { Radius, Space } from '@/constants/theme';
import { useLoad } from '@/hooks/useLoad';
import { useTexts } from '@/hooks/useTexts';
import { useColors } from '@/hooks/useTheme';
import { kcalText } from '@/lib/meals/amounts';
import type { FavoriteMeal } from '@/lib/meals/favorite-meals';
import type { Favorites } from '@/lib/meals/favorites';
import { useStore } from '@/lib/utils/store';

interface Props {
  visible: boolean;
  favorites: Favorites;
  /** With this function a tap picks a meal; without it the meals can be deleted. */
  onPick?: (meal: FavoriteMeal) => void;
  onClose: () => void;
}

/** The meals that the user marked with a star. The sheet is lower when it is only used to pick one. */
export function FavoritesSheet({ visible, ...content }: Props) {
  // `visible` is split off because only the sheet needs it; the remaining props go to `Content`
  // unchanged.
  const t = useTexts();
  return (
    <BottomSheet
      visible={visible}
      onClose={content.onClose}
      label={t.favoritesTitle}
      fullHeight={!content.onPick}
    >
      <Content {...content} />
    </BottomSheet>
  );
}

function Content({ favorites, onPick, onClose }: Omit<Props, 'visible'>) {
  const t = useTexts();
  const { page, background } = useColors();
  // `list` has no value until the favourites are there, which is different from an empty array.
  // The empty state below relies on this difference.
  const { list } = useStore(favorites.store);
  // The meals reach the view through the store, so `data` is null and only the success of the load
  // matters here.
  const { failed, retry } = useLoad('favorites', async () => ({
    success: await favorites.load(),
    data: null,
  }));

  // With no rows to show, an existing list means "empty", even if a load has failed. Without a
  // list, the state is "failed" after a failure and "loading" before it. `onPick && ...` passes
  // undefined on when there is nothing to pick for, because `Favorite` chooses its mode by that
  // prop.
  return (
    <View
      style={[
        styles.sheet,
        onPick ? [styles.low, { backgroundColor: background }] : [styles.whole, { backgroundColor: page }],
      ]}
    >
      <ScreenHeader title={t.favoritesTitle} onClose={onClose} />
      <BottomSheetFlatList
        data={list}
        keyExtractor={({ id }) => id}
        renderItem={({ item }) => (
          <Favorite
            meal={item}
            onPick={onPick && (() => onPick(item))}
            onDelete={() => favorites.change(asNew(item), false)}
          />
        )}
        ListEmptyComponent={
          <LoadState
            state={list ? 'empty' : failed ? 'failed' : 'loading'}
            text={t.favoritesEmpty}
            icon="star-o"
            onRetry={retry}
          />
        }
        contentContainerStyle={styles.list}
      />
    </View>
  );
}

/**
 * Translates a stored row into the field names that `favorites.change` takes. Deleting a favourite
 * means calling it with this meal and `false`.
 */
const asNew = (meal: FavoriteMeal) => ({
  foodName: meal.food_name,
  foodPortion: meal.food_portion,
  foodData: meal.food_data,
  imagePath: meal.image_path,
});

interface FavoriteProps {
  meal: FavoriteMeal;
  onPick?: () => void;
  onDelete: () => void;
}

function Favorite({ meal, onPick, onDelete }: FavoriteProps) {
  const t = useTexts();
  const colors = useColors();
  // The row's label joins name and energy, for example "Soup, " followed by the energy text. A
  // meal without an image path gets a plate of the same 48 by 48 size, so the names stay aligned.
  return (
    <RowButton
      label={`${meal.food_name}, ${kcalText(meal.food_data.calories)}`}
      onPress={onPick}
      style={[styles.card, { backgroundColor: colors.card }]}
    >
      <View style={styles.meal}>
        {meal.image_path ? (
          <AuthImage path={meal.image_path} style={styles.photo} />
        ) : (
          <View style={[styles.photo, styles.plate, { backgroundColor: colors.track }]}>
            <Icon name="cutlery" size={20} color={colors.icon} />
          </View>
        )}
        <View style={styles.words}>
          <AppText size="label" numberOfLines={1}>
            {meal.food_name}
          </AppText>
          <AppText size="small" tone="muted">
            {kcalText(meal.food_data.calories)}
          </AppText>
        </View>
        {onPick && <Icon name="angle-right" size={18} color={colors.icon} />}
      </View>
      {!onPick && <Button small kind="danger" label={t.delete.toUpperCase()} onPress={onDelete} />}
    </RowButton>
  );
}

/**
 * `low` only caps the height, so a short list makes a lower sheet, while `whole` fills the space
 * it is given. `flexGrow` on `list` lets the empty state use the full height of the list.
 */
const styles = StyleSheet.create({
  sheet: {
    borderTopLeftRadius: Radius.sheet,
    borderTopRightRadius: Radius.sheet,
    overflow: 'hidden',
  },
  whole: { flex: 1 },
  low: { maxHeight: 430 },
  list: { flexGrow: 1, padding: Space.l, gap: 10 },
  card: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: Space.m,
    padding: Space.m,
    borderRadius: Radius.card,
    overflow: 'hidden',
  },
  meal: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: Space.m },
  photo: { width: 48, height: 48, borderRadius: Radius.row },
  plate: { alignItems: 'center', justifyContent: 'center' },
  words: { flex: 1 },
});
