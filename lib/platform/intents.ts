interface Options {
  /** Tells the other side which app this is about: ours. */
  forThisApp?: boolean;
}

/**
 * Opens the screen of the system, or of another app, that answers to an action. False when there is none;
 * else true, once the person has come back.
 */
export async function sendIntent(action: string, { forThisApp = false }: Options = {}): Promise<boolean> {
  try {
    const [{ startActivityAsync }, { applicationId }] = await Promise.all([
      import('expo-intent-launcher'),
      import('expo-application'),
    ]);
    const extra = forThisApp ? { 'android.intent.extra.PACKAGE_NAME': applicationId } : undefined;
    await startActivityAsync(action, { extra });
    return true;
  } catch (error) {
    // A second press while the first one's screen is opening.
    return (error as { code?: string }).code === 'E_ACTIVITY_ALREADY_STARTED';
  }
}
