/*
 * Translates React Native styles into setter calls on a Yoga node. The tables pair a style name
 * with the setter that takes it, and `setStyles` sends each property to the first table that has
 * its name, after laying the native view's own styles over the given ones. `movesViews` tests the
 * same tables, so a name that passes it is sure to find a branch. Values that fail the check of
 * their branch go to `refuse`, and the loop goes on with the next property.
 */
import type { Edge, Gutter, Node } from 'yoga-layout';

import { SCREEN } from './screen';
import type { Data } from './tree';

/** The layout engine, with its constants: `yoga.ALIGN_FLEX_START`. */
export type Yoga = typeof import('yoga-layout').default;

/** Styles with a fixed set of values: the layout engine's setter, and the prefix of its constants. */
const CHOICES = {
  flexDirection: ['setFlexDirection', 'FLEX_DIRECTION'],
  justifyContent: ['setJustifyContent', 'JUSTIFY'],
  alignContent: ['setAlignContent', 'ALIGN'],
  alignItems: ['setAlignItems', 'ALIGN'],
  alignSelf: ['setAlignSelf', 'ALIGN'],
  position: ['setPositionType', 'POSITION_TYPE'],
  flexWrap: ['setFlexWrap', 'WRAP'],
  overflow: ['setOverflow', 'OVERFLOW'],
  display: ['setDisplay', 'DISPLAY'],
} as const;

/**
 * Values of these styles pass through `Number`, so the string '2' counts as 2.
 */
const NUMBERS = {
  flex: 'setFlex',
  flexGrow: 'setFlexGrow',
  flexShrink: 'setFlexShrink',
  aspectRatio: 'setAspectRatio',
} as const;

/**
 * Values of these styles must pass `isLength` first, like those of gaps, insets and edges.
 */
const LENGTHS = {
  flexBasis: 'setFlexBasis',
  width: 'setWidth',
  height: 'setHeight',
  minWidth: 'setMinWidth',
  minHeight: 'setMinHeight',
  maxWidth: 'setMaxWidth',
  maxHeight: 'setMaxHeight',
} as const;

const GAPS = { columnGap: 'COLUMN', rowGap: 'ROW', gap: 'ALL' };

/**
 * Splits a name into kind and edge: 'marginTop' gives 'margin' and 'Top', while 'borderWidth'
 * gives 'border' and an empty edge. Names such as 'borderColor' don't match.
 */
const OF_EDGES = /^(margin|padding|border)(Left|Top|Right|Bottom|Start|End|Horizontal|Vertical|)(Width)?$/;
const EDGE_SETTERS = { margin: 'setMargin', padding: 'setPadding', border: 'setBorder' } as const;
const INSETS = new Set(['left', 'top', 'right', 'bottom', 'start', 'end', 'inset']);

const has = <Table extends object>(table: Table, name: string): name is string & keyof Table => name in table;

/**
 * Accepts 12, 'auto', '50%' and '1e-7%', but not '12'. The predicate says `number` for the strings
 * too, so that the setters take the value without a cast.
 */
const isLength = (value: unknown): value is number =>
  typeof value === 'number' || value === 'auto' || /^-?[\d.]+(e-?\d+)?%$/.test(String(value));

/**
 * Builds the constant's name: 'ALIGN' and 'flex-start' give ALIGN_FLEX_START. 'nowrap' has no
 * hyphen to turn into the underscore of WRAP_NO_WRAP, so it is spelled out. An unknown value gives
 * undefined.
 */
const constantOf = (yoga: Yoga, start: string, value: unknown): number | undefined => {
  const name = value === 'nowrap' ? 'NO_WRAP' : String(value).toUpperCase().replace('-', '_');
  return (yoga as unknown as Record<string, number>)[`${start}_${name}`];
};

export const isScrollView = (name: string) =>
  name === 'RCTScrollView' || name === 'AndroidHorizontalScrollView';

/** Styles that some native views set by themselves. */
function ownStyles(name: string): Data {
  if (isScrollView(name)) return { overflow: 'scroll' };
  if (name !== 'RCTModalHostView') return {};
  return { position: 'absolute', left: 0, top: 0, width: SCREEN.width, height: SCREEN.height };
}

/** Hands a view's styles to the layout engine. `refuse` is called for values that the engine doesn't accept. */
export function setStyles(
  yoga: Yoga,
  node: Node,
  viewName: string,
  props: Data,
  refuse: (problem: string) => void,
): void {
  // The view's own styles are spread last, so they win: a modal fills the screen whatever its
  // props say.
  for (const [name, value] of Object.entries({ ...props, ...ownStyles(viewName) })) {
    // This check also protects the last branch below, which relies on `OF_EDGES` matching any name
    // that is left.
    if (value == null || !movesViews(name)) continue;
    if (has(CHOICES, name)) {
      const [setter, start] = CHOICES[name];
      const choice = constantOf(yoga, start, value);
      // Compares with undefined because 0 is a valid constant in Yoga.
      if (choice === undefined) refuse(`${name} = ${value}`);
      else (node[setter] as (choice: number) => void)(choice);
    } else if (has(NUMBERS, name)) node[NUMBERS[name]](Number(value));
    else if (!isLength(value)) refuse(`${name} = ${JSON.stringify(value)}; it takes a length`);
    else if (has(LENGTHS, name)) node[LENGTHS[name]](value);
    else if (has(GAPS, name)) node.setGap(constantOf(yoga, 'GUTTER', GAPS[name]) as Gutter, value);
    else if (INSETS.has(name)) {
      node.setPosition(constantOf(yoga, 'EDGE', name === 'inset' ? 'ALL' : name) as Edge, value);
    } else {
      // 'paddingLeft' becomes `setPadding` with EDGE_LEFT; plain 'padding' has an empty edge and
      // becomes EDGE_ALL.
      const [, kind, edge] = OF_EDGES.exec(name)!;
      const setter = EDGE_SETTERS[kind as keyof typeof EDGE_SETTERS];
      node[setter](constantOf(yoga, 'EDGE', edge || 'ALL') as Edge, value);
    }
  }
}

/** Whether a change of this property can move views. */
export const movesViews = (name: string): boolean =>
  name in CHOICES ||
  name in NUMBERS ||
  name in LENGTHS ||
  name in GAPS ||
  INSETS.has(name) ||
  OF_EDGES.test(name);
