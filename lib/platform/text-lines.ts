import type { TextProps } from 'react-native';

export interface TextLine {
  /** The line's text, including the line breaks at its end. */
  text: string;
  x: number;
  y: number;
  width: number;
  height: number;
}

/** Props for a text that report its lines after each change. */
export function useTextLines(_text: string, onLines: (lines: TextLine[]) => void): TextProps {
  return { onTextLayout: (event) => onLines(event.nativeEvent.lines) };
}
