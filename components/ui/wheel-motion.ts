import { clamp } from '@/lib/utils/clamp';

/** Height of a wheel's rows: item i lies in the centre when the list is scrolled to i × ROW. */
export const ROW = 44;

/**
 * What a wheel remembers between two scrolls, to tell the user's turns from its own moves:
 * only the former are reported to the parent.
 */
export function createWheelMotion() {
  /** The row the list stands on, or moves to by our own doing. */
  let heading = -1;
  /** Whether the list has left that row since. */
  let turned = false;
  /** The row last reported. */
  let reported = -1;

  return {
    heading: () => heading,

    moveTo(index: number) {
      heading = index;
      turned = false;
    },

    scrolled(y: number) {
      if (Math.abs(y - heading * ROW) > 1) turned = true;
    },

    /** The row on which the user left the wheel, or null when the wheel moved by itself. */
    settled(y: number, count: number): number | null {
      if (!turned) return null;
      heading = clamp(Math.round(y / ROW), 0, count - 1);
      turned = false;
      return heading;
    },

    /** Whether the row is news to the parent. */
    isNews(index: number): boolean {
      const news = index !== reported;
      reported = index;
      return news;
    },

    /** The parent shows this row now. Whether the list has to move there. */
    parentChose(index: number): boolean {
      // When the parent turned the wheel away, turning it back by hand is news again.
      if (index !== reported) reported = -1;
      return index !== heading;
    },
  };
}
