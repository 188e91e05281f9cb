import { LABELS_IN_TEXT, readLabel } from '@/lib/nutrition-parser/labels';
import { UNIT_WORDS } from '@/lib/nutrition/printed-amount';
import { cellsOf, isHeading, isRow, isRule } from '@/lib/utils/markdown-text';

/** Whether a line is a table row with a warning sign. */
export const isWarning = (line: string): boolean => isRow(line) && /[⚠🚨]/u.test(line);
/** Labels of the food's name, and first cells of headings that have no rule below them */
const NAME =
  /^(?:nutrients?|nutrition|项目|营养(?:素|成分))$|^(?:food|dish|meal|item|食物|食品|菜品|菜名?)(?: ?name|名称?|名字)?$|^(?:name|名[称字])$/i;
const PORTION =
  /^(?:(?:estimated|total) )?(?:portion|serving|weight|amount|quantity)(?: size)?$|^(?:食[品物用])?(?:份量|分量|总?重量|净含量)$/i;
/** Words that may stand beside the digits of a value, such as its unit */
const OF_FIGURE = new RegExp(
  `${LABELS_IN_TEXT}|(?:${UNIT_WORDS}|oz|dv|nrv|about|per|[约每份]|左右)(?![a-z])`,
  'gi',
);
const YES_OR_NO = /^(?:yes|no|是|否)?$/i;

const beforeBracket = (cell: string): string => cell.split(/[(（]/, 1)[0].trim();

/** The words of a cell without emojis and Markdown, up to the first bracket or slash */
const wordsOf = (cell: string): string =>
  beforeBracket(cell)
    .split('/', 1)[0]
    .replace(/[^\p{L}\p{N} ]/gu, '')
    .trim();

const isFigure = (cell: string): boolean =>
  YES_OR_NO.test(cell.replace(/[^\p{L}\p{N}]/gu, '')) ||
  (/\d/.test(cell) && !/\p{L}/u.test(cell.replace(OF_FIGURE, '')));

/** Whether a cell is a serving such as "1 bowl" or 2个. "2 kinds of nuts" is not one. */
const isServing = (cell: string): boolean =>
  /^\W*\d[\d\s./–-]*\p{L}*(?: \p{L}+)?$/u.test(beforeBracket(cell));

/** Whether a row has nothing but data of the food. `headings` is empty for a table without headings. */
function isData(cells: string[], headings: string[]): boolean {
  const label = wordsOf(cells[0]);
  if (readLabel(label) || NAME.test(label) || PORTION.test(label)) return true;
  const told = cells.slice(1).map((cell, at) => ({ cell, heading: headings[at + 1] ?? '' }));
  const isOfFood = told.some(
    ({ cell, heading }) => cell && readLabel(heading) && isFigure(beforeBracket(cell)),
  );
  const isAmount = ({ cell, heading }: (typeof told)[number]) =>
    isFigure(cell) || (PORTION.test(wordsOf(heading)) && isServing(cell));
  return isOfFood || (told.some(({ cell }) => cell) && told.every(isAmount));
}

/** Removes table rows with nothing but data of the food. The other rows stay, because they may be warnings. */
export function withoutDataRows(text: string): string {
  const lines = text.split('\n');
  let headings: string[] = [];
  return lines
    .filter((line, at) => {
      if (!isRow(line)) headings = [];
      if (!isRow(line) || isRule(line)) return !isRow(line);
      const cells = cellsOf(line);
      if (isHeading(lines, at)) headings = cells;
      return isWarning(line) || (headings !== cells && !isData(cells, headings));
    })
    .join('\n');
}
