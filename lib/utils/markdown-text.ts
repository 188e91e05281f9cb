const RULE = /^\s*([-*_])(?:[ \t]*\1){2,}\s*$/;
const ROW = /^\s*\|/;
const ROW_RULE = /^[\s|:-]+$/;

/** The cells of a table's row, with or without bars at its ends. */
export const cellsOf = (row: string): string[] =>
  row
    .replace(/^\s*\||\|\s*$/g, '')
    .split('|')
    .map((cell) => cell.trim());

/** "Egg: Calories 78, Protein 6 g"; with two columns only, the headings say nothing new. */
function rowText(cells: string[], headings: string[]): string {
  const [first, ...rest] = cells;
  const told = rest.map((cell, at) =>
    (rest.length > 1 && cell ? `${headings[at + 1] ?? ''} ${cell}` : cell).trim(),
  );
  return [first, told.filter(Boolean).join(', ')].filter(Boolean).join(': ');
}

function tablesToLines(lines: string[]): string[] {
  let headings: string[] | null = null;
  return lines.flatMap((line, at) => {
    if (!ROW.test(line)) {
      headings = null;
      return [line];
    }
    if (ROW_RULE.test(line)) return [];
    if (headings) return [rowText(cellsOf(line), headings)];
    headings = [];
    // The headings of a text that still arrives are known by the line below them.
    const below = lines[at + 1];
    if (below !== undefined && !ROW_RULE.test(below)) return [rowText(cellsOf(line), [])];
    headings = cellsOf(line);
    return [];
  });
}

/** Markdown as plain text that reads well: lists keep their points, a table becomes lines. */
export const markdownToText = (markdown: string): string =>
  tablesToLines(markdown.replace(/<br\s*\/?>/gi, ' ').split(/\r?\n/))
    .filter((line) => !RULE.test(line))
    .map((line) =>
      line
        .replace(/^\s*(?:>\s?)+/, '')
        .replace(/^\s*#{1,6}(?:\s+|$)/, '')
        .replace(/^(\s*)[-*+](?:\s+|$)/, '$1• ')
        .replace(/!?\[([^[\]]*)\]\([^()]*\)?/g, '$1')
        .replace(/\*\*|__|~~|`/g, '')
        // Not the signs of "2 * 3" and `food_name`.
        .replace(/(?<![\d\s])\*|\*(?=[^\s\d])/g, '')
        .replace(/(?<!\w)_(?=\S)|(?<=\S)_(?!\w)/g, '')
        .trimEnd(),
    )
    .join('\n')
    .replace(/\n{3,}/g, '\n\n')
    .trim();
