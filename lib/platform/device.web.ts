/*
 * Describes the browser in the shape of the phone's device facts, computed once when the module
 * loads.
 */
import Constants from 'expo-constants';

/**
 * `typeof` tests for `navigator` without throwing where a runtime does not define it.
 */
const page = typeof navigator === 'undefined' ? null : navigator;

export const device = {
  osName: 'Web',
  osVersion: '',
  apiLevel: null,
  modelName: page ? browserName(page.userAgent) : null,
  modelId: null,
  manufacturer: null,
  brand: null,
  appVersion: Constants.expoConfig?.version ?? null,
  buildNumber: Constants.expoConfig?.ios?.buildNumber ?? null,
};

function browserName(agent: string): string {
  const found = /(Firefox|Edg|Chrome|Safari)\/(\d+)/.exec(agent);
  return found ? `${found[1] === 'Edg' ? 'Edge' : found[1]} ${found[2]}` : 'Browser';
}
