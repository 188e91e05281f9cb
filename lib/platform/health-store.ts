import { type TurboModule, TurboModuleRegistry } from 'react-native';

/**
 * - outdated: the app that provides the store has to be installed or updated first
 * - unavailable: this phone cannot have one
 * - absent: this build of the app came without the connection to it
 */
export type HealthStoreStatus = 'available' | 'outdated' | 'unavailable' | 'absent';

/** The part of Health Connect's native module that is used so far. */
interface HealthConnect extends TurboModule {
  getSdkStatus(provider: string): Promise<number>;
  initialize(provider: string): Promise<boolean>;
  requestPermission(wanted: { accessType: 'read'; recordType: string }[]): Promise<unknown[]>;
  openHealthConnectSettings(): void;
}

export const HEALTH_STORE_PACKAGE = 'com.google.android.apps.healthdata';

/** Looked up by name, so that the app also runs where the module is not built in. */
const connect = () => TurboModuleRegistry.get<HealthConnect>('HealthConnect');

const STATUSES: Record<number, HealthStoreStatus> = { 2: 'outdated', 3: 'available' };

/** The phone's store of health data. Failures throw. */
export const healthStore = {
  async status(): Promise<HealthStoreStatus> {
    const module = connect();
    return module ? (STATUSES[await module.getSdkStatus(HEALTH_STORE_PACKAGE)] ?? 'unavailable') : 'absent';
  },

  /** Asks for read access to these kinds of records. True when at least one was granted. */
  async requestRead(recordTypes: readonly string[]): Promise<boolean> {
    const module = connect();
    if (!module || !(await module.initialize(HEALTH_STORE_PACKAGE))) return false;
    const wanted = recordTypes.map((recordType) => ({ accessType: 'read' as const, recordType }));
    return (await module.requestPermission(wanted)).length > 0;
  },

  openSettings(): void {
    connect()?.openHealthConnectSettings();
  },
};
