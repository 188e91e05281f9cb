export { authBearer, getUserAccessToken, setAiServiceAccessToken } from '@/lib/access-token';
export { getLocalDateString } from '@/lib/local-date';

export * from './chat';
export * from './evaluation';
export * from './images';
export { ensureAccessToken } from './session';
export * from './stream';
export * from './supplement-label';
export { getHeaders, getModelBusyMessage, isModelBusy, withModelBusyRetry } from './transport';
