/*
 * Turns today's meal records into a horizontal strip of tiles, with a panel for the tapped record
 * below it. The day is loaded through useMealDay when the screen has focus, while the rows
 * themselves come from useTodayMeals. A tap stores only a record's id, and the panel looks up the
 * row again at each render. Its share action hands back a row, which mounts the share dialog.
 * Without any rows, a prompt that opens the camera takes the place of the strip.
 */
import { useRouter } from 'expo-router';
import { useEffect, useState } from 'react';
import { Pressable, ScrollView, StyleSheet, View } from 'react-native';

import { CollapsiblePanel } from '@/components/home/diet/CollapsiblePanel';
import { LoadingTiles, TILE_HEIGHT } from '@/components/home/diet/LoadingTiles';
import { Tile } from '@/components/home/diet/Tile';
import { texts } from '@/components/home/texts';
import { useMealDay } from '@/components/meals/useMealDay';
import { AppText } from '@/components/ui/AppText';
import { Icon } from '@/components/ui/Icon';
import { lazyView } from '@/components/ui/lazyView';
import { useOpened } from '@/components/ui/useOpened';
import { fade, Radius, Space } from '@/constants/theme';
import { useFocused } from '@/hooks/useFocused';
import { useTexts } from '@/hooks/useTexts';
import { useColors } from '@/hooks/useTheme';
import type { MealRecordRow } from '@/lib/records/meals';
import { APP_EVENT_OPEN_CAMERA, emitAppEvent } from '@/lib/tab-events';
import { useTodayMeals } from '@/lib/today/today-meals';

const MealShareModal = lazyView(
  async () => (await import('@/components/meals/MealShareModal')).MealShareModal,
);

export interface DietDayProps {
  userId: string;
  /** Called when the panel below the tiles or the review in it has opened. */
  onOpened: () => void;
}

/** A tile for each record of the day. A tap opens its details, or the water page. */
export function DietDay({ userId, onOpened }: DietDayProps) {
  const router = useRouter();
  const focused = useFocused();
  const { day, photos, failed, lit } = useMealDay(userId);
  // After midnight, yesterday's tiles stay until the new day is loaded: an empty card would say that nothing was
  // logged.
  const meals = useTodayMeals(userId);
  // Holds the id and not the row, so the panel shows the row as last loaded. If the record has
  // left the list, the lookup finds nothing and the panel gets null.
  const [selected, setSelected] = useState<MealRecordRow['id'] | null>(null);
  // Holds the whole row, so an open share dialog does not depend on the record still being in the
  // list.
  const [shared, setShared] = useState<MealRecordRow | null>(null);

  useEffect(() => {
    // Runs at each return of the focus and not only at mounting, so records added elsewhere
    // appear.
    if (focused) void day.load();
  }, [focused, day]);

  useOpened(selected, onOpened);

  // This must stay below the hooks, which have to run in the same order at each render. Rows that
  // are already there win over a failed reload: the prompt reports a failure only if there are no
  // rows at all.
  if (!meals && !failed) return <LoadingTiles />;

  const press = ({ id, source }: MealRecordRow) => {
    // Water never becomes the selected record. For the others, with A open, a tap on A closes it
    // and a tap on B switches to B.
    if (source === 'quick_water') router.push('/water');
    else setSelected((open) => (open === id ? null : id));
  };

  return (
    <View style={styles.day}>
      {meals?.length ? (
        <ScrollView horizontal showsHorizontalScrollIndicator={false} contentContainerStyle={styles.strip}>
          {meals.map((meal) => (
            <Tile
              key={meal.id}
              meal={meal}
              photo={photos[meal.id]}
              favorite={lit.has(meal.food_name ?? '')}
              selected={meal.id === selected}
              onPress={press}
            />
          ))}
        </ScrollView>
      ) : (
        <NoMeals failed={!meals} />
      )}
      <CollapsiblePanel
        meal={meals?.find(({ id }) => id === selected) ?? null}
        userId={userId}
        onShare={setShared}
        onOpened={onOpened}
      />
      {shared && (
        <MealShareModal meal={shared} imagePath={photos[shared.id]} onClose={() => setShared(null)} />
      )}
    </View>
  );
}

/** Opens the camera, even if the meals could not be loaded. */
function NoMeals({ failed }: { failed: boolean }) {
  const t = useTexts(texts);
  const { tint } = useColors();
  return (
    <Pressable
      role="button"
      onPress={() => emitAppEvent(APP_EVENT_OPEN_CAMERA)}
      style={({ pressed }) => [
        styles.prompt,
        { backgroundColor: fade(tint, 0.08), borderColor: fade(tint, 0.35) },
        pressed && styles.pressed,
      ]}
    >
      <Icon name="camera" size={24} color={tint} />
      <AppText size="small" tone="muted" balanced style={styles.promptText}>
        {failed ? t.notRead : t.todayDietEmpty}
      </AppText>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  day: { paddingBottom: Space.l },
  strip: { gap: 10, paddingHorizontal: Space.l },
  prompt: {
    height: TILE_HEIGHT,
    marginHorizontal: Space.l,
    paddingHorizontal: Space.l,
    borderRadius: Radius.control,
    borderWidth: 1,
    borderStyle: 'dashed',
    alignItems: 'center',
    justifyContent: 'center',
    gap: Space.s,
  },
  promptText: { textAlign: 'center' },
  pressed: { opacity: 0.6 },
});
