import { quote, type Table } from './catalogue';
import { restError } from './errors';

/** Collects the values of a statement. `add` returns the placeholder for the value. */
export class Params {
  readonly values: unknown[] = [];
  add(value: unknown): string {
    this.values.push(value);
    return `$${this.values.length}`;
  }
}

const COMPARISONS = new Map([
  ['eq', '='],
  ['neq', '<>'],
  ['gt', '>'],
  ['gte', '>='],
  ['lt', '<'],
  ['lte', '<='],
]);
const IS = ['null', 'true', 'false', 'unknown'];

/** Query parameters that are not filters. */
const OTHER_KEYS = new Set(['select', 'order', 'limit', 'offset', 'on_conflict', 'columns', 'apikey']);

const unreadable = (text: string) =>
  restError(400, 'PGRST100', `failed to parse filter (${text})`, 'Unexpected text in the query');

export function columnOf(table: Table, name: string) {
  const column = table.columns.get(name);
  if (!column) throw restError(400, '42703', `column ${table.name}.${name} does not exist`);
  return column;
}

/** Splits at commas outside quotes and brackets. In double quotes a backslash escapes the next character. */
export function splitList(text: string): string[] {
  const parts: string[] = [];
  let part = '';
  let depth = 0;
  let quoted = false;
  for (let i = 0; i < text.length; i++) {
    const char = text[i];
    if (quoted && char === '\\') part += char + (text[++i] ?? '');
    else if (char === ',' && !quoted && depth === 0) {
      parts.push(part);
      part = '';
    } else {
      if (char === '"') quoted = !quoted;
      else if (!quoted && char === '(') depth++;
      else if (!quoted && char === ')') depth--;
      part += char;
    }
  }
  if (quoted || depth !== 0) throw unreadable(text);
  parts.push(part);
  return parts;
}

const unquote = (text: string) => (/^".*"$/s.test(text) ? text.slice(1, -1).replace(/\\(.)/gs, '$1') : text);

const inBrackets = (text: string) => {
  if (!text.startsWith('(') || !text.endsWith(')')) throw unreadable(text);
  return text.slice(1, -1);
};

/** One condition: `eq.5`, `not.is.null`, `in.(a,"b,c")`. */
function condition(table: Table, name: string, text: string, params: Params): string {
  const column = columnOf(table, name);
  const field = `t.${quote(column.name)}`;
  const [, negated, operator, value] = /^(not\.)?([a-z]+)\.(.*)$/s.exec(text) ?? [];
  // The value goes in as text with a cast, so that the database parses it and refuses what does not fit.
  const typed = (item: string) => `${params.add(item)}::text::${column.type}`;
  const plain = () => {
    if (operator === 'is') {
      if (!IS.includes(value.toLowerCase())) throw unreadable(text);
      return `${field} is ${value.toLowerCase()}`;
    }
    if (operator === 'in') {
      const list = inBrackets(value);
      if (list === '') return 'false';
      return `${field} in (${splitList(list)
        .map((item) => typed(unquote(item)))
        .join(', ')})`;
    }
    const comparison = COMPARISONS.get(operator ?? '');
    if (!comparison) throw unreadable(text);
    return `${field} ${comparison} ${typed(value)}`;
  };
  return negated ? `not (${plain()})` : plain();
}

/** A group of conditions such as `(a.is.null,and(b.gt.1,b.lt.5))`, joined by `or` or `and`. */
function group(table: Table, joint: 'or' | 'and', text: string, params: Params): string {
  const parts = splitList(inBrackets(text)).map((part) => {
    const inner = /^(not\.)?(or|and)(\(.*\))$/s.exec(part);
    if (inner) {
      const nested = group(table, inner[2] === 'or' ? 'or' : 'and', inner[3], params);
      return inner[1] ? `not ${nested}` : nested;
    }
    const dot = part.indexOf('.');
    if (dot < 1) throw unreadable(part);
    return condition(table, part.slice(0, dot), unquoteValue(part.slice(dot + 1)), params);
  });
  return `(${parts.join(` ${joint} `)})`;
}

/** Inside a group a value may be quoted because of its commas. */
const unquoteValue = (text: string) =>
  text.replace(/^((?:not\.)?[a-z]+\.)(".*")$/s, (_, head: string, value: string) => head + unquote(value));

/** The `where` part of a query, empty when it filters nothing. */
export function where(table: Table, query: URLSearchParams, params: Params): string {
  const conditions = [...query].flatMap(([key, value]) => {
    if (OTHER_KEYS.has(key)) return [];
    if (key === 'or' || key === 'and') return [group(table, key, value, params)];
    return [condition(table, key, value, params)];
  });
  return conditions.length ? ` where ${conditions.join(' and ')}` : '';
}
