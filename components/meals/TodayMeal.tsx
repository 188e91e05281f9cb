/*
 * Shows the day's meals in a list, with the totals above and the supplement doses below, and opens
 * the overlays for sharing, photos and favorites. The meals, their photos and the lit favorites
 * come from one day object, which the card actions also work on, while the doses come from a hook
 * of their own. The cards report presses back through callbacks, and the state here decides which
 * card is unfolded, which overlay is open and which card takes the focus after a deletion.
 */
import { useEffect, useRef, useState } from 'react';
import { FlatList, StyleSheet, View } from 'react-native';

import { DaySummary } from '@/components/meals/DaySummary';
import { HighlightFrame } from '@/components/meals/HighlightFrame';
import { MealCard } from '@/components/meals/MealCard';
import { TakenDoses } from '@/components/meals/TakenDoses';
import { useHighlight } from '@/components/meals/useHighlight';
import { useMealActions } from '@/components/meals/useMealActions';
import { useMealDay } from '@/components/meals/useMealDay';
import { HeaderButton } from '@/components/ui/IconButton';
import { lazyView } from '@/components/ui/lazyView';
import { LoadState } from '@/components/ui/LoadState';
import { Screen } from '@/components/ui/Screen';
import { Space, Status } from '@/constants/theme';
import { useTexts } from '@/hooks/useTexts';
import { useTodayDoses } from '@/hooks/useTodayDoses';
import type { MealRecordRow } from '@/lib/records/meals';
import { wait } from '@/lib/utils/wait';

/**
 * The overlays are imported inside functions, so this screen does not load their modules together
 * with its own. The function picks the named export, because these modules have no default one.
 */
const MealShareModal = lazyView(
  async () => (await import('@/components/meals/MealShareModal')).MealShareModal,
);
const PhotoViewer = lazyView(async () => (await import('@/components/meals/PhotoViewer')).PhotoViewer);
const FavoritesSheet = lazyView(
  async () => (await import('@/components/meals/FavoritesSheet')).FavoritesSheet,
);

interface Props {
  userId: string;
  highlightId: number | null;
}

/**
 * How long a card stays marked as the one that takes the focus, in milliseconds.
 */
const ARRIVED_MS = 500;

/** Today's food and drinks, to look at, share, mark with a star and delete. */
export function TodayMeal({ userId, highlightId }: Props) {
  const t = useTexts();
  const { day, meals, photos, failed, lit } = useMealDay(userId);
  // Without loaded doses the list counts as empty, so the meals can be shown before the doses are
  // there.
  const doses = useTodayDoses(userId).doses ?? [];
  const list = useRef<FlatList<MealRecordRow>>(null);
  // Holds one id, so at most one card is unfolded.
  const [expanded, setExpanded] = useState<MealRecordRow['id'] | null>(null);
  const [shared, setShared] = useState<MealRecordRow | null>(null);
  // The row is kept, but its photo is looked up by id at each render, so the viewer is shown only
  // while there is a path for it.
  const [pictured, setPictured] = useState<MealRecordRow | null>(null);
  /** Null until the sheet is opened for the first time */
  const [sheet, setSheet] = useState<{ open: boolean } | null>(null);
  // With no meals yet, or a null id, nothing matches and nothing scrolls. The returned listProps
  // must reach the FlatList: scrollToIndex fails for rows that are not laid out, and the handler
  // in there tries again.
  const { pulse, listProps } = useHighlight({ list, meals: meals ?? [], id: highlightId });
  // The plain onDelete is taken out, since the cards get remove instead, which also moves the
  // focus.
  const { onDelete, ...actions } = useMealActions(day);
  /** The meal that takes the focus, because its neighbour was deleted */
  const [next, setNext] = useState<MealRecordRow['id'] | null>(null);
  const remove = async (meal: MealRecordRow) => {
    // Found by identity, so the card must pass the very object that is in the list.
    const place = meals?.indexOf(meal) ?? -1;
    // The following row comes first, then the one before. Of A, B and C, deleting B picks C, and
    // deleting C picks B. A single meal has no neighbour, and then no card takes the focus.
    const neighbour = meals?.[place + 1] ?? meals?.[place - 1];
    // A deletion that was declined or failed leaves the focus where it is.
    if (!(await onDelete(meal)) || !neighbour) return;
    setNext(neighbour.id);
    // Reset `next` afterwards: the list mounts a row again when it is scrolled back into view, and would focus it
    // again.
    await wait(ARRIVED_MS);
    setNext(null);
  };

  // The void matters: React takes what an effect returns for its cleanup, and a promise is not
  // one.
  useEffect(() => void day.load(), [day]);

  // With card 7 open, pressing 7 closes it, and pressing 9 opens 9 and closes 7.
  const toggle = (id: MealRecordRow['id']) => setExpanded((open) => (open === id ? null : id));
  // The star goes by the name of the food, so two meals with the same name light up together.
  const card = (meal: MealRecordRow) => (
    <MealCard
      meal={meal}
      userId={userId}
      photo={photos[meal.id]}
      expanded={meal.id === expanded}
      favorite={lit.has(meal.food_name ?? '')}
      onToggle={toggle}
      onPhoto={setPictured}
      onShare={setShared}
      {...actions}
      onDelete={remove}
      arrives={meal.id === next}
    />
  );

  return (
    <Screen
      title={t.manageTodayMeals}
      scrolls={false}
      actions={
        <HeaderButton
          icon="star"
          color={Status.attention}
          label={t.favoritesTitle}
          onPress={() => setSheet({ open: true })}
        />
      }
    >
      <FlatList
        ref={list}
        data={meals}
        initialNumToRender={6}
        keyExtractor={({ id }) => String(id)}
        renderItem={({ item }) =>
          item.id === highlightId ? <HighlightFrame pulse={pulse}>{card(item)}</HighlightFrame> : card(item)
        }
        ItemSeparatorComponent={Gap}
        ListHeaderComponent={
          meals && meals.length + doses.length > 0 ? <DaySummary meals={meals} doses={doses} /> : null
        }
        ListEmptyComponent={
          <LoadState
            state={meals ? 'empty' : failed ? 'failed' : 'loading'}
            text={t.noMealsToday}
            hint={t.goToRecordMeals}
            icon="cutlery"
            onRetry={day.retry}
          />
        }
        ListFooterComponent={doses.length > 0 ? <TakenDoses userId={userId} doses={doses} /> : null}
        ListFooterComponentStyle={styles.doses}
        {...listProps}
        contentContainerStyle={styles.content}
      />
      {shared && (
        <MealShareModal meal={shared} imagePath={photos[shared.id]} onClose={() => setShared(null)} />
      )}
      {pictured && photos[pictured.id] && (
        <PhotoViewer path={photos[pictured.id]} name={pictured.food_name} onClose={() => setPictured(null)} />
      )}
      {sheet && (
        <FavoritesSheet
          visible={sheet.open}
          favorites={day.favorites}
          onClose={() => setSheet({ open: false })}
        />
      )}
    </Screen>
  );
}

/**
 * Defined outside the screen, because a new component at each render would make React mount all
 * the separators again.
 */
const Gap = () => <View style={styles.gap} />;

/**
 * The content grows to at least the height of the list, which gives the empty, loading and failed
 * states the whole area.
 */
const styles = StyleSheet.create({
  content: { flexGrow: 1, padding: Space.l, paddingBottom: Space.xl },
  gap: { height: 10 },
  doses: { marginTop: 10 },
});
