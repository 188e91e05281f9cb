import * as QuickActions from 'expo-quick-actions';

/** The actions behind a long press on the app's icon. */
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

/** The build has an icon for each, under its id (app.json). */
export async function setQuickActions(actions: QuickAction[]): Promise<void> {
  try {
    if (await QuickActions.isSupported()) {
      await QuickActions.setItems(actions.map(({ id, title }) => ({ id, title, icon: id })));
    }
  } catch {
    // Some launchers refuse them. The next start tries again.
  }
}
