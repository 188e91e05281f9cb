import * as Application from 'expo-application';
import Constants from 'expo-constants';
import * as Device from 'expo-device';

/** Facts about the phone and this build. Null where the system does not tell. */
export const device = {
  osName: Device.osName,
  /** As people know it ("15"), not the API level. */
  osVersion: Device.osVersion,
  apiLevel: Device.platformApiLevel,
  /** The name as sold, else the maker's model number. */
  modelName: Device.modelName,
  /** Only some makers give one ("iPad8,9"). */
  modelId: Device.modelId as string | null,
  manufacturer: Device.manufacturer,
  brand: Device.brand,
  appVersion: Application.nativeApplicationVersion || (Constants.expoConfig?.version ?? null),
  /** The one build number of the configuration, whatever the platform. */
  buildNumber: Constants.expoConfig?.ios?.buildNumber ?? null,
};
