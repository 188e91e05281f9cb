import { kv } from '@/lib/kv';

/** The language of messages made outside any view (toasts, notices): the user's last choice, else Chinese. */
export const messageLocale = (): 'zh' | 'en' => (kv.get('app_language') === 'en' ? 'en' : 'zh');
