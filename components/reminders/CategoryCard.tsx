import type { ReactNode, Ref } from 'react';
import { StyleSheet, View } from 'react-native';

import { ReminderIcon, type ReminderKind } from '@/components/reminders/icons';
import { texts } from '@/components/reminders/texts';
import { AppText } from '@/components/ui/AppText';
import { Card } from '@/components/ui/Card';
import { IconButton } from '@/components/ui/IconButton';
import { Switch } from '@/components/ui/Switch';
import { fade, Radius, Space } from '@/constants/theme';
import { useTexts } from '@/hooks/useTexts';
import { useColors } from '@/hooks/useTheme';

interface Props {
  kind: ReminderKind;
  enabled: boolean;
  onToggle: () => void;
  /** Opens the page on which people do what they are reminded of. */
  onOpen: () => void;
  /** The reason why this user gets no such reminders. With it, the card has no switch. */
  unavailable?: string | false;
  /** Rows that are shown while the reminder is on. */
  children: ReactNode;
  ref?: Ref<View>;
}

/** One kind of reminder: its switch and, while it is on, its times. */
export function CategoryCard({ kind, unavailable, onToggle, onOpen, children, ref, ...props }: Props) {
  const t = useTexts(texts);
  const colors = useColors();
  const enabled = props.enabled && !unavailable;
  return (
    <Card flush ref={ref}>
      <View style={styles.header}>
        <View style={[styles.icon, { backgroundColor: enabled ? colors.accentFill : colors.border }]}>
          <ReminderIcon kind={kind} color={enabled ? colors.onAccent : colors.icon} />
        </View>
        <View style={styles.words}>
          <AppText role="heading" aria-level={2} size="body" weight="bold">
            {t[kind]}
          </AppText>
          <AppText size="caption" tone="muted">
            {unavailable || t[`${kind}Detail`]}
          </AppText>
        </View>
        <IconButton
          icon="link"
          size={14}
          color={colors.accentText}
          label={t[`${kind}Page`]}
          onPress={onOpen}
          style={[styles.link, { backgroundColor: fade(colors.tint, 0.1) }]}
        />
        {!unavailable && <Switch label={t[kind]} value={enabled} onToggle={onToggle} />}
      </View>
      {enabled && children}
    </Card>
  );
}

const styles = StyleSheet.create({
  header: { flexDirection: 'row', alignItems: 'center', gap: Space.m, padding: Space.l },
  icon: { width: 42, height: 42, borderRadius: 21, alignItems: 'center', justifyContent: 'center' },
  words: { flex: 1 },
  link: { width: 30, height: 30, borderRadius: Radius.row },
});
