/*
 * Extracts the definitions of Expo modules from Kotlin source text with patterns and bracket
 * matching, without a real parser. For each package, readExpoSpecs joins the sources to collect
 * string constants and enums, then passes the block of each ModuleDefinition to readDefinition.
 * That function walks the statements from statementsOf and calls itself for the bodies of views
 * and classes. Comments are removed first, so that brackets and words in them can't mislead the
 * patterns. A type that can't be determined becomes `?`.
 */
import { existsSync, readdirSync, readFileSync } from 'node:fs';
import path from 'node:path';

import { packages } from './packages';

/** What the Kotlin definition of a module, or of one of its views, declares. */
export interface ExpoDefinition {
  name?: string;
  functions: Record<string, { isAsync: boolean; parameters: string[] }>;
  classes: string[];
  views: ExpoDefinition[];
  /** A view's properties with their types, and its events. */
  props: Record<string, string>;
  events: string[];
}

export interface ExpoSpecs {
  expoModules: Record<string, ExpoDefinition>;
  /** The texts or numbers that an enum accepts, by the enum's name. */
  enums: Record<string, unknown[]>;
}

/** The position of the bracket that closes the one at `start`. Brackets in string literals don't count. */
function closingOf(source: string, start: number): number {
  // `start` must be at a `(` or `{`. Just that kind of bracket is counted: in `(a(b)c)`, starting
  // at 0, the depth goes 1, 2, 1, 0 and the result is 6. An unclosed bracket gives the length of
  // the source, so callers slice to the end.
  const [open, close] = [source[start], source[start] === '(' ? ')' : '}'];
  let depth = 0;
  for (let i = start; i < source.length; i++) {
    if (source[i] === '"') {
      // Stops on the closing quote, which the outer loop then steps over. A backslash skips the
      // next character, so an escaped quote doesn't end the string.
      for (i++; i < source.length && source[i] !== '"'; i++) if (source[i] === '\\') i++;
    } else if (source[i] === open) depth++;
    else if (source[i] === close && --depth === 0) return i;
  }
  return source.length;
}

/** Splits at commas, but not at those within brackets. */
function splitList(source: string): string[] {
  // `a: Map<String, Int>, b: Int` gives two parts, because the first comma is at depth 1. Blank
  // parts are dropped, so an empty text gives an empty list.
  const parts = [''];
  let depth = 0;
  for (const letter of source.replace(/\s+/g, ' ')) {
    if ('<(['.includes(letter)) depth++;
    if ('>)]'.includes(letter)) depth--;
    if (letter === ',' && depth === 0) parts.push('');
    else parts[parts.length - 1] += letter;
  }
  return parts.filter((part) => part.trim());
}

/** The types in `name: Type, other: Type`. */
const typesIn = (parameters: string) =>
  splitList(parameters).map((parameter) => parameter.split(':').slice(1).join(':').trim() || '?');

/** The types in `{ name: Type, other: Type -> …`. None if the first arrow belongs to the code of the lambda. */
function typesOfLambda(body: string): string[] {
  // For ` view: TextView, text: String -> …` the head is the part before the arrow and the result
  // is `TextView`, `String`. The head can't contain braces, so an arrow in a nested block isn't
  // taken for the lambda's own.
  const head = /^\s*([^{}]*?)->/.exec(body)?.[1];
  return !head || /[=.]\s|\(\s*"|\b(return|if|when)\b/.test(head) ? [] : typesIn(head);
}

/**
 * The lookahead leaves the bracket unread, so `lastIndex` points at it after a match. Words that
 * readDefinition doesn't use, such as Constructor, are matched too, so that their bodies are
 * skipped as a whole.
 */
const STATEMENT =
  /\b(\w*Function|Events|View|Class|Prop|PropGroup|Name|ViewName|Constructor|Constants?|Property)\s*(<[^(){}]*>)?\s*(?=[({])/g;

/** The statements of a definition: `Word<Type>("head") { body }`. */
function* statementsOf(source: string) {
  // Each generator needs its own copy, because `lastIndex` is state on the pattern. readDefinition
  // calls itself while the outer generator is paused, and a shared pattern would lose the outer
  // position.
  const pattern = new RegExp(STATEMENT);
  for (let match; (match = pattern.exec(source));) {
    let position = pattern.lastIndex;
    let head = '';
    let body = '';
    if (source[position] === '(') {
      const end = closingOf(source, position);
      head = source.slice(position + 1, end);
      position = end + 1;
    }
    const opening = /^\s*(?:Coroutine\s*)?\{/.exec(source.slice(position, position + 100));
    if (opening) {
      const start = position + opening[0].length;
      position = closingOf(source, start - 1);
      body = source.slice(start, position);
    }
    // The search goes on after the body, so statements nested in a view or class aren't attributed
    // to the outer definition.
    pattern.lastIndex = position;
    yield { word: match[1], type: match[2] ?? '', head, body };
  }
}

/** `texts` are the string constants of the package, which its definitions may use as names. */
function readDefinition(definition: string, source: string, texts: Record<string, string>): ExpoDefinition {
  const found: ExpoDefinition = { functions: {}, classes: [], views: [], props: {}, events: [] };
  // A quoted text wins, then a constant looked up by its last part, then the constant as written.
  // With `NAME` set to "Foo", `Keys.NAME` gives `Foo`; if it is unknown, the result is
  // `Keys.NAME`.
  const nameIn = (head: string): string => {
    const constant = /^\s*([\w.]+)/.exec(head)?.[1] ?? '';
    return /^\s*"([^"]*)"/.exec(head)?.[1] ?? texts[constant.split('.').pop() ?? ''] ?? constant;
  };
  for (const { word, type, head, body } of statementsOf(definition)) {
    const className = /(\w+)::class/.exec(head)?.[1] ?? /<(\w+)>/.exec(type)?.[1];
    if (word === 'Name' || word === 'ViewName') found.name = nameIn(head);
    else if (word.endsWith('Function')) {
      // A function may be given as a reference, such as `this@Some::load`, instead of a lambda.
      // Its parameter types then come from `fun load(…)` in the same source.
      const named = /,\s*(?:this@\w+)?::(\w+)/.exec(head)?.[1];
      const declared = named && new RegExp(`fun\\s+${named}\\s*\\(([^)]*)\\)`).exec(source);
      const parameters = declared ? typesIn(declared[1]) : typesOfLambda(body);
      found.functions[nameIn(head)] = { isAsync: /Async|Suspend/.test(word), parameters };
    } else if (word === 'Events') {
      // `*arrayOf("a", "b")` becomes `"a", "b")`, and nameIn reads just the quoted part, so the
      // leftover bracket does no harm.
      found.events.push(...splitList(head.replace(/arrayOf\(|listOf\(|\*/g, '')).map(nameIn));
    } else if (word === 'Prop') found.props[nameIn(head)] = typesOfLambda(body)[1] ?? '?';
    else if (word === 'View') {
      const view = readDefinition(body, source, texts);
      found.views.push({ ...view, name: view.name ?? className });
    } else if (word === 'Class') {
      const inner = readDefinition(body, source, texts);
      found.classes.push(/^\s*"/.test(head) ? nameIn(head) : (inner.name ?? className ?? ''));
    }
  }
  return found;
}

/**
 * Line comments are removed only if they begin the line, because `//` can also occur within a
 * string, as in a web address.
 */
const withoutComments = (source: string) =>
  source.replace(/\/\*[\s\S]*?\*\//g, '').replace(/^\s*\/\/.*$/gm, '');

function kotlinSources(folder: string): string[] {
  if (!existsSync(folder)) return [];
  return readdirSync(folder, { recursive: true, encoding: 'utf8' })
    .filter((file) => file.endsWith('.kt') && !/test/i.test(path.dirname(file)))
    .map((file) => withoutComments(readFileSync(path.join(folder, file), 'utf8')));
}

const ENUM =
  /enum class (\w+)\s*\(\s*val \w+\s*:\s*(?:String|Int)[^)]*\)\s*:\s*Enumerable\s*\{([\s\S]*?)(?:;|\n\s*(?:fun|val|companion)|\n\})/g;

/** Reads from the Kotlin sources of Expo's packages what their modules offer. */
export function readExpoSpecs(): ExpoSpecs {
  const specs: ExpoSpecs = { expoModules: {}, enums: {} };
  const names = readdirSync(packages).filter((name) => name.startsWith('expo'));
  // The scoped and nested packages are named here because the filter looks only at top-level
  // folders that start with `expo`.
  for (const name of [...names, '@expo/ui', 'expo-router/node_modules/@expo/ui', '@expo/dom-webview']) {
    const sources = kotlinSources(path.join(packages, name, 'android'));
    const all = sources.join('\n');
    const constants = all.matchAll(/val\s+(\w+)(?:\s*:\s*String)?\s*=\s*"([^"]*)"/g);
    const texts = Object.fromEntries([...constants].map(([, constant, text]) => [constant, text]));
    for (const [, enumName, body] of all.matchAll(ENUM)) {
      // `LOW("low")` gives the text `low`, and `HIGH(value = 2)` gives the number 2.
      const values = [...body.matchAll(/\w+\(\s*(?:\w+\s*=\s*)?(?:"([^"]*)"|(-?\d+))/g)];
      if (values.length) specs.enums[enumName] = values.map(([, text, number]) => text ?? Number(number));
    }
    for (const source of sources) {
      const start = source.search(/ModuleDefinition\s*\{/);
      if (start < 0) continue;
      const open = source.indexOf('{', start);
      const module = readDefinition(source.slice(open + 1, closingOf(source, open)), source, texts);
      // Without a Name statement, `class ClipboardModule` gives `Clipboard`; without a class, the
      // package's name is used.
      const moduleName = module.name ?? /class\s+(\w+)/.exec(source)?.[1].replace(/Module$/, '');
      specs.expoModules[moduleName ?? name] = module;
    }
  }
  return specs;
}
