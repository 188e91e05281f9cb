/*
 * Switches the app's icon, at the user's request through `setAppIcon` or after preferences were
 * restored. Both paths turn the variant into an icon name with `nameOf`, and both do without a
 * switch when the native module is absent.
 */
import { kv } from '@/lib/kv';
import { appIconSwitch } from '@/lib/platform/app-icon';
import { onPrefsRestored } from '@/lib/user-prefs';
import { errorMessage } from '@/lib/utils/error-message';
import type { Done } from '@/lib/utils/result';

export type AppIconVariant = 'aurora' | 'classic';

const CLASSIC = 'AppIconClassic';
const MISSING = 'AppIcon 原生模块未加载';

/**
 * Null stands for `aurora`, and also for a missing or unknown stored value.
 */
const nameOf = (variant: string | null) => (variant === 'classic' ? CLASSIC : null);

export const isIconSwitchDebugged = (): boolean => kv.get('icon_switch_debug') === 'true';

export async function setAppIcon(variant: AppIconVariant): Promise<Done> {
  if (!appIconSwitch) {
    console.warn('[app-icon]', MISSING);
    return { success: false, error: `${MISSING}（重新构建后再试）` };
  }
  const name = nameOf(variant);
  const quiet = !isIconSwitchDebugged();
  console.log('[app-icon] setAlternateIconName ->', name, 'suppressAlert=', quiet);
  try {
    await appIconSwitch.setIcon(name, quiet);
    console.log('[app-icon] setAlternateIconName 成功 ->', name);
    return { success: true };
  } catch (error) {
    return { success: false, error: errorMessage(error) };
  }
}

/**
 * Without the module the comparison is with undefined, which gives `aurora`.
 */
export const getCurrentAppIcon = (): AppIconVariant =>
  appIconSwitch?.getCurrentIcon() === CLASSIC ? 'classic' : 'aurora';

// Applies the icon that the user has chosen on another phone.
onPrefsRestored((keys) => {
  if (!appIconSwitch || !keys.includes('app_icon_variant')) return;
  // Names are compared, not variants, so an unknown stored value counts as `aurora` and causes no
  // switch.
  const name = nameOf(kv.get('app_icon_variant'));
  if (name !== nameOf(getCurrentAppIcon())) appIconSwitch.setIcon(name, true).catch(() => {});
});
