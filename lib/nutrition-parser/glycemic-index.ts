import { round } from '@/lib/utils/round';

// Each blank can be taken by one part of a pattern only: two neighbours that both accept blanks
// would try every split of a long run of them.
const LABEL = 'GI值?';
const CELL = `\\|\\s*${LABEL}\\s*\\|\\s*`;
const TEXT = `${LABEL}[：:\\s]*`;
const NUMBER = '(\\d+(?:\\.\\d+)?)';
const ABOUT = '(?:[约~]\\s*)?';
const PAREN = '(?:[（(]\\s*)?';
const RANGE = `(?:(?:[低中高]等?|等)\\s*)?${PAREN}${NUMBER}\\s*[-~]\\s*${NUMBER}`;

const pattern = (source: string) => new RegExp(source, 'i');

const RANGES = [pattern(CELL + RANGE), pattern(TEXT + RANGE)];
const NUMBERS = [
  pattern(CELL + ABOUT + NUMBER),
  pattern(`${CELL}[低中高]等?\\s*${PAREN}${NUMBER}`),
  pattern(TEXT + ABOUT + NUMBER),
];
const LEVELS = [pattern(`${CELL}(低|中等|中|高)\\s*\\|`), pattern(`${TEXT}(低|中|高)`)];

const LEVEL_VALUES: Record<string, number> = { 低: 40, 中: 60, 中等: 60, 高: 80 };

function firstMatch(patterns: RegExp[], text: string): RegExpExecArray | null {
  for (const one of patterns) {
    const match = one.exec(text);
    if (match) return match;
  }
  return null;
}

/** The glycemic index that a Chinese text names: the middle of a range, a number, or a level word's value; else 0. */
export function extractGIValue(text: string): number {
  const range = firstMatch(RANGES, text);
  if (range) return finiteWhole((Number(range[1]) + Number(range[2])) / 2);
  const single = firstMatch(NUMBERS, text);
  if (single) return finiteWhole(Number(single[1]));
  const level = firstMatch(LEVELS, text);
  return level ? LEVEL_VALUES[level[1]] : 0;
}

const finiteWhole = (value: number) => (Number.isFinite(value) ? round(value) : 0);
