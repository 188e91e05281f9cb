import { applicationId } from 'expo-application';

/**
 * Opens a screen of the system or of another app by its action. False when there is none; else true, once the
 * person has come back. `aboutThisApp` is for settings of which each app has its own: without it a list of apps
 * opens.
 */
export async function sendIntent(action: string, { aboutThisApp = false } = {}): Promise<boolean> {
  try {
    const { startActivityAsync } = await import('expo-intent-launcher');
    // Screens that show one app at a time open with this one. The others ignore it.
    await startActivityAsync(action, {
      extra: { 'android.intent.extra.PACKAGE_NAME': applicationId },
      ...(aboutThisApp && { data: `package:${applicationId}` }),
    });
    return true;
  } catch (error) {
    // A second press while the first one's screen is opening.
    return (error as { code?: string }).code === 'E_ACTIVITY_ALREADY_STARTED';
  }
}
