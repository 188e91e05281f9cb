import * as QuickActions from 'expo-quick-actions';

/** An action in the menu that opens with a long press on the app's icon. */
export interface QuickAction {
  id: string;
  title: string;
}

/** The id of the action that launched the app, if one did. */
export const getLaunchQuickAction = (): string | null => QuickActions.initial?.id ?? null;

export function onQuickAction(listener: (id: string) => void): () => void {
  const subscription = QuickActions.addListener((action) => listener(action.id));
  return () => subscription.remove();
}

/** Each action needs an icon with its id in app.json. */
export async function setQuickActions(actions: QuickAction[]): Promise<void> {
  try {
    if (await QuickActions.isSupported()) {
      await QuickActions.setItems(actions.map(({ id, title }) => ({ id, title, icon: id })));
    }
  } catch {
    // Some launchers refuse the actions. The next start tries again.
  }
}
