import { createStore } from '@/lib/utils/store';

/**
 * Modal dialogs. The system's own alert has three buttons at most and no text field, and does nothing in the
 * browser, so the app renders its own (`DialogHost`).
 */
export interface DialogButton {
  text: string;
  style?: 'default' | 'cancel' | 'destructive';
}

export interface DialogRequest {
  id: number;
  title: string;
  message?: string;
  /** Empty for a message that is only to be read. */
  buttons: DialogButton[];
  /** Present when the dialog asks for a text. */
  input?: { initial?: string; placeholder?: string; secure?: boolean; maxLength?: number };
  /**
   * The host calls this once, with the position of the pressed button, or null when the dialog was closed otherwise.
   */
  answer(button: number | null, text: string): void;
}

/** Open dialogs, oldest first; the host shows the first. */
export const dialogs = createStore<readonly DialogRequest[]>([]);

let nextId = 1;

function open<T>(
  request: Omit<DialogRequest, 'id' | 'answer'>,
  read: (button: number | null, text: string) => T,
): Promise<T> {
  return new Promise((resolve) => {
    const id = nextId++;
    const answer = (button: number | null, text: string) => {
      dialogs.set((list) => list.filter((entry) => entry.id !== id));
      resolve(read(button, text));
    };
    dialogs.set((list) => [...list, { ...request, id, answer }]);
  });
}

/** Shows a message or a question. Resolves to the position of the pressed button, or null when dismissed. */
export function alert(title: string, message?: string, buttons: DialogButton[] = []) {
  return open({ title, message, buttons }, (button) => button);
}

/** Asks a yes-or-no question. Dismissing it means no. */
export async function confirm(
  title: string,
  message: string | undefined,
  labels: { yes: string; no: string; destructive?: boolean },
): Promise<boolean> {
  const pressed = await alert(title, message, [
    { text: labels.no, style: 'cancel' },
    { text: labels.yes, style: labels.destructive ? 'destructive' : 'default' },
  ]);
  return pressed === 1;
}

/** Asks for a text. Resolves to null when cancelled. */
export function prompt(
  title: string,
  options: { message?: string; ok: string; cancel: string } & NonNullable<DialogRequest['input']>,
): Promise<string | null> {
  const { message, ok, cancel, ...input } = options;
  const buttons: DialogButton[] = [{ text: cancel, style: 'cancel' }, { text: ok }];
  return open({ title, message, buttons, input }, (button, text) => (button === 1 ? text : null));
}
