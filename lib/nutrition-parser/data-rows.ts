import { LABELS_IN_TEXT, readLabel } from '@/lib/nutrition-parser/labels';
import { UNIT_WORDS } from '@/lib/nutrition/printed-amount';
import { cellsOf, isHeading, isRow, isRule } from '@/lib/utils/markdown-text';

/** A row with a sign of warning, whatever else it tells */
export const isWarning = (line: string): boolean => isRow(line) && /[⚠🚨]/u.test(line);
/** Labels of the food's name, and of headings without a line below them */
const NAME =
  /^(?:nutrients?|nutrition|项目|营养(?:素|成分))$|^(?:food|dish|meal|item|食物|食品|菜品|菜名?)(?: ?name|名称?|名字)?$|^(?:name|名[称字])$/i;
const PORTION =
  /^(?:(?:estimated|total) )?(?:portion|serving|weight|amount|quantity)(?: size)?$|^(?:食[品物用])?(?:份量|分量|总?重量|净含量)$/i;
/** What stands with the digits of a figure */
const OF_FIGURE = new RegExp(
  `${LABELS_IN_TEXT}|(?:${UNIT_WORDS}|oz|dv|nrv|about|per|[约每份]|左右)(?![a-z])`,
  'gi',
);
const YES_OR_NO = /^(?:yes|no|是|否)?$/i;

const beforeBracket = (cell: string): string => cell.split(/[(（]/, 1)[0].trim();

/** A cell without pictures and the marks of Markdown, and without what follows in brackets */
const wordsOf = (cell: string): string =>
  beforeBracket(cell)
    .split('/', 1)[0]
    .replace(/[^\p{L}\p{N} ]/gu, '')
    .trim();

const isFigure = (cell: string): boolean =>
  YES_OR_NO.test(cell.replace(/[^\p{L}\p{N}]/gu, '')) ||
  (/\d/.test(cell) && !/\p{L}/u.test(cell.replace(OF_FIGURE, '')));

/** "1 bowl", 2个, not "2 kinds of nuts" */
const isServing = (cell: string): boolean =>
  /^\W*\d[\d\s./–-]*\p{L}*(?: \p{L}+)?$/u.test(beforeBracket(cell));

/** Whether a row tells data of the food. The headings are those of its table, if it has any. */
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

/** The text without those rows of its tables that only tell data of the food. What is left may be a warning. */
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
