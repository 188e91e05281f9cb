import type { App } from './app';
import { WINDOW, type Box } from './views/layout';
import { SCREEN } from './views/screen';
import type { ShadowNode } from './views/tree';

/** The name or text of a view, or a pattern for it. */
export type Wanted = string | RegExp;

export const isField = ({ name }: ShadowNode) => name === 'AndroidTextInput';

export function isWithin(box: Box, around: Box): boolean {
  for (let place: Box | null = box; place; place = place.parent) if (place === around) return true;
  return false;
}

/** The window of the topmost dialog or sheet. While there is one, only views in it can be seen and touched. */
export const topWindow = (app: App): Box | undefined =>
  [...app.layout.boxes.values()].findLast(({ node }) => node.name === WINDOW && node.props.visible !== false);

/** Characters that icon fonts draw as icons. */
const ICONS = /\p{Private_Use}/gu;

/** The name of a view: its accessibility label, or else the placeholder of a field or the text of a view. */
function nameOf(app: App, node: ShadowNode): string {
  const { accessibilityLabel, placeholder } = node.props;
  if (accessibilityLabel) return String(accessibilityLabel);
  if (isField(node)) return String(placeholder ?? app.fields.textOf(node));
  return node.name === 'RCTText' ? node.text.replace(ICONS, '').replace(/\s+/g, ' ').trim() : '';
}

/** All views of the top window that have a name, even those that must be scrolled into view. */
function named(app: App): [name: string, box: Box][] {
  const window = topWindow(app);
  return [...app.layout.boxes.values()]
    .filter((box) => !box.isHidden && box.width > 0 && box.height > 0 && (!window || isWithin(box, window)))
    .map((box): [string, Box] => [nameOf(app, box.node), box])
    .filter(([name]) => name);
}

/** The role of a view, or of the control that contains it. */
function roleOf(box: Box): unknown {
  if (isField(box.node)) return 'field';
  for (let place: Box | null = box; place; place = place.parent) {
    const role = place.node.props.accessibilityRole ?? place.node.props.role;
    if (role) return role;
  }
  return undefined;
}

/** Finds views by name. `role` limits them to one kind of control: 'button', 'switch', 'field'. */
export const find = (app: App, wanted: Wanted, role?: string): Box[] =>
  named(app)
    .filter(([name]) => (wanted instanceof RegExp ? wanted.test(name) : wanted === name))
    .map(([, box]) => box)
    .filter((box) => !role || role === roleOf(box));

/** Whether a screen reader reads the view out when it appears or changes. */
export function isAnnounced(box: Box): boolean {
  const around: ShadowNode[] = [];
  for (let place: Box | null = box; place; place = place.node.name === WINDOW ? null : place.parent) {
    around.push(place.node);
  }
  return (
    around.some(({ props }) => /polite|assertive/.test(String(props.accessibilityLiveRegion))) &&
    !around.some(({ props }) => props.importantForAccessibility === 'no-hide-descendants')
  );
}

/** The names of all views on the screen, one per line. */
export function read(app: App): string {
  const onScreen = named(app).filter(([, { top, height }]) => top < SCREEN.height && top + height > 0);
  return [...new Set(onScreen.map(([name]) => `  ${name}`))].join('\n') || '  nothing';
}
