import { useState } from 'react';
import { View } from 'react-native';

import { texts } from '@/components/notifications/texts';
import { CountBadge } from '@/components/ui/CountBadge';
import { IconButton } from '@/components/ui/IconButton';
import { lazyView } from '@/components/ui/lazyView';
import { fmt } from '@/constants/i18n';
import { useNotifications } from '@/hooks/useNotifications';
import { useTexts } from '@/hooks/useTexts';
import { useColors } from '@/hooks/useTheme';

const NotificationCenter = lazyView(
  async () => (await import('@/components/notifications/NotificationCenter')).NotificationCenter,
);

/** The bell of a coloured header, with the number of unread messages. Opens the inbox. */
export function NotificationBell() {
  const t = useTexts(texts);
  const { onAccent } = useColors();
  const inbox = useNotifications();
  const { unreadCount } = inbox;
  /** Undefined until the inbox is opened for the first time. Only then is it mounted. */
  const [visible, setVisible] = useState<boolean>();
  // All rows of the inbox would render again if this function were a new one at each render.
  const close = () => setVisible(false);
  return (
    <View>
      <IconButton
        icon="bell"
        size={20}
        color={onAccent}
        label={unreadCount > 0 ? `${t.title}, ${fmt(t.unread, { n: unreadCount })}` : t.title}
        onPress={() => setVisible(true)}
        style={{ width: 30, height: 30 }}
      />
      <CountBadge count={unreadCount} max={9} style={{ position: 'absolute', top: -5, right: -5 }} />
      {visible !== undefined && (
        <NotificationCenter
          visible={visible}
          notifications={inbox.notifications}
          unreadCount={unreadCount}
          onClose={close}
          onMarkRead={inbox.markRead}
          onMarkAllRead={inbox.markAllRead}
          onRemove={inbox.remove}
          onClear={inbox.clear}
        />
      )}
    </View>
  );
}
