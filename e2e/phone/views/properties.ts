/*
 * Checks the properties that reach native views and reports each one that its view wouldn't take.
 * Tables of names are turned into `rules` when the module loads, and makePropertyCheck returns a
 * function that passes each value that isn't null to `refused`. That function chooses the source
 * of truth by the view's name: Kotlin definitions for Expo's views, otherwise the shared rules
 * followed by the types from the code generator. A property that none of these knows is accepted.
 */
import type { App } from '../app';
import type { Specs } from '../specs';
import { refusedByKotlin, refusedBySpec, shown } from '../specs/refusals';
import type { Data } from './tree';

// Properties of React Native's own views whose types no package declares.
const NUMBERS =
  'opacity elevation zIndex fontSize lineHeight letterSpacing borderWidth borderTopWidth borderBottomWidth ' +
  'borderLeftWidth borderRightWidth shadowOpacity shadowRadius numberOfLines maxFontSizeMultiplier';
/**
 * `onLayout` is listed here because it has to arrive as a switch that says whether to report the
 * layout, not as the handler itself.
 */
const SWITCHES =
  'accessible collapsable focusable removeClippedSubviews scrollEnabled editable multiline secureTextEntry ' +
  'allowFontScaling adjustsFontSizeToFit selectable autoFocus nestedScrollEnabled pagingEnabled transparent ' +
  'showsVerticalScrollIndicator showsHorizontalScrollIndicator includeFontPadding onLayout';
const TEXTS =
  'fontFamily fontStyle placeholder text nativeID testID accessibilityLabel accessibilityHint role ' +
  'keyboardType autoComplete inputMode autoCapitalize textDecorationLine';
/**
 * The accepted words are separated by spaces, so no choice can contain one.
 */
const CHOICES = {
  pointerEvents: 'auto none box-none box-only',
  importantForAccessibility: 'auto yes no no-hide-descendants',
  accessibilityLiveRegion: 'none polite assertive',
  fontWeight: 'normal bold 100 200 300 400 500 600 700 800 900',
  textAlign: 'auto left right center justify',
  textAlignVertical: 'auto top bottom center',
  textTransform: 'none uppercase lowercase capitalize',
  borderStyle: 'solid dotted dashed',
  ellipsizeMode: 'head middle tail clip',
  returnKeyType: 'done go next search send none previous',
  resizeMode: 'cover contain stretch repeat center none',
  accessibilityRole:
    'none button togglebutton link search image imagebutton text adjustable header summary alert checkbox ' +
    'combobox menu menubar menuitem progressbar radio radiogroup scrollbar spinbutton switch tab tablist ' +
    'timer list toolbar grid',
};

/**
 * `wanted` completes the sentence "it takes …" in the fault.
 */
interface Rule {
  wanted: string;
  accepts: (value: unknown) => boolean;
}
/**
 * Keyed by the property's name alone, so a rule holds for every view that gets as far as the
 * lookup in `refused`.
 */
const rules = new Map<string, Rule>();
const addRules = (names: string, wanted: string, accepts: Rule['accepts']) => {
  for (const name of names.split(' ')) rules.set(name, { wanted, accepts });
};
const isNumber = (value: unknown) => typeof value === 'number';
addRules(NUMBERS, 'a number', isNumber);
addRules(SWITCHES, 'true or false', (value) => typeof value === 'boolean');
addRules(TEXTS, 'a text', (value) => typeof value === 'string');
for (const [name, choices] of Object.entries(CHOICES)) {
  const list = choices.split(' ');
  // Comparing as text lets a `fontWeight` of 400 pass as well as `'400'`.
  addRules(name, list.join('|'), (value) => list.includes(String(value)));
}
/** React Native turns colours into numbers or objects before native code gets them. */
const COLOUR: Rule = { wanted: 'a colour', accepts: (value) => isNumber(value) || typeof value === 'object' };
/**
 * Covers names such as `backgroundColor` and `color` without listing them.
 */
const isColour = (name: string) => /color$/i.test(name) && !name.startsWith('default');

/**
 * Accepts 12 and `'50%'`, but not `'12'`.
 */
const isTranslation = (value: unknown) => isNumber(value) || /%$/.test(String(value));
/**
 * The unit is required: `'45deg'` and `'-0.5rad'` pass, a plain 45 doesn't.
 */
const isAngle = (value: unknown) => /^-?[\d.e-]+(deg|rad)$/.test(String(value));
/**
 * The patterns are anchored at both ends, so a misspelt name such as `translateXY` matches none
 * and is refused.
 */
const TRANSFORMS: [pattern: RegExp, accepts: Rule['accepts']][] = [
  [/^translate[XY]$/, isTranslation],
  [/^(scale[XY]?|perspective)$/, isNumber],
  [/^(rotate|skew)[XYZ]?$/, isAngle],
  [/^matrix$/, Array.isArray],
];

/**
 * `[{ translateX: 4 }, { rotate: '45deg' }]` is flattened into two pairs of name and value, and
 * each pair must fit one entry of TRANSFORMS. NaN is excluded separately because its type is also
 * `number`. An empty list passes.
 */
function refusedTransform(steps: unknown): string | null {
  if (!Array.isArray(steps)) return 'a list of transforms';
  const isKnown = ([name, value]: [string, unknown]) =>
    TRANSFORMS.some(([pattern, accepts]) => pattern.test(name) && accepts(value) && !Number.isNaN(value));
  return steps.flatMap((step) => Object.entries(step as Data)).every(isKnown)
    ? null
    : 'transforms that it knows';
}

/** The properties that Expo's views share with React Native's. */
const SHARED = new Set(['opacity', 'zIndex', 'elevation', 'transform']);
/**
 * What follows this prefix is a module's name, or the module's and the view's names joined by an
 * underscore.
 */
const EXPO = 'ViewManagerAdapter_';

function refused(specs: Specs, viewName: string, name: string, value: unknown): string | null {
  // This comes first because NaN and Infinity would pass the later checks, which look just at the
  // type.
  if (isNumber(value) && !Number.isFinite(value)) return 'a finite number';
  if (typeof value === 'function') return 'data';
  if (viewName.startsWith(EXPO) && !SHARED.has(name)) {
    // `ViewManagerAdapter_Some` takes the first view of module `Some`, and
    // `ViewManagerAdapter_Some_Inner` takes its view `Inner`. If neither form matches, the type is
    // undefined and the value is accepted.
    const definition = Object.entries(specs.expoModules)
      .flatMap(([module, { views }]) => views.map((view) => ({ module, view })))
      .find(({ module, view }) => [module, `${module}_${view.name}`].includes(viewName.slice(EXPO.length)));
    return refusedByKotlin(definition?.view.props[name], value, specs);
  }
  // In SVG views many of these names have another meaning.
  if (!viewName.startsWith('RNSVG')) {
    if (name === 'transform') return refusedTransform(value);
    const rule = isColour(name) ? COLOUR : rules.get(name);
    // A value that passes the rule isn't accepted yet, because the view's own declaration may be
    // stricter.
    if (rule && !rule.accepts(value)) return rule.wanted;
  }
  // A view may be declared without the `RCT` that its native name begins with, so both forms are
  // tried.
  const component = specs.components[viewName] ?? specs.components[viewName.replace(/^RCT/, '')];
  // No aliases are passed, so a property whose type is an alias is accepted unchecked.
  return component?.[name] ? refusedBySpec(component[name], value) : null;
}

/** Reports properties that a native view would refuse or misread. */
export const makePropertyCheck = (app: App) => (viewName: string, props: Data) => {
  // Null and undefined are skipped here, so the rules never see them. The loop doesn't stop at the
  // first refusal.
  for (const [name, value] of Object.entries(props)) {
    const wanted = value == null ? null : refused(app.phone.specs, viewName, name, value);
    if (wanted) {
      app.fault('refused view property', `${viewName}.${name} = ${shown(value)}; it takes ${wanted}`);
    }
  }
};
