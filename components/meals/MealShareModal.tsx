/*
 * Draws a meal's card over a dimmed screen and turns that same card into a picture. The ref made
 * here goes to ShareCard, which puts it on its outermost view, and a press on the share button has
 * that view captured and the result passed on to be shared. Whether the overlay is shown is up to
 * the parent: it is visible as long as it is mounted, and both the cancel button and a press on
 * the backdrop call onClose.
 */
import { useRef } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { CARD_WIDTH, ShareCard } from '@/components/meals/ShareCard';
import { Button } from '@/components/ui/Button';
import { Backdrop, Overlay } from '@/components/ui/Overlay';
import { Space } from '@/constants/theme';
import { useOneAtATime } from '@/hooks/useOneAtATime';
import { useTexts } from '@/hooks/useTexts';
import { TextLimit } from '@/hooks/useTextScale';
import { shareImage } from '@/lib/platform/share';
import { captureView } from '@/lib/platform/view-capture';
import type { MealRecordRow } from '@/lib/records/meals';

interface Props {
  meal: MealRecordRow;
  /** Path of the photo in the storage */
  imagePath?: string;
  onClose: () => void;
}

/** Shows a meal as a card, and shares the card as a picture. */
export function MealShareModal({ meal, imagePath, onClose }: Props) {
  const t = useTexts();
  const { top, bottom } = useSafeAreaInsets();
  // Null until ShareCard has mounted its view, so it is read when the button is pressed and not
  // while rendering.
  const card = useRef<View>(null);
  const { busy, run } = useOneAtATime();

  const share = async () => {
    const picture = await captureView(card.current);
    // If the capture fails, nothing is shared and no message appears. The modal stays open in
    // either case, so the user can press again or cancel.
    if (picture.success) await shareImage(picture.data);
  };

  return (
    <Overlay visible fade label={t.shareAction} onClose={onClose}>
      <Backdrop color="rgba(0,0,0,0.72)" onPress={onClose} />
      <View style={[styles.content, { paddingTop: Space.xl + top, paddingBottom: Space.xl + bottom }]}>
        {/* A card that is too high scrolls, so that the buttons stay in view. */}
        <ScrollView bounces={false} showsVerticalScrollIndicator={false} style={styles.scroller}>
          <TextLimit>
            <ShareCard ref={card} meal={meal} photo={imagePath} />
          </TextLimit>
        </ScrollView>
        <View style={styles.buttons}>
          <Button kind="outline" label={t.cancel} color="#ffffff" onPress={onClose} style={styles.cancel} />
          <Button
            icon="share-alt"
            label={t.shareAction}
            busy={busy}
            colors={['#6366f1', '#6366f1']}
            onPress={() => run(share)}
            style={styles.share}
          />
        </View>
      </View>
    </Overlay>
  );
}

/**
 * The content lies over the backdrop, and box-none lets presses beside the card and the buttons
 * reach that backdrop. The scroller may shrink but not grow, so a low card stays centred.
 */
const styles = StyleSheet.create({
  content: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    gap: Space.l,
    pointerEvents: 'box-none',
  },
  scroller: { flexGrow: 0, flexShrink: 1 },
  buttons: { flexDirection: 'row', width: CARD_WIDTH, gap: Space.m },
  cancel: { flex: 1, borderColor: 'rgba(255,255,255,0.4)', backgroundColor: 'rgba(0,0,0,0.5)' },
  share: { flex: 2 },
});
