import { requireOptionalNativeModule } from 'expo';

/** Changes the icon on the home screen. `name` is one of the alternate icons, or null for the icon of the build. */
export interface AppIconSwitch {
  /** `quiet` suppresses the system's message about the change. */
  setIcon(name: string | null, quiet: boolean): Promise<void>;
  getCurrentIcon(): string | null;
}

/** Null where the build has no alternate icons, as on Android. */
export const appIconSwitch = requireOptionalNativeModule<AppIconSwitch>('AppIcon');
