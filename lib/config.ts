/**
 * Build settings. The bundler puts the values of these variables into the code,
 * so each `process.env.…` must be written out in full. `npm start` fills them in for the local backend.
 * A line left empty in `.env` counts as absent.
 */
const url = (process.env.EXPO_PUBLIC_SUPABASE_URL || 'http://127.0.0.1:54321').replace(/\/$/, '');

export const SUPABASE_URL = url;
export const SUPABASE_ANON_KEY = process.env.EXPO_PUBLIC_SUPABASE_ANON_KEY || '';
const gateway = process.env.EXPO_PUBLIC_TTS_GATEWAY_URL || `${url}/tts`;
/**
 * Address of the service that generates the online voices. "off" is for a server without this service: then the phone's
 * own voice reads.
 */
export const ONLINE_TTS_GATEWAY_URL = gateway === 'off' ? '' : gateway;
/** Client id of the Google project for signing in. Without one, the button reports that it cannot be used. */
export const GOOGLE_WEB_CLIENT_ID = process.env.EXPO_PUBLIC_GOOGLE_WEB_CLIENT_ID || '';
/** Where users find a new version of the app, unless the backend names another address. */
export const DOWNLOAD_URL = process.env.EXPO_PUBLIC_DOWNLOAD_URL || 'https://zuruvuz.app/download/';
export const APP_STORE_URL = process.env.EXPO_PUBLIC_APP_STORE_URL || DOWNLOAD_URL;
/** The product's web address, as it is printed on shared pictures and articles. */
export const WEB_ADDRESS = process.env.EXPO_PUBLIC_WEB_ADDRESS || 'zuruvuz.app';
