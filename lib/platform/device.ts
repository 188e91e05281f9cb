import * as Application from 'expo-application';
import * as Device from 'expo-device';
import { getLocales } from 'expo-localization';
import { Platform } from 'react-native';

export type OsName = 'android' | 'web';

/** What the phone says of itself. Texts are null where it says nothing. */
export const device = {
  os: 'android' as OsName,
  osVersion: String(Platform.Version ?? ''),
  /** The name as sold, else the maker's model number. */
  modelName: Device.modelName,
  manufacturer: Device.manufacturer,
  brand: Device.brand,
  appVersion: Application.nativeApplicationVersion,
  /** The user's languages as tags (zh-Hans-CN), most wanted first. */
  languageTags: (): string[] => getLocales().map((locale) => locale.languageTag),
  regionCode: (): string | null => getLocales()[0]?.regionCode ?? null,
};
