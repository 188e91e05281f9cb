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

/** A cell without pictures and the marks of Markdown, and without what follows in brackets */
const wordsOf = (cell: string): string =>
  cell
    .split(/[(（/]/, 1)[0]
    .replace(/[^\p{L}\p{N} ]/gu, '')
    .trim();

const isFigure = (cell: string): boolean =>
  YES_OR_NO.test(cell.replace(/[^\p{L}\p{N}]/gu, '')) ||
  (/\d/.test(cell) && !/\p{L}/u.test(cell.replace(OF_FIGURE, '')));

function isData([first, ...rest]: string[]): boolean {
  const label = wordsOf(first);
  const told = rest.filter(Boolean);
  return (
    Boolean(readLabel(label)) ||
    NAME.test(label) ||
    PORTION.test(label) ||
    (told.length > 0 && told.every(isFigure))
  );
}

/** The text without those rows of its tables that only tell data of the food. What is left may be a warning. */
export function withoutDataRows(text: string): string {
  const lines = text.split('\n');
  /** The columns for nutrients, in a list of foods */
  let columns: number[] = [];
  return lines
    .filter((line, at) => {
      if (!isRow(line)) columns = [];
      if (!isRow(line) || isRule(line)) return !isRow(line);
      const cells = cellsOf(line);
      if (isHeading(lines, at)) {
        columns = [...cells.keys()].filter((column) => column > 0 && readLabel(cells[column]));
        return isWarning(line);
      }
      const isFood = columns.some((column) => cells[column] && isFigure(cells[column].split(/[(（]/, 1)[0]));
      return isWarning(line) || !(isFood || isData(cells));
    })
    .join('\n');
}
