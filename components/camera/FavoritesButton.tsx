/*
 * Offers a button that opens a sheet of favourite meals and hands the chosen one to the caller.
 * The sheet is loaded and mounted on the first tap; after that, closing it only sets its
 * visibility to false.
 */
import { useState } from 'react';

import { texts } from '@/components/camera/texts';
import { WordsButton } from '@/components/camera/WordsButton';
import { lazyView } from '@/components/ui/lazyView';
import { useTexts } from '@/hooks/useTexts';
import type { CameraProps } from '@/lib/food-recognition/types';
import { createFavorites } from '@/lib/meals/favorites';
import { haptic } from '@/lib/platform/haptics';

/**
 * The dynamic import keeps the sheet's module from being loaded until the sheet is first needed.
 */
const FavoritesSheet = lazyView(
  async () => (await import('@/components/meals/FavoritesSheet')).FavoritesSheet,
);

interface Props {
  userId: string;
  onApply: NonNullable<CameraProps['onApplyFavorite']>;
}

/** Opens the favourite meals, which can be logged again without a photo. */
export function FavoritesButton({ userId, onApply }: Props) {
  const t = useTexts(texts);
  // Created once per mount, so each opening of the sheet works with the same object.
  const [favorites] = useState(() => createFavorites(userId));
  /** Null until the sheet is opened for the first time. */
  const [sheet, setSheet] = useState<{ open: boolean } | null>(null);
  return (
    <>
      <WordsButton
        icon="star"
        label={t.favoritesTitle}
        onPress={() => {
          // A new object on each tap, also after the sheet was closed, so the state always changes
          // and the sheet shows again.
          haptic('light');
          setSheet({ open: true });
        }}
      />
      {sheet && (
        <FavoritesSheet
          visible={sheet.open}
          favorites={favorites}
          onPick={({ food_data, image_path }) => {
            haptic('light');
            onApply(food_data, image_path);
          }}
          onClose={() => setSheet({ open: false })}
        />
      )}
    </>
  );
}
