import type { App } from '../app';
import { INSETS, KEYBOARD_HEIGHT, SCREEN } from './screen';
import { PRIORITY, type ShadowNode } from './tree';

/** Text fields and the keyboard. */
export class Fields {
  isKeyboardShown = false;
  #focused: number | null = null;
  readonly #typed = new Map<number, { text: string; eventCount: number }>();

  constructor(private readonly app: App) {}

  textOf({ tag, props }: ShadowNode): string {
    return this.#typed.get(tag)?.text ?? String(props.text ?? '');
  }

  /** The height of the screen above the keyboard, in points. */
  get freeHeight(): number {
    return SCREEN.height - (this.isKeyboardShown ? KEYBOARD_HEIGHT + INSETS.bottom : 0);
  }

  showKeyboard(isShown: boolean): void {
    if (this.isKeyboardShown === isShown) return;
    this.isKeyboardShown = isShown;
    const height = isShown ? KEYBOARD_HEIGHT : 0;
    this.app.emit(isShown ? 'keyboardDidShow' : 'keyboardDidHide', {
      duration: 0,
      easing: 'keyboard',
      endCoordinates: { screenX: 0, screenY: this.freeHeight, width: SCREEN.width, height },
    });
  }

  focus(tag: number): void {
    if (this.#focused === tag) return;
    const before = this.#focused;
    this.#focused = tag;
    this.app.later('focus', 0, () => {
      if (before !== null) this.#sendBlur(before);
      this.app.views.send(tag, 'topFocus');
      this.showKeyboard(true);
    });
  }

  blur(tag: number): void {
    if (this.#focused !== tag) return;
    this.#focused = null;
    this.app.later('blur', 0, () => {
      this.#sendBlur(tag);
      if (this.#focused === null) this.showKeyboard(false);
    });
  }

  /** Forgets a field that was unmounted. */
  leave(tag: number): void {
    this.#typed.delete(tag);
    if (this.#focused !== tag) return;
    this.#focused = null;
    this.showKeyboard(false);
  }

  #sendBlur(tag: number): void {
    this.app.views.send(tag, 'topBlur');
    this.app.views.send(tag, 'topEndEditing', { text: this.#typed.get(tag)?.text ?? '' });
  }

  /** Sets the text for the app, unless the person has typed since the event to which the app reacts. */
  setText(node: ShadowNode, eventCount: number, text: string | null): void {
    const before = this.#typed.get(node.tag)?.eventCount ?? 0;
    if (text === null || eventCount < before) return;
    this.#typed.set(node.tag, { text, eventCount: before });
    this.app.layout.forget();
  }

  /** Replaces the field's text, as if the person had typed it. */
  type(node: ShadowNode, text: string): void {
    const eventCount = (this.#typed.get(node.tag)?.eventCount ?? 0) + 1;
    this.#typed.set(node.tag, { text, eventCount });
    this.app.layout.forget();
    this.app.views.send(node.tag, 'topChange', { text, eventCount }, PRIORITY.discrete);
  }
}
