/**
 * Turns article text into typed blocks whose text is split into plain and bold nodes. Blank lines
 * part the content into pieces. A piece is cut at its headings, and what lies around them goes
 * back through parseBlocks until no heading is left. The rest becomes at most one paragraph and
 * one list, with parseInline splitting the text of both.
 */
export interface InlineNode {
  type: 'text' | 'bold';
  text: string;
}

export type MarkdownBlock =
  | { type: 'h2' | 'h3' | 'h4' | 'paragraph'; nodes: InlineNode[] }
  | { type: 'ul' | 'ol'; items: InlineNode[][] };

const HEADING = /^(#{2,4}) /;
const NUMBER = /^\d+\. /;
const MARKER = /^(?:- |• |\d+\. )/;

/** Splits a line at its **bold** parts. Other marks stay in the text. */
export function parseInline(text: string): InlineNode[] {
  // Splitting with one capture group puts the captured text at odd indexes: "a **b**" gives "a ",
  // "b" and "", and the empty end is dropped.
  const nodes: InlineNode[] = text
    .split(/\*\*([^*]+)\*\*/)
    .map((part, index) => ({ type: index % 2 ? 'bold' : 'text', text: part }) as const)
    .filter((node) => node.text !== '');
  return nodes.length > 0 ? nodes : [{ type: 'text', text: '' }];
}

/** Reads the small markdown in which the articles are written: headings, paragraphs and lists. */
export const parseBlocks = (content: string): MarkdownBlock[] => content.split(/\n{2,}/).flatMap(parsePiece);

function parsePiece(piece: string): MarkdownBlock[] {
  const lines = piece.trim().split('\n');
  const lead = lines[0].trim();
  if (lead === '') return [];

  const marks = HEADING.exec(lead)?.[1];
  if (marks) {
    // The cast holds because HEADING matches two to four marks.
    const type = ({ 2: 'h2', 3: 'h3', 4: 'h4' } as const)[marks.length as 2 | 3 | 4];
    const heading = { type, nodes: parseInline(lead.slice(marks.length + 1)) };
    return [heading, ...parseBlocks(lines.slice(1).join('\n'))];
  }
  const next = lines.findIndex((line) => HEADING.test(line.trim()));
  // Zero cannot occur, since a heading in the first line has returned above. Both halves are
  // therefore shorter than the piece, and the recursion ends.
  if (next > 0) {
    return [...parseBlocks(lines.slice(0, next).join('\n')), ...parseBlocks(lines.slice(next).join('\n'))];
  }

  const listed = lines.map((line) => line.trim()).filter((line) => MARKER.test(line));
  const texts = lines.filter((line) => !MARKER.test(line.trim()));
  const blocks: MarkdownBlock[] = [];
  // Text comes before the list, wherever its lines are.
  const text = texts.join(listed.length > 0 ? ' ' : '\n').trim();
  if (texts.length > 0) blocks.push({ type: 'paragraph', nodes: parseInline(text) });
  if (listed.length > 0) {
    blocks.push({
      type: NUMBER.test(listed[0]) ? 'ol' : 'ul',
      items: listed.map((line) => parseInline(line.replace(MARKER, ''))),
    });
  }
  return blocks;
}
