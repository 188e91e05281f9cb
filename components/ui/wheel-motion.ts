import { clamp } from '@/lib/utils/clamp';

/** Height of a wheel's rows: item i lies in the centre when the list is scrolled to i × ROW. */
export const ROW = 44;

/**
 * Distinguishes the user's turns of a wheel from moves that the app makes. Only the user's turns are reported to the
 * parent.
 */
export function createWheelMotion() {
  /** The row on which the list rests, or to which the app moves it. */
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

    /** Whether the row differs from the last reported one. It counts as reported from now on. */
    isNews(index: number): boolean {
      const news = index !== reported;
      reported = index;
      return news;
    },

    /** Notes that the parent has chosen this row. Returns whether the list has to move there. */
    parentChose(index: number): boolean {
      // After the parent has turned the wheel away, turning it back by hand has to be reported again.
      if (index !== reported) reported = -1;
      return index !== heading;
    },
  };
}
