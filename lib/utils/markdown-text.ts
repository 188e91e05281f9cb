const RULE = /^\s*([-*_])(?:[ \t]*\1){2,}\s*$/;
/** A row of a table */
export const isRow = (line: string): boolean => /^\s*\|/.test(line);
/** The line below a table's headings, perhaps only its beginning */
export const isRule = (line: string): boolean => /^[\s|:-]+$/.test(line) && line.includes('|');

/** The cells of a table's row, with or without bars at its ends. */
export const cellsOf = (row: string): string[] =>
  row
    .replace(/^\s*\||\|\s*$/g, '')
    .split('|')
    .map((cell) => cell.trim());

/** Writes a table row as "Egg: Calories 78, Protein 6 g". With only two columns the headings are left out. */
function rowText(cells: string[], headings: string[]): string {
  const [first, ...rest] = cells;
  const told = rest.map((cell, at) =>
    (rest.length > 1 && cell ? `${headings[at + 1] ?? ''} ${cell}` : cell).trim(),
  );
  return [first, told.filter(Boolean).join(', ')].filter(Boolean).join(': ');
}

/**
 * Whether the row at `at` contains the headings of a table. While the text is still arriving, the rows below may be
 * missing.
 */
export function isHeading(lines: string[], at: number, isArriving = false): boolean {
  const [below = '', next = ''] = lines.slice(at + 1, at + 3);
  if (!below.trim()) return isArriving && at + 2 >= lines.length;
  return isRule(below) && (isRow(next) || (isArriving && !next.trim() && at + 3 >= lines.length));
}

function tablesToLines(lines: string[], isArriving: boolean): string[] {
  let headings: string[] | null = null;
  return lines.flatMap((line, at) => {
    if (!isRow(line)) {
      headings = null;
      return [line];
    }
    if (isRule(line)) return [];
    if (headings) return [rowText(cellsOf(line), headings)];
    headings = isHeading(lines, at, isArriving) ? cellsOf(line) : [];
    return headings.length > 0 ? [] : [rowText(cellsOf(line), [])];
  });
}

/**
 * Converts Markdown to plain text: lists keep their bullets, and table rows become lines. `isArriving` means that the
 * end of the text is still missing.
 */
export const markdownToText = (markdown: string, isArriving = false): string =>
  tablesToLines(markdown.replace(/<br\s*\/?>/gi, ' ').split(/\r?\n/), isArriving)
    .filter((line) => !RULE.test(line))
    .map((line) =>
      line
        .replace(/^\s*(?:>\s?)+/, '')
        .replace(/^\s*#{1,6}(?:\s+|$)/, '')
        .replace(/^(\s*)[-*+](?:\s+|$)/, '$1• ')
        .replace(/!?\[([^[\]]*)\]\([^()]*\)?/g, '$1')
        .replace(/\*\*|__|~~|`/g, '')
        // Removes the signs of emphasis, but not those in "2 * 3" and `food_name`.
        .replace(/(?<![\d\s])\*|\*(?=[^\s\d])/g, '')
        .replace(/(?<!\w)_(?=\S)|(?<=\S)_(?!\w)/g, '')
        .trimEnd(),
    )
    .join('\n')
    .replace(/\n{3,}/g, '\n\n')
    .trim();
