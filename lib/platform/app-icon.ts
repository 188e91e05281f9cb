import { requireOptionalNativeModule } from 'expo';

/** Changes the icon on the home screen. Names are those of the alternate icons; null is the icon of the build. */
export interface AppIconSwitch {
  /** `quiet` keeps the system from telling of the change. */
  setIcon(name: string | null, quiet: boolean): Promise<void>;
  getCurrentIcon(): string | null;
}

/** Null where the build has no alternate icons, as on Android. */
export const appIconSwitch = requireOptionalNativeModule<AppIconSwitch>('AppIcon');
