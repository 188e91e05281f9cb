import type { TextProps } from 'react-native';

export interface TextLine {
  /** With the line breaks that end it. */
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
