/*
 * Shows the notifications as groups that open and close, and lets the user open, select, mark and
 * delete messages. The outer component keeps which groups are open, and `Inbox` turns that and the
 * messages into one flat list for the virtualized `BottomSheetFlatList`. A value of `selected`
 * other than null switches the header and the rows to selection. Changes to messages go up through
 * the callbacks and come back as new props. Whatever leads to another screen closes the sheet
 * first and acts after a delay.
 */
import { type Href, useRouter } from 'expo-router';
import { type Dispatch, type SetStateAction, useDeferredValue, useState } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';

import { buildInboxList, heightOf, type InboxItem, placeOf } from '@/components/notifications/inbox-list';
import { SwipeableNotificationRow } from '@/components/notifications/NotificationRow';
import { texts } from '@/components/notifications/texts';
import { type GroupType, NOTIF_GROUP_LABELS, NOTIF_TYPE_META } from '@/components/notifications/types';
import { AppText } from '@/components/ui/AppText';
import { BottomSheet, BottomSheetFlatList } from '@/components/ui/BottomSheet';
import { CountBadge } from '@/components/ui/CountBadge';
import { Icon } from '@/components/ui/Icon';
import { IconButton } from '@/components/ui/IconButton';
import { RowButton } from '@/components/ui/RowButton';
import { SheetBody } from '@/components/ui/SheetBody';
import { TextLink } from '@/components/ui/TextLink';
import { fmt } from '@/constants/i18n';
import { fade, Space } from '@/constants/theme';
import { useTexts } from '@/hooks/useTexts';
import { TextLimit } from '@/hooks/useTextScale';
import { useColors } from '@/hooks/useTheme';
import type { AppNotification } from '@/lib/notifications/inbox';
import { confirm } from '@/lib/platform/dialog';
import {
  APP_EVENT_OPEN_CAMERA,
  APP_EVENT_OPEN_CLINIC_MSG,
  emitAppEvent,
  emitAppEventWithPayload,
} from '@/lib/tab-events';

/** The sheet has closed after this time. */
const CLOSED_MS = 350;

interface Props {
  visible: boolean;
  notifications: AppNotification[];
  unreadCount: number;
  onClose: () => void;
  onMarkRead: (id: string) => void;
  onMarkAllRead: () => void;
  /**
   * Takes several ids, so that a selection is deleted in one call. A swiped row passes just its
   * own id.
   */
  onRemove: (...ids: string[]) => void;
  onClear: () => void;
}

/** The inbox behind the bell. Its data and functions come from `useNotifications`. */
export function NotificationCenter({ visible, onClose, ...inbox }: Props) {
  const t = useTexts(texts);
  /** Kept outside the sheet's content, so that groups are still open when the sheet opens again. */
  const [expanded, setExpanded] = useState<readonly GroupType[]>([]);
  return (
    <BottomSheet visible={visible} onClose={onClose} label={t.title}>
      <Inbox {...inbox} onClose={onClose} expanded={expanded} setExpanded={setExpanded} />
    </BottomSheet>
  );
}

/**
 * The content is not told whether the sheet is visible. It can only ask for closing through
 * `onClose`.
 */
interface InboxProps extends Omit<Props, 'visible'> {
  expanded: readonly GroupType[];
  setExpanded: Dispatch<SetStateAction<readonly GroupType[]>>;
}

function Inbox({
  notifications,
  unreadCount,
  onClose,
  onMarkRead,
  onMarkAllRead,
  onRemove,
  onClear,
  expanded,
  setExpanded,
}: InboxProps) {
  const t = useTexts(texts);
  const colors = useColors();
  const router = useRouter();
  // Follows the window, so the largest height of the list adapts when the device is turned.
  const { height: screen } = useWindowDimensions();
  /** Ids of the selected messages. Null while a tap opens a message instead of selecting it. */
  const [selected, setSelected] = useState<readonly string[] | null>(null);
  // The container's height is computed from `items`, not from the deferred `shown`. It therefore
  // has its final size at once, and the rows fill it when they are ready.
  const items = buildInboxList(notifications, expanded);
  // The rows are rendered with lower priority, so that a slow phone responds to a touch at once. The sheet opens
  // without them.
  const shown = useDeferredValue(items, null);
  // The header reads `selected` and the rows read `marked`. The number in the header thus changes
  // immediately, while the check marks may follow a moment later.
  const marked = useDeferredValue(selected);

  // Starts to close the sheet, then waits until it is gone, so that the next screen does not open
  // over a moving sheet. The timer is not tied to the component: `next` still runs if the content
  // is unmounted meanwhile.
  const afterClosing = (next: () => void) => {
    onClose();
    setTimeout(next, CLOSED_MS);
  };

  // A tap marks the message as read and closes the sheet even if the message leads nowhere.
  const open = ({ id, type, identifier, action }: AppNotification) => {
    onMarkRead(id);
    // The 7 is the length of "clinic:", so "clinic:42" gives 42. Null means that this is no clinic
    // message, which is different from a clinic message without a usable number.
    const message =
      type === 'clinic' && identifier?.startsWith('clinic:') ? Number(identifier.slice(7)) : null;
    afterClosing(() => {
      // "clinic:" alone gives 0 and "clinic:abc" gives NaN. Both stop at the inner check, so
      // nothing opens and `action` is not consulted. For other messages, "camera" is a command to
      // the app and any other action is taken as a route.
      if (message !== null) {
        if (message) emitAppEventWithPayload(APP_EVENT_OPEN_CLINIC_MSG, message);
      } else if (action === 'camera') emitAppEvent(APP_EVENT_OPEN_CAMERA);
      else if (action) router.navigate(action as Href);
    });
  };

  // Also starts the selection: a long press while `held` is null gives a list with just that id.
  // Deselecting the last message leaves an empty list, which still counts as selecting. Only null
  // ends it.
  const toggle = (id: string) =>
    setSelected((held) =>
      held?.includes(id) ? held.filter((other) => other !== id) : [...(held ?? []), id],
    );

  // Works with the ids it was given, so exactly the messages counted in the question are deleted,
  // even if the selection changes while the question is open. After a no, the selection stays as
  // it was.
  const removeSelected = async (ids: readonly string[]) => {
    const question = fmt(t.deleteQuestion, { n: ids.length });
    const sure = await confirm(t.deleteTitle, question, { yes: t.remove, no: t.cancel, destructive: true });
    if (!sure) return;
    onRemove(...ids);
    setSelected(null);
  };

  // Both questions are awaited before anything is removed, and here a no has no effect at all.
  const clear = async () => {
    const labels = { yes: t.clearAll, no: t.cancel, destructive: true };
    if (await confirm(t.clearTitle, t.clearQuestion, labels)) onClear();
  };

  // Turns an item of the flat list into a group heading or a message. Opening a group only changes
  // `expanded`; its messages appear because the list is then built again.
  const renderItem = ({ item }: { item: InboxItem }) =>
    item.kind === 'group' ? (
      <Group
        type={item.type}
        entries={item.entries}
        expanded={item.expanded}
        onToggle={() =>
          setExpanded((types) =>
            item.expanded ? types.filter((type) => type !== item.type) : [...types, item.type],
          )
        }
      />
    ) : (
      <SwipeableNotificationRow
        item={item.entry}
        onPress={open}
        onDelete={onRemove}
        onMarkRead={onMarkRead}
        selectMode={marked !== null}
        selected={marked?.includes(item.entry.id) ?? false}
        onToggleSelect={toggle}
      />
    );

  // With three messages and three selected, the link offers to deselect all. Outside selection the
  // left side is undefined, which equals no length.
  const all = selected?.length === notifications.length;
  // The list needs a definite height to scroll in. On a window 800 points high it gets at most 800
  // * 0.82 - 128 = 528: content of 300 gives a sheet that fits it, content of 1200 gives 528 and
  // scrolls.
  return (
    <SheetBody style={styles.body}>
      <View style={[styles.header, { borderColor: colors.border }]}>
        {selected ? (
          <TextLimit>
            <TextLink
              icon={all ? 'check-square-o' : 'square-o'}
              label={all ? t.deselectAll : t.selectAll}
              onPress={() => setSelected(all ? [] : notifications.map(({ id }) => id))}
              style={styles.start}
            />
            <View style={styles.fill} />
            {selected.length > 0 && (
              <TextLink
                tone="error"
                label={fmt(t.deleteCount, { n: selected.length })}
                onPress={() => void removeSelected(selected)}
              />
            )}
            <TextLink tone="muted" label={t.cancel} onPress={() => setSelected(null)} />
          </TextLimit>
        ) : (
          <TextLimit>
            <AppText role="heading" size="title" numberOfLines={1} style={styles.fill}>
              {t.title}
            </AppText>
            {unreadCount > 0 && <TextLink label={t.markAll} onPress={onMarkAllRead} />}
            {notifications.length > 0 && (
              <>
                <TextLink tone="muted" label={t.select} onPress={() => setSelected([])} />
                <TextLink tone="error" label={t.clearAll} onPress={() => void clear()} />
              </>
            )}
            <IconButton icon="times-circle-o" label={t.close} onPress={onClose} style={styles.close} />
          </TextLimit>
        )}
      </View>
      {notifications.length > 0 ? (
        <View style={{ height: Math.min(heightOf(items), screen * 0.82 - FRAME) }}>
          {shown && (
            <BottomSheetFlatList
              data={shown}
              renderItem={renderItem}
              keyExtractor={keyOf}
              getItemLayout={placeOf}
              initialNumToRender={8}
              maxToRenderPerBatch={3}
              windowSize={3}
              showsVerticalScrollIndicator={false}
            />
          )}
        </View>
      ) : (
        <AppText tone="muted" balanced italic style={styles.empty}>
          {t.empty}
        </AppText>
      )}
      <View style={[styles.footer, { borderColor: colors.border }]}>
        <Icon name="info-circle" size={12} color={colors.icon} />
        <AppText size="caption" tone="muted" style={styles.fill}>
          {t.hint}
        </AppText>
        <TextLink
          underlined
          icon="bell-o"
          label={t.settings}
          onPress={() => afterClosing(() => router.push('/reminder-settings'))}
        />
      </View>
    </SheetBody>
  );
}

/**
 * The heading of a group, with the number of its messages and of the unread ones. It has no state
 * of its own, and `onToggle` reports a press.
 */
function Group({
  type,
  entries,
  expanded,
  onToggle,
}: Omit<Extract<InboxItem, { kind: 'group' }>, 'kind' | 'key'> & { onToggle: () => void }) {
  const t = useTexts(texts);
  const colors = useColors();
  const { icon, color } = NOTIF_TYPE_META[type];
  // Two lookups: the type gives the key of a text, and the key gives the text in the current
  // language.
  const label = t[NOTIF_GROUP_LABELS[type]];
  // Counted from the entries and not from the visible rows, so the badge is also right while the
  // group is closed. At 0, the spoken label leaves out the unread part, because `filter(Boolean)`
  // drops the false.
  const unread = entries.filter((entry) => !entry.read).length;
  return (
    <View style={[styles.group, { backgroundColor: colors.card }]}>
      <RowButton
        label={[label, entries.length, unread > 0 && fmt(t.unread, { n: unread })].filter(Boolean).join(', ')}
        expanded={expanded}
        onPress={onToggle}
        style={styles.groupContent}
      >
        <View style={[styles.groupIcon, { backgroundColor: fade(color, 0.1) }]}>
          <Icon name={icon} size={13} color={color} />
        </View>
        <AppText weight="semiBold">{label}</AppText>
        <AppText size="small" tone="muted" style={styles.fill}>
          {entries.length}
        </AppText>
        <CountBadge count={unread} />
        <Icon name={expanded ? 'angle-up' : 'angle-down'} color={colors.icon} />
      </RowButton>
    </View>
  );
}

/**
 * Headings and messages share one list, so their keys must be unique across both kinds.
 */
const keyOf = ({ key }: InboxItem) => key;

/** Height of the sheet without its list */
const FRAME = 128;

/**
 * `getItemLayout` places the rows without measuring them, so the height of `group` has to agree
 * with what `placeOf` and `heightOf` count for a heading. `FRAME` likewise depends on the heights
 * of `header` and `footer`: whoever changes one of them must adjust it.
 */
const styles = StyleSheet.create({
  body: { paddingHorizontal: 0, paddingBottom: Space.s },
  fill: { flex: 1 },
  header: {
    flexDirection: 'row',
    alignItems: 'center',
    minHeight: 44,
    paddingHorizontal: Space.l,
    borderBottomWidth: StyleSheet.hairlineWidth,
  },
  start: { paddingLeft: 0 },
  close: { marginLeft: Space.s },
  empty: { paddingVertical: Space.xl, paddingHorizontal: Space.xl, textAlign: 'center' },
  footer: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    minHeight: 48,
    paddingHorizontal: Space.l,
    borderTopWidth: StyleSheet.hairlineWidth,
  },
  group: { height: 48 },
  groupContent: {
    flex: 1,
    flexDirection: 'row',
    alignItems: 'center',
    gap: Space.s,
    paddingHorizontal: Space.l,
  },
  groupIcon: { width: 28, height: 28, borderRadius: 14, alignItems: 'center', justifyContent: 'center' },
});
