/*
 * Shows one number of the equation as a coloured bar with the text below it. `Figure` passes its
 * props unchanged to both parts, which are exported so that they can also be used separately.
 */
import { StyleSheet, View } from 'react-native';

import { type Tone, useInk } from '@/components/ui/balance-tones';
import { FitText } from '@/components/ui/FitText';

export interface FigureProps {
  value: number;
  /**
   * What is displayed; the parts here do not read `value`.
   */
  text: string;
  tone: Tone;
  /** Whether this is the result of the equation */
  result?: boolean;
}

/** A number under a short bar of its colour. */
export function Figure(props: FigureProps) {
  return (
    <>
      <FigureBar {...props} />
      <FigureText {...props} />
    </>
  );
}

export const FigureBar = ({ tone }: FigureProps) => (
  <View style={[styles.bar, { backgroundColor: tone.shape }]} />
);

/**
 * The text takes its colour from `useInk`, the bar directly from `tone.shape`, so the two may
 * differ.
 */
export function FigureText({ text, tone, result }: FigureProps) {
  const color = useInk(tone);
  return (
    <FitText weight="xBold" style={[styles.text, result && styles.result, { color }]}>
      {text}
    </FitText>
  );
}

/**
 * `result` overrides just the font size. The line height of 30 stays, which keeps the three
 * columns level.
 */
const styles = StyleSheet.create({
  bar: { width: 24, height: 3, borderRadius: 1.5 },
  text: { fontSize: 21, lineHeight: 30, textAlign: 'center', fontVariant: ['tabular-nums'] },
  result: { fontSize: 24 },
});
