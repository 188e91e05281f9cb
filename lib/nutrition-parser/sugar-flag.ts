import { isRecord, parseJson } from '@/lib/utils/json';
import { fencedText } from '@/lib/utils/json-finder';

/** Whether the table says that the food may contain added sugar. */
export function detectSugarFlag(text: string): boolean {
  return /\|\s*可能加糖\s*\|([^|\n]*)\|/.exec(text)?.[1].includes('是') ?? false;
}

export const stripSugarFlagRow = (text: string): string =>
  text.replace(/(?:\|[^\S\n]*)?可能加糖\s*\|.*(?:\r?\n)?/g, '');

/** The flag in the JSON data, or else the one in the table. */
export function detectSugarFlagUnified(text: string): boolean {
  const data = parseJson(fencedText(text, 'json'));
  return isRecord(data) && typeof data.sugar_flag === 'boolean' ? data.sugar_flag : detectSugarFlag(text);
}
