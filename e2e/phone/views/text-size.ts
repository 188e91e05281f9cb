/*
 * Estimates the size of a text for Yoga without any font. `measureText` walks the text's nodes
 * once and notes the unwrapped width of each paragraph and the greatest line height. The function
 * it returns only does arithmetic on those, so a text that changes later needs a new one.
 */
import type { MeasureFunction } from 'yoga-layout';

import type { App } from '../app';
import type { ShadowNode } from './tree';

/**
 * Letters in these ranges count as one full font size wide.
 */
const IDEOGRAPH = /[\u2e80-\u9fff\uac00-\ud7af\uf900-\ufaff\uff00-\uff60\u3000-\u303f]/;
/** A rough width of letters and height of lines, as multiples of the font size. */
const WIDTH = 0.55;
const LINE_HEIGHT = 1.2;
const DEFAULT_SIZE = 14;

export const isText = ({ name }: ShadowNode) => name === 'RCTText' || name === 'AndroidTextInput';

/** Measures a text roughly: no journey depends on where exactly a line breaks. */
export function measureText(app: App, node: ShadowNode): MeasureFunction {
  /** The width of each paragraph. */
  const widths = [0];
  // The tallest line of any part counts for all lines.
  let lineHeight = 0;
  const add = (text: string, size: number) => {
    for (const letter of text) {
      if (letter === '\n') widths.push(0);
      else widths[widths.length - 1] += (IDEOGRAPH.test(letter) ? 1 : WIDTH) * size;
    }
  };
  // A part without its own font size takes that of its parent, so the size is handed down.
  const read = (part: ShadowNode, inherited: number) => {
    const props = app.layout.propsOf(part);
    const size = Number(props.fontSize ?? inherited);
    lineHeight = Math.max(lineHeight, Number(props.lineHeight ?? size * LINE_HEIGHT));
    if (part.name === 'RCTRawText') add(part.text, size);
    // An empty field is measured by its placeholder.
    if (part.name === 'AndroidTextInput')
      add(app.fields.textOf(part) || String(props.placeholder ?? ''), size);
    for (const child of part.children) read(child, size);
  };
  read(node, DEFAULT_SIZE);

  // A missing or zero `numberOfLines` means no limit.
  const mostLines = Number(node.props.numberOfLines) || Infinity;
  const { MEASURE_MODE_UNDEFINED, MEASURE_MODE_EXACTLY } = app.phone.yoga;
  return (width, widthMode, height, heightMode) => {
    const limit = widthMode === MEASURE_MODE_UNDEFINED ? Infinity : Math.max(width, 1);
    // An empty paragraph still takes one line. The 0.01 forgives a tiny excess: 200.5 in 200 stays
    // on one line, while 77 in 40 takes two.
    const linesOf = (wanted: number) => Math.max(1, Math.ceil(wanted / limit - 0.01));
    const lines = widths.reduce((sum, wanted) => sum + linesOf(wanted), 0);
    return {
      width: widthMode === MEASURE_MODE_EXACTLY ? width : Math.min(limit, Math.max(...widths)),
      height: heightMode === MEASURE_MODE_EXACTLY ? height : Math.min(lines, mostLines) * lineHeight,
    };
  };
}
