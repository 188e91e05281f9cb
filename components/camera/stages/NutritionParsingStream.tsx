import { useEffect, useEffectEvent, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, { cubicBezier, useReducedMotion } from 'react-native-reanimated';

import { CameraColors } from '@/components/camera/look';
import { NutritionTips, type Tip } from '@/components/camera/stages/NutritionTips';
import {
  FIRST_NAME_MS,
  fitStream,
  nextNameMs,
  NUTRITION_PARSE_ITEMS,
  panelHeight,
  ROW_HEIGHT,
  rowOpacity,
  streamHeight,
} from '@/components/camera/stages/parse-stream';
import { texts } from '@/components/camera/stages/texts';
import { ThinkingWave } from '@/components/camera/ThinkingWave';
import { AppText } from '@/components/ui/AppText';
import { Live } from '@/components/ui/Live';
import { fmt } from '@/constants/i18n';
import { fade, Radius } from '@/constants/theme';
import { useLanguage, useTexts } from '@/hooks/useTexts';

interface Props {
  /** Whether the result has arrived. The remaining names then pass quickly. */
  done: boolean;
  tips: readonly Tip[];
  /** The largest number of rows and lines. Fewer are shown when there is little height. */
  rows?: number;
  tipLines?: number;
}

const ALL = NUTRITION_PARSE_ITEMS.length;

/**
 * Ticks off the nutrients one by one while the AI analyses a meal, with a tip below. The pace does not follow the AI's
 * actual progress.
 */
export function NutritionParsingStream({ done, tips, rows = 6, tipLines = 3 }: Props) {
  const t = useTexts(texts);
  const shown = useNamesShown(done);
  const compact = rows < 6 || tipLines < 3;
  const gap = compact ? 12 : 34;
  const wanted = { rows, tipLines: tips.length > 0 ? tipLines : 0 };
  const wantedHeight = streamHeight(wanted, gap);
  const [height, setHeight] = useState(wantedHeight);
  const fitting = fitStream(height, wanted, gap);
  return (
    <View
      style={[styles.stream, { height: wantedHeight, marginTop: compact ? 4 : 10 }]}
      onLayout={({ nativeEvent }) => setHeight(nativeEvent.layout.height)}
    >
      <View style={[styles.panel, { height: panelHeight(fitting.rows) }]}>
        <AppText weight="medium" style={styles.counter}>
          {fmt(t.parsingCount, { n: shown, all: ALL })}
        </AppText>
        <Rows shown={shown} rows={fitting.rows} />
        {shown === ALL && !done && <Finalizing />}
      </View>
      {fitting.tipLines > 0 && (
        <NutritionTips tips={tips} lines={fitting.tipLines} style={{ marginTop: gap }} />
      )}
    </View>
  );
}

function useNamesShown(done: boolean): number {
  const [shown, setShown] = useState(0);
  const wait = useEffectEvent(() => (shown === 0 ? FIRST_NAME_MS : nextNameMs(done, Math.random())));
  useEffect(() => {
    if (shown === ALL) return;
    const timer = setTimeout(() => setShown(shown + 1), wait());
    return () => clearTimeout(timer);
  }, [shown]);
  return shown;
}

/**
 * The last names, the newest at the bottom. They belong to one list that moves up behind a window. The next name is
 * already rendered below the window, and the one that has left it stays rendered for a moment.
 */
function Rows({ shown, rows }: { shown: number; rows: number }) {
  const still = useReducedMotion();
  const first = Math.max(0, shown - rows - 1);
  return (
    <View aria-hidden style={[styles.window, { height: rows * ROW_HEIGHT }]}>
      <Animated.View
        style={{
          transform: [{ translateY: (rows - shown) * ROW_HEIGHT }],
          transitionProperty: 'transform',
          transitionDuration: still ? 0 : 170,
          transitionTimingFunction: easeOut,
        }}
      >
        {NUTRITION_PARSE_ITEMS.slice(first, shown + 1).map((_, index) => (
          <Row key={first + index} index={first + index} above={shown - 1 - first - index} />
        ))}
      </Animated.View>
    </View>
  );
}

const easeOut = cubicBezier(0.25, 0.46, 0.45, 0.94);

/** `above` is the number of places over the newest row: 0 for the newest row itself, -1 for the next one. */
function Row({ index, above }: { index: number; above: number }) {
  const t = useTexts(texts);
  const language = useLanguage();
  const working = above <= 0 && index < ALL - 1;
  return (
    <View style={[styles.row, { top: index * ROW_HEIGHT, opacity: rowOpacity(above) }]}>
      <AppText weight="bold" style={styles.marker}>
        {working ? '▸' : '✓'}
      </AppText>
      <AppText numberOfLines={1} style={styles.name}>
        {NUTRITION_PARSE_ITEMS[index][language]}
      </AppText>
      <AppText style={styles.status}>{working ? t.parsing : t.parsed}</AppText>
    </View>
  );
}

const pulse = {
  animationName: { from: { opacity: 1 }, to: { opacity: 0.4 } },
  animationDuration: 700,
  animationDirection: 'alternate',
  animationIterationCount: 'infinite',
} as const;

/** Shown when all names are ticked off but the AI is still working, which may take a minute. */
function Finalizing() {
  const t = useTexts(texts);
  const still = useReducedMotion();
  return (
    <View style={styles.finalizing}>
      <ThinkingWave />
      <Animated.View style={!still && pulse}>
        <Live>
          <AppText weight="medium" style={styles.finalizingText}>
            {t.finalizing}
          </AppText>
        </Live>
      </Animated.View>
    </View>
  );
}

const styles = StyleSheet.create({
  // The stream shrinks when the content above needs the height.
  stream: { flexShrink: 1, minHeight: 0, width: '100%', maxWidth: 340, overflow: 'hidden' },
  panel: {
    paddingHorizontal: 16,
    paddingTop: 10,
    borderRadius: Radius.card,
    borderWidth: 1,
    borderColor: fade(CameraColors.accent, 0.28),
    backgroundColor: CameraColors.panel,
    overflow: 'hidden',
  },
  counter: {
    fontSize: 13,
    lineHeight: 18,
    marginBottom: 8,
    textAlign: 'center',
    color: CameraColors.lightAccent,
  },
  window: { overflow: 'hidden' },
  row: {
    position: 'absolute',
    left: 0,
    right: 0,
    height: ROW_HEIGHT,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
  },
  marker: { width: 14, fontSize: 13, textAlign: 'center', color: CameraColors.success },
  name: { flex: 1, fontSize: 14, color: CameraColors.text },
  status: { fontSize: 11.5, color: CameraColors.text, opacity: 0.85 },
  finalizing: {
    ...StyleSheet.absoluteFill,
    flexDirection: 'row',
    gap: 10,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: 'rgba(10,10,26,0.88)',
    pointerEvents: 'none',
  },
  finalizingText: { fontSize: 15, color: CameraColors.amber },
});
