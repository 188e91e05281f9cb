/** Screens that need no account and no finished set-up. They stay visible while the app loads. */
export const isAuthScreen = (screen: string | undefined): boolean =>
  screen === 'login' || screen === 'onboarding' || screen === 'privacy-policy';
