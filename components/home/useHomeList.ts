import { createRef, useEffect, useEffectEvent, useRef, useState } from 'react';
import { type NativeScrollEvent, type NativeSyntheticEvent, type ScrollView, type View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import {
  APP_EVENT_FOCUS_KEY_TARGETS,
  APP_EVENT_REMINDER_TAP,
  onAppEvent,
  onAppEventWithPayload,
  onScrollToTop,
} from '@/lib/tab-events';

/** Up to this scroll position, the list counts as being at its top. */
const TOP = 20;
/** Distance between the status bar and a card that the list scrolls to */
const ABOVE_CARD = 72;
/** Height of a card's title. It may scroll out of view, so that the card's button is not under the floating button. */
const TITLE = 48;
/** Height kept free for the floating button */
const BELOW_CARD = 80;
/** After this time, a card has begun to open. */
const OPENING_MS = 150;

type FoldingCard = 'quickRecord' | 'supplements';

const createAnchors = () => ({
  goal: createRef<View>(),
  quickRecord: createRef<View>(),
  supplements: createRef<View>(),
  hero: createRef<View>(),
  history: createRef<View>(),
  quickActions: createRef<View>(),
  water: createRef<View>(),
  diet: createRef<View>(),
  targets: createRef<View>(),
  vitals: createRef<View>(),
});

/** The list of home's cards: its scroll position, the collapsed cards, and the views that the tour points at. */
export function useHomeList() {
  const scroller = useRef<ScrollView>(null);
  const scrollY = useRef(0);
  const [folded, setFolded] = useState({ quickRecord: true, supplements: true });
  const { top } = useSafeAreaInsets();
  const [anchors] = useState(createAnchors);

  const scrollTo = (y: number) => scroller.current?.scrollTo({ y, animated: true });

  const toggle = (card: FoldingCard) => {
    if (folded[card]) scrollTo(0);
    setFolded({ ...folded, [card]: !folded[card] });
  };

  /** Scrolls to a card, or to a part of one, that has opened outside the visible area. */
  const showWhole = (card: keyof typeof anchors) =>
    anchors[card].current?.measureInWindow((_x, y, _width, height) =>
      scroller.current?.getNativeScrollRef()?.measureInWindow((_left, listTop, _listWidth, listHeight) => {
        const hidden = y + height + BELOW_CARD - (listTop + listHeight);
        if (hidden > 0) scrollTo(scrollY.current + Math.min(hidden, Math.max(0, y - top + TITLE)));
        // A part that closed above the card has moved it up.
        else if (y < top) scrollTo(scrollY.current + Math.max(hidden, y - top));
      }),
    );

  const pressedAgain = useEffectEvent(() => {
    if (scrollY.current > TOP) return scrollTo(0);
    const fold = !(folded.quickRecord && folded.supplements);
    setFolded({ quickRecord: fold, supplements: fold });
  });

  const showTargets = useEffectEvent(() => {
    anchors.targets.current?.measureInWindow((_x, y) =>
      scrollTo(Math.max(0, scrollY.current + y - top - ABOVE_CARD)),
    );
  });

  useEffect(() => {
    let timer: ReturnType<typeof setTimeout> | undefined;
    const stops = [
      onScrollToTop('index', () => pressedAgain()),
      onAppEvent(APP_EVENT_FOCUS_KEY_TARGETS, () => showTargets()),
      onAppEventWithPayload(APP_EVENT_REMINDER_TAP, (tap) => {
        const card: FoldingCard = tap.reminderType === 'supplement' ? 'supplements' : 'quickRecord';
        setFolded((now) => ({ ...now, [card]: false }));
        clearTimeout(timer);
        timer = setTimeout(() => scroller.current?.scrollTo({ y: 0, animated: true }), OPENING_MS);
      }),
    ];
    return () => {
      clearTimeout(timer);
      stops.forEach((stop) => stop());
    };
  }, []);

  const onScroll = ({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) => {
    scrollY.current = nativeEvent.contentOffset.y;
  };

  return { scroller, scrollY, onScroll, anchors, folded, toggle, showWhole };
}

export type HomeList = ReturnType<typeof useHomeList>;
