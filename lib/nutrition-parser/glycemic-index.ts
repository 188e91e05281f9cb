import { round } from '@/lib/utils/round';

// Two neighbouring parts of a pattern must not both accept blanks. Otherwise every split of a long run of blanks would
// be tried.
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

/** Reads the glycemic index from a Chinese text: a number, the middle of a range, or a level such as 低. 0 if none. */
export function extractGIValue(text: string): number {
  const range = firstMatch(RANGES, text);
  if (range) return finiteWhole((Number(range[1]) + Number(range[2])) / 2);
  const single = firstMatch(NUMBERS, text);
  if (single) return finiteWhole(Number(single[1]));
  const level = firstMatch(LEVELS, text);
  return level ? LEVEL_VALUES[level[1]] : 0;
}

const finiteWhole = (value: number) => (Number.isFinite(value) ? round(value) : 0);
