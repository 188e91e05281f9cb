import { StyleSheet, View } from 'react-native';

import { AppText } from '@/components/ui/AppText';
import { Icon } from '@/components/ui/Icon';
import { AppFonts, CARD_SHADOW } from '@/constants/theme';

/** An area of a picture. All values are shares (0 to 1) of the picture's height or width. */
export interface Area {
  top: number;
  left: number;
  width: number;
  height: number;
}

const percent = (share: number) => `${share * 100}%` as const;
const place = ({ top, left, width, height }: Area) => ({
  position: 'absolute' as const,
  top: percent(top),
  left: percent(left),
  width: percent(width),
  height: percent(height),
});

/** Marks the place to tap. */
export const Ring = ({ area }: { area: Area }) => <View style={[styles.ring, place(area)]} />;

// A phone's settings always look alike, whatever the app's theme.
const INK = '#1c1c1e';
const BAR = '#d8dae0';
const PAGE = '#f2f2f7';
const APPS = ['#34c759', '#ff9500', '#8e8e93', '#0ea5e9'];

interface PictureProps {
  /** Name of the item to tap */
  target: string;
  area: Area;
}

/** The home screen of a phone: the third of its apps is the one to tap. */
export function AppsPicture({ target, area }: PictureProps) {
  return (
    <View style={[styles.page, styles.home]}>
      {APPS.map((color, order) => {
        const left = area.left + (order - 2) * area.width * 0.9;
        const chosen = order === 2;
        return (
          <View key={color} style={[styles.app, place({ ...area, left })]}>
            <View style={[styles.tile, { backgroundColor: color }]}>
              {chosen && <Icon name="cog" size={24} color="#ffffff" />}
            </View>
            {chosen ? <AppText style={styles.appName}>{target}</AppText> : <View style={styles.shortBar} />}
          </View>
        );
      })}
    </View>
  );
}

interface ListProps extends PictureProps {
  /** Number of rows above the item to tap. `below` is the number under it. */
  above: number;
  below: number;
  /** Whether the rows end in switches instead of arrows. */
  switches?: boolean;
}

/** A page of the phone's settings. */
export function ListPicture({ target, area, above, below, switches = false }: ListProps) {
  const rows = Array.from({ length: above + 1 + below }, (_, order) => order - above);
  return (
    <View style={styles.page}>
      {rows.map((row) => (
        <View key={row} style={[styles.row, place({ ...area, top: area.top + row * area.height })]}>
          {!(switches && row === 0) && (
            <View style={[styles.glyph, { backgroundColor: APPS[(row + 4) % 4] }]} />
          )}
          {row === 0 ? <AppText style={styles.name}>{target}</AppText> : <View style={styles.bar} />}
          {switches ? (
            row !== 0 && <View style={styles.switch} />
          ) : (
            <Icon name="chevron-right" size={10} color="#b0b3ba" style={styles.end} />
          )}
        </View>
      ))}
    </View>
  );
}

/** The question about access that an iPhone repeats. The lower button, in `area`, allows; the upper one refuses. */
export function PromptPicture({ area }: { area: Area }) {
  return (
    <View style={[styles.page, styles.prompt]}>
      <View style={styles.heart}>
        <Icon name="heart" size={16} color="#ff2d55" />
      </View>
      {['88%', '70%', '0%', '92%', '84%', '90%', '60%'].map((width, order) => (
        <View key={order} style={[styles.line, { width: width as `${number}%` }]} />
      ))}
      <View style={[styles.choice, styles.refuse, place({ ...area, top: area.top - area.height * 1.2 })]} />
      <View style={[styles.choice, place(area)]}>
        <Icon name="check" size={10} color="#ffffff" />
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  ring: {
    borderWidth: 3,
    borderColor: '#0ea5e9',
    borderRadius: 12,
    backgroundColor: 'rgba(14,165,233,0.10)',
  },
  page: { ...StyleSheet.absoluteFill, backgroundColor: PAGE, overflow: 'hidden' },
  home: { backgroundColor: '#c7d7f5' },
  app: { alignItems: 'center', justifyContent: 'center', gap: 4 },
  tile: { width: 40, height: 40, borderRadius: 10, alignItems: 'center', justifyContent: 'center' },
  appName: { fontSize: 10, lineHeight: 13, color: INK },
  shortBar: { width: 30, height: 5, borderRadius: 3, marginVertical: 4, backgroundColor: '#ffffff' },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    paddingHorizontal: 10,
    backgroundColor: '#ffffff',
    borderBottomWidth: 1,
    borderColor: PAGE,
  },
  glyph: { width: 18, height: 18, borderRadius: 5 },
  name: { fontSize: 13, lineHeight: 18, color: INK, fontFamily: AppFonts.medium },
  bar: { width: '40%', height: 7, borderRadius: 4, backgroundColor: BAR },
  end: { marginLeft: 'auto' },
  switch: { marginLeft: 'auto', width: 26, height: 15, borderRadius: 8, backgroundColor: '#34c759' },
  prompt: { alignItems: 'center', paddingTop: 16, gap: 6, borderRadius: 16, boxShadow: CARD_SHADOW },
  heart: {
    width: 32,
    height: 32,
    borderRadius: 8,
    marginBottom: 6,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: '#ffffff',
  },
  line: { height: 4, borderRadius: 2, backgroundColor: BAR },
  choice: { alignItems: 'center', justifyContent: 'center', borderRadius: 9, backgroundColor: '#007aff' },
  refuse: { backgroundColor: BAR },
});
