import { notifications } from '@/lib/platform/notifications';
import { getQuickLocale } from '@/lib/settings/locale';

const NOTICE = {
  zh: { title: '已在其他设备登录', body: '您的账号在另一台设备上登录，当前设备已自动退出。' },
  en: {
    title: 'Signed in on another device',
    body: 'Your account signed in on another device. You have been signed out here.',
  },
};

/** Tells the user why this device is signed out now. */
export function sendKickedOutNotification(): void {
  notifications.show(NOTICE[getQuickLocale()]).catch(() => null);
}
