import type { AppLocale } from '@/constants/i18n/types';
import { kv } from '@/lib/kv';

/** The language of messages made outside any view (toasts, notices): the user's last choice, else Chinese. */
export const messageLocale = (): AppLocale => (kv.get('app_language') === 'en' ? 'en' : 'zh');
