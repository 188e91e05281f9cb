/*
 * Compares JavaScript values with declared native types and words the mismatch for a fault
 * message. refusedBySpec walks the type tree of the code generator alongside the value, while
 * refusedByKotlin matches the text of a Kotlin type against patterns. Both let a value pass if its
 * type is missing or unknown to them, so a text as result means a mismatch with a type they do
 * know.
 */
import type { CodegenType } from './codegen';
import type { Specs } from './index';

// Each of these functions returns what native code expects instead of the value, or null if it accepts the value.

const SIMPLE: Record<string, [type: string, name: string]> = {
  StringTypeAnnotation: ['string', 'a text'],
  NumberTypeAnnotation: ['number', 'a number'],
  DoubleTypeAnnotation: ['number', 'a number'],
  FloatTypeAnnotation: ['number', 'a number'],
  BooleanTypeAnnotation: ['boolean', 'true or false'],
  FunctionTypeAnnotation: ['function', 'a function'],
};

/** Checks against the types of React Native's code generator. */
export function refusedBySpec(
  type: CodegenType | undefined,
  value: unknown,
  aliases: Record<string, CodegenType> = {},
): string | null {
  // This also covers an alias that isn't in `aliases`.
  if (!type) return null;
  if (type.type === 'NullableTypeAnnotation') {
    return value == null ? null : refusedBySpec(type.typeAnnotation, value, aliases);
  }
  // From here on the value is neither null nor undefined, so the `typeof value === 'object'`
  // checks below needn't exclude null.
  if (value == null) return `something, not ${value}`;
  if (type.type in SIMPLE) {
    const [wanted, name] = SIMPLE[type.type];
    return typeof value === wanted ? null : name;
  }
  switch (type.type) {
    case 'Int32TypeAnnotation':
      return Number.isInteger(value) ? null : 'a whole number';
    case 'StringEnumTypeAnnotation':
      return !type.options || type.options.includes(value) ? null : type.options.join('|');
    case 'TypeAliasTypeAnnotation':
      return refusedBySpec(aliases[type.name ?? ''], value, aliases);
    case 'GenericObjectTypeAnnotation':
      return typeof value === 'object' && !Array.isArray(value) ? null : 'an object';
    case 'ArrayTypeAnnotation': {
      if (!Array.isArray(value)) return 'a list';
      if (type.elementType?.type === 'AnyTypeAnnotation') return null;
      // The first refused item decides: `[1, 'a']` against numbers gives `null`, `a number`, and
      // so `a list of a number`.
      const wanted = value.map((item) => refusedBySpec(type.elementType, item, aliases)).find(Boolean);
      return wanted ? `a list of ${wanted}` : null;
    }
    case 'ObjectTypeAnnotation': {
      if (typeof value !== 'object') return 'an object';
      const given = value as Record<string, unknown>;
      for (const { name, typeAnnotation } of type.properties ?? []) {
        // A property that is absent or null passes even if its type isn't nullable. For others the
        // name is put in front, so nested objects build a path such as `style: width: a number`.
        const wanted = given[name] == null ? null : refusedBySpec(typeAnnotation, given[name], aliases);
        if (wanted) return `${name}: ${wanted}`;
      }
      return null;
    }
    default:
      return null;
  }
}

/**
 * The first matching pattern decides, so the order matters: `List<SomeRecord>` also contains
 * `Record`, but must be checked as a list.
 */
const KOTLIN: [pattern: RegExp, accepts: (value: unknown) => boolean][] = [
  [/^(String|URI|Uri)$/, (value) => typeof value === 'string'],
  [/^(Int|Long|Float|Double)$/, (value) => typeof value === 'number'],
  [/^Boolean$/, (value) => typeof value === 'boolean'],
  // Java's URL class supports no other protocols.
  [/^URL$/, (value) => /^(https?|file|ftp|jar):/.test(String(value))],
  [/^(List|Array)<|^(Int|Float|Double)Array$/, (value) => Array.isArray(value)],
  [/^(ByteArray|TypedArray)$/, (value) => ArrayBuffer.isView(value)],
  [/Options|Record|Map</, (value) => typeof value === 'object'],
];
/**
 * A lone `?` is the mark that the Kotlin reader leaves for a type it couldn't determine.
 */
const ANYTHING = /^\?$|Promise|ReadableArguments|ReadableMap|JavaScript|Either/;

/** Checks against the type of a parameter in Expo's Kotlin sources. */
export function refusedByKotlin(type: string | undefined, value: unknown, { enums }: Specs): string | null {
  if (!type || ANYTHING.test(type)) return null;
  const name = type.replace(/\?$/, '');
  // `String?` differs from its stripped name and so accepts null, while `String` refuses it.
  if (value == null) return name !== type || /Options|Record|Args/.test(type) ? null : name;
  // Enums come before the patterns, so one whose name contains `Options` is still checked against
  // its values.
  if (enums[name]) return enums[name].includes(value) ? null : `one of ${enums[name].join('|')}`;
  const accepts = KOTLIN.find(([pattern]) => pattern.test(name))?.[1];
  return !accepts || accepts(value) ? null : name;
}

/** Describes a refused value in the text of a fault. */
export const shown = (value: unknown): string =>
  typeof value === 'function' ? 'a function' : (JSON.stringify(value)?.slice(0, 100) ?? String(value));
