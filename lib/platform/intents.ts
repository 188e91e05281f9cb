import { applicationId } from 'expo-application';

/**
 * Opens a screen of the system or of another app by its action. False when there is none; else true, once the
 * person has come back.
 */
export async function sendIntent(action: string): Promise<boolean> {
  try {
    const { startActivityAsync } = await import('expo-intent-launcher');
    // Screens that show one app at a time open with this one. The others ignore it.
    await startActivityAsync(action, { extra: { 'android.intent.extra.PACKAGE_NAME': applicationId } });
    return true;
  } catch (error) {
    // A second press while the first one's screen is opening.
    return (error as { code?: string }).code === 'E_ACTIVITY_ALREADY_STARTED';
  }
}
