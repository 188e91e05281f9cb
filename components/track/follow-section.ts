import type { RefObject } from 'react';
import type { ScrollView, View } from 'react-native';

import { onTouchOutside } from '@/lib/platform/outside-touch';
import { round } from '@/lib/utils/round';

interface Place {
  list: RefObject<ScrollView | null>;
  /** Where the list's content begins */
  start: RefObject<View | null>;
  section: RefObject<View | null>;
}

const LOOK_MS = 100;
/** After this many looks at the same place, the section is taken to stay there. */
const STEADY_LOOKS = 10;
/** Gives up after this many looks, because the section may be missing. */
const MOST_LOOKS = 200;

/**
 * Scrolls to a section, and again whenever it has moved or grown, because the content around it may still be
 * loading. The first touch ends this, and so does the returned function.
 */
export function followSection({ list, start, section }: Place, animated: boolean): () => void {
  let place = '';
  let steady = 0;
  let looks = 0;
  const look = () => {
    looks += 1;
    if (steady === STEADY_LOOKS || looks === MOST_LOOKS) return stop();
    // Both views are measured in one step, because the list may be moving.
    let top = 0;
    start.current?.measureInWindow((_x, y) => (top = y));
    section.current?.measureInWindow((_x, windowY, _width, height) => {
      const y = round(windowY - top);
      const now = `${y} ${height}`;
      steady = now === place ? steady + 1 : 0;
      if (now !== place) list.current?.scrollTo({ y, animated });
      place = now;
    });
  };
  const timer = setInterval(look, LOOK_MS);
  // With an empty ref, every touch counts as outside.
  const unlisten = onTouchOutside({ current: null }, () => stop());
  const stop = () => {
    clearInterval(timer);
    unlisten();
  };
  return stop;
}
