import { useEffect, useRef, useState } from 'react';
import { StyleSheet, View, type StyleProp, type TextStyle, type ViewStyle } from 'react-native';
import Animated, {
  cancelAnimation,
  Easing,
  useAnimatedStyle,
  useSharedValue,
  withTiming,
  type SharedValue,
} from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';

import { AppText } from '@/components/ui/AppText';
import { useTextLines, type TextLine } from '@/lib/platform/text-lines';

const MS_PER_CHARACTER = { en: 15, other: 30 };

interface Props {
  text?: string | null;
  /** English text appears twice as fast, since a letter says less than a Chinese character. */
  locale: string;
  /** False shows the whole text at once. */
  active?: boolean;
  style?: StyleProp<TextStyle>;
  /** Shows a caret in this colour at the end of the text that is visible so far. */
  caretColor?: string;
}

/** Shows a text as if it were being typed. A text that grows while it streams in continues from where it was. */
export function FadeInText({ text, locale, active = true, style, caretColor }: Props) {
  return text ? <Reveal {...{ text, locale, active, style, caretColor }} /> : null;
}

function Reveal({ text, locale, active, style, caretColor }: Props & { text: string; active: boolean }) {
  const rate = locale === 'en' ? MS_PER_CHARACTER.en : MS_PER_CHARACTER.other;
  /** Number of characters uncovered so far. */
  const progress = useSharedValue(0);
  const started = useRef('');
  const [finished, setFinished] = useState('');
  const [lines, setLines] = useState<TextLine[]>([]);
  const [offset, setOffset] = useState({ x: 0, y: 0 });
  const measured = useTextLines(text, setLines);

  if (!active && finished !== '') setFinished('');
  const revealing = active && finished !== text;

  useEffect(() => {
    if (!active) {
      cancelAnimation(progress);
      started.current = '';
      return;
    }
    if (text === started.current) return;
    const grown = started.current !== '' && text.startsWith(started.current);
    const from = grown ? Math.min(progress.get(), text.length) : 0;
    started.current = text;
    progress.set(from);
    progress.set(
      withTiming(text.length, { duration: (text.length - from) * rate, easing: Easing.linear }, (done) => {
        'worklet';
        if (done) scheduleOnRN(setFinished, text);
      }),
    );
  }, [text, active, rate, progress]);

  const { box, letters } = splitStyle(style);
  let start = 0;
  return (
    <View style={box}>
      <AppText
        {...measured}
        style={[letters, revealing && styles.covered]}
        onLayout={({ nativeEvent: { layout } }) => {
          if (layout.x !== offset.x || layout.y !== offset.y) setOffset({ x: layout.x, y: layout.y });
        }}
      >
        {text}
      </AppText>
      {revealing &&
        lines.map((line, index) => {
          const own = start;
          start += line.text.length;
          return (
            <LineReveal key={index} {...{ line, offset, progress, caretColor }} start={own} style={letters} />
          );
        })}
    </View>
  );
}

interface LineProps {
  line: TextLine;
  /** Position of the text in its box, in points. */
  offset: { x: number; y: number };
  /** Number of characters before this line. */
  start: number;
  progress: SharedValue<number>;
  style: TextStyle;
  caretColor?: string;
}

function LineReveal({ line, offset, start, progress, style, caretColor }: LineProps) {
  const length = Math.max(1, line.text.length);
  const width = line.width + 2;
  const strip = useAnimatedStyle(() => {
    const share = Math.min(1, Math.max(0, (progress.get() - start) / length));
    return { width: share * width, opacity: share > 0 ? 1 : 0 };
  });
  const caret = useAnimatedStyle(() => {
    const share = (progress.get() - start) / length;
    return { opacity: share > 0 && share < 1 ? 1 : 0, transform: [{ translateX: share * line.width }] };
  });
  const place = { left: offset.x + line.x, top: offset.y + line.y, width: width + 12, height: line.height };
  return (
    <View aria-hidden style={[styles.line, place]}>
      <Animated.View style={[styles.strip, strip]}>
        <View style={{ width: width + 8 }}>
          <AppText numberOfLines={1} ellipsizeMode="clip" style={[style, styles.bare]}>
            {/* Browsers merge several spaces in a single-line text and drop leading ones, but keep non-breaking
                spaces. */}
            {line.text.replace(/[\r\n]+$/, '').replaceAll(' ', '\u00a0')}
          </AppText>
        </View>
      </Animated.View>
      {caretColor && (
        <Animated.View style={[styles.caret, caret]}>
          <AppText style={[style, styles.bare, { color: caretColor }]}>▍</AppText>
        </Animated.View>
      )}
    </View>
  );
}

/** Style keys that apply to the box. All others apply to the text. */
const BOX_KEYS = new Set(
  (
    'position top bottom left right start end zIndex margin marginTop marginBottom marginLeft marginRight ' +
    'marginHorizontal marginVertical marginStart marginEnd padding paddingTop paddingBottom paddingLeft paddingRight ' +
    'paddingHorizontal paddingVertical paddingStart paddingEnd flex flexGrow flexShrink flexBasis alignSelf width ' +
    'maxWidth minWidth'
  ).split(' '),
);

function splitStyle(style: StyleProp<TextStyle>): { box: ViewStyle; letters: TextStyle } {
  const entries = Object.entries(StyleSheet.flatten(style) ?? {});
  return {
    box: Object.fromEntries(entries.filter(([key]) => BOX_KEYS.has(key))),
    letters: {
      // Android adds padding above the first line of a text, so lines drawn one by one would be lower than in the whole
      // text.
      includeFontPadding: false,
      ...Object.fromEntries(entries.filter(([key]) => !BOX_KEYS.has(key))),
    },
  };
}

const styles = StyleSheet.create({
  // Transparent instead of hidden, so that screen readers can read the whole text at once.
  covered: { color: 'transparent' },
  line: { position: 'absolute', pointerEvents: 'none' },
  strip: { position: 'absolute', left: 0, top: 0, bottom: 0, overflow: 'hidden' },
  caret: { position: 'absolute', left: 0, top: 0 },
  bare: { textAlign: 'left' },
});
