import * as Application from 'expo-application';
import Constants from 'expo-constants';
import * as Device from 'expo-device';

/** Facts about the phone and this build. Values that the system does not provide are null. */
export const device = {
  osName: Device.osName,
  /** The version that people know ("15"), not the API level. */
  osVersion: Device.osVersion,
  apiLevel: Device.platformApiLevel,
  /** The name under which the phone is sold, otherwise the maker's model number. */
  modelName: Device.modelName,
  /** The model id, such as "iPad8,9". Always null on Android. */
  modelId: Device.modelId as string | null,
  manufacturer: Device.manufacturer,
  brand: Device.brand,
  appVersion: Application.nativeApplicationVersion || (Constants.expoConfig?.version ?? null),
  /** The configuration has one build number for all platforms, under `ios`. */
  buildNumber: Constants.expoConfig?.ios?.buildNumber ?? null,
};
