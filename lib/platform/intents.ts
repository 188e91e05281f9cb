import { applicationId } from 'expo-application';

/**
 * Opens a screen of the system or of another app by its action. Resolves to true when the user has come back, or to
 * false when no such screen exists. With `aboutThisApp` a settings screen shows this app, otherwise a list of all apps.
 */
export async function sendIntent(action: string, { aboutThisApp = false } = {}): Promise<boolean> {
  try {
    const { startActivityAsync } = await import('expo-intent-launcher');
    // Some screens find the app that they should show in this extra. The others ignore it.
    await startActivityAsync(action, {
      extra: { 'android.intent.extra.PACKAGE_NAME': applicationId },
      ...(aboutThisApp && { data: `package:${applicationId}` }),
    });
    return true;
  } catch (error) {
    // This error means that a second press came while the screen was still opening.
    return (error as { code?: string }).code === 'E_ACTIVITY_ALREADY_STARTED';
  }
}
