import {
  type CSSProperties,
  type SyntheticEvent,
  useEffect,
  useEffectEvent,
  useLayoutEffect,
  useRef,
  useState,
} from 'react';
import { createPortal } from 'react-dom';

import { onBrowserBack } from './browser-back.web';
import type { LayerWindowProps } from './layer-window';

const FADE_MS = 200;

interface Place {
  frame: HTMLElement;
  /** What had the focus here when the next window opened. */
  focused?: HTMLElement;
}

/** The page and the windows above it, the topmost last. */
const places: Place[] = [];

/** Brings the focus to the topmost place, and lets only that one be used. */
function settle() {
  const top = places.at(-1);
  if (!top) return;
  top.frame.inert = false;
  if (!top.frame.contains(document.activeElement)) {
    top.focused?.focus({ preventScroll: true });
    if (!top.frame.contains(document.activeElement)) top.frame.focus();
  }
  // Last, since the focus has to wait for the styles, and this changes those of a whole page.
  for (const { frame } of places) {
    frame.inert = frame !== top.frame;
    // For tests, which look for the dialog in use and would also find inert ones.
    if (frame.ariaModal) frame.role = frame.inert ? null : 'dialog';
  }
}

/** `opener` is what had the focus before. Returns a function that closes the window. */
function open(frame: HTMLElement, opener: Element | null): () => void {
  const page = document.getElementById('root');
  if (places.length === 0 && page) places.push({ frame: page });
  const beneath = places.at(-1);
  if (opener instanceof HTMLElement && beneath?.frame.contains(opener)) beneath.focused = opener;
  const place: Place = { frame };
  places.push(place);
  settle();
  return () => {
    places.splice(places.indexOf(place), 1);
    settle();
  };
}

/**
 * Not the modal of react-native-web: when a window beneath closes, that takes the focus away from the field in
 * which somebody is typing, and it often loses the focus at the end.
 */
export function LayerWindow({ onBack, label, fade, children }: LayerWindowProps) {
  const ref = useRef<HTMLDivElement>(null);
  // Read before the content takes the focus.
  const [opener] = useState(() => document.activeElement);
  const back = useEffectEvent(() => onBack?.());

  useLayoutEffect(() => {
    const still = matchMedia('(prefers-reduced-motion: reduce)').matches;
    if (fade && !still) ref.current?.animate({ opacity: [0, 1] }, FADE_MS);
  }, [fade]);

  useEffect(() => {
    const frame = ref.current;
    if (!frame) return;
    const close = open(frame, opener);
    const onKeyUp = (event: KeyboardEvent) => {
      if (frame.inert) return;
      // The focus leaves the page after the last control, and when the control that had it goes.
      if (document.activeElement === document.body) frame.focus();
      if (event.key !== 'Escape') return;
      // Or the window beneath would take the same press.
      event.stopImmediatePropagation();
      back();
    };
    document.addEventListener('keyup', onKeyUp);
    const offBrowserBack = onBrowserBack(() => back());
    return () => {
      offBrowserBack();
      document.removeEventListener('keyup', onKeyUp);
      close();
    };
  }, [opener]);

  return createPortal(
    <div ref={ref} aria-modal aria-label={label} tabIndex={-1} style={style} onClick={keep} onKeyDown={keep}>
      {children}
    </div>,
    document.body,
  );
}

/** React would hand the event on to the button that opened the window. */
const keep = (event: SyntheticEvent) => event.stopPropagation();

const style: CSSProperties = {
  position: 'fixed',
  inset: 0,
  zIndex: 1,
  display: 'flex',
  flexDirection: 'column',
  outline: 'none',
};
