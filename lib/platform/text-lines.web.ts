import { useEffectEvent, useLayoutEffect, useRef, type Ref } from 'react';
import type { Text as NativeText } from 'react-native';

import type { TextLine } from './text-lines';

/** The browser does not report its lines, so they are derived from the position of each character. */
function measure(element: HTMLElement): TextLine[] {
  const node = element.firstChild;
  if (!(node instanceof Text)) return [];
  const box = element.getBoundingClientRect();
  const lineHeight = parseFloat(getComputedStyle(element).lineHeight);
  const lines: TextLine[] = [];
  const range = document.createRange();
  let line: TextLine | undefined;
  let broken = true;
  let at = 0;
  for (const character of node.data) {
    range.setStart(node, at);
    range.setEnd(node, (at += character.length));
    const { left, top, width, height } = range.getBoundingClientRect();
    const boxHeight = lineHeight || height;
    const y = top - box.top + (height - boxHeight) / 2;
    if (!line || broken || (height > 0 && y > line.y + boxHeight / 2)) {
      line = { text: '', x: left - box.left, y, width: 0, height: boxHeight };
      lines.push(line);
    }
    line.text += character;
    // Blanks at the end of a wrapped line have no width.
    if (width > 0) line.width = Math.max(line.width, left + width - box.left - line.x);
    broken = character === '\n';
  }
  return lines;
}

export function useTextLines(text: string, onLines: (lines: TextLine[]) => void): { ref: Ref<NativeText> } {
  const ref = useRef<NativeText>(null);
  const tell = useEffectEvent(onLines);
  useLayoutEffect(() => {
    const element = ref.current as unknown as HTMLElement | null;
    if (!element || text === '') return;
    const report = () => tell(measure(element));
    report();
    const observer = new ResizeObserver(report);
    observer.observe(element);
    // The app's typeface may arrive after the first layout.
    document.fonts?.ready.then(report);
    return () => observer.disconnect();
  }, [text]);
  return { ref };
}
