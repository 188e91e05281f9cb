/*
 * Turns a segment key into a small drawing by looking up its path data and handing it to
 * `LineDrawing`. The full outline is drawn first and the fainter details over it, in the same
 * colour.
 */
import { Path } from 'react-native-svg';

import { LineDrawing } from '@/components/ui/LineDrawing';

/** `line` is the outline; `faint` holds details that are drawn at half opacity. */
const SHAPES = {
  meal: { line: 'M3 18 H21 M5 18 A7 7 0 0 1 19 18 M12 11 V9', faint: '' },
  water: { line: 'M6 5 H18 L16.5 21 H7.5 Z M9 2 H15', faint: 'M7 12 H17' },
  coffee: {
    line: 'M5 10 H17 V16 A4 4 0 0 1 13 20 H9 A4 4 0 0 1 5 16 Z M17 12 H18 A2.5 2.5 0 0 1 18 17 H17',
    faint: 'M8 7 Q7 5.5 8 4 M11 7 Q10 5.5 11 4 M14 7 Q13 5.5 14 4',
  },
  tea: {
    line: 'M3 11 H17 Q17 19 10 19 Q3 19 3 11 Z M17 12 H18.5 A2.2 2.2 0 0 1 18.5 16.4 H16',
    faint: 'M8 8 Q7 6.5 8 5 M12 8 Q11 6.5 12 5 M5 22 H15',
  },
  beverage: {
    line: 'M7 7 Q7 4 9 4 H15 Q17 4 17 7 V18 Q17 21 15 21 H9 Q7 21 7 18 Z M10 2 H14',
    faint: 'M7 9 H17',
  },
  milk: {
    line: 'M7 9 L9.5 5 H14.5 L17 9 V21 H7 Z M9.5 2.5 H14.5 V5',
    faint: 'M7 12 H17 M12 15 A1.5 1.5 0 1 0 12 18 A1.5 1.5 0 1 0 12 15',
  },
  juice: {
    line: 'M5 5 H19 M6.5 5 L8.5 21 H15.5 L17.5 5',
    faint: 'M12 10 A2.5 2.5 0 1 0 12 15 A2.5 2.5 0 1 0 12 10',
  },
};

/**
 * Derived from the table, so a new shape extends the type by itself. `SEGMENTS` checks its keys
 * against this type, which means that a segment cannot be added without a drawing.
 */
export type IconKey = keyof typeof SHAPES;

/** A small line drawing of what a segment logs. */
export function QuickIcon({ name, size = 14, color }: { name: IconKey; size?: number; color: string }) {
  // A shape without faint details gets no second path.
  const { line, faint } = SHAPES[name];
  return (
    <LineDrawing color={color} size={size} width={2}>
      <Path d={line} />
      {faint && <Path d={faint} opacity={0.5} />}
    </LineDrawing>
  );
}
