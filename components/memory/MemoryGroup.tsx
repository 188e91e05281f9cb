/*
 * Shows a heading that opens and closes a list of memories, with their number in a badge. The
 * parent passes memories that are already filtered and in the right language, and this component
 * holds nothing but whether it is open. Deleting is left to the parent: a press on the bin hands
 * over the id and the text, and the line disappears once the parent passes a shorter list.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { texts } from '@/components/memory/texts';
import { AnimatedCollapse } from '@/components/ui/AnimatedCollapse';
import { AppText } from '@/components/ui/AppText';
import { CountBadge } from '@/components/ui/CountBadge';
import { Icon, type IconName } from '@/components/ui/Icon';
import { IconButton } from '@/components/ui/IconButton';
import { RowButton } from '@/components/ui/RowButton';
import { fmt } from '@/constants/i18n';
import { Space } from '@/constants/theme';
import { useTexts } from '@/hooks/useTexts';
import { useColors } from '@/hooks/useTheme';

interface Props {
  icon: IconName;
  label: string;
  /**
   * The ids serve as React keys, so they must be unique within the group. An empty list is fine
   * and shows the text `none`.
   */
  memories: readonly { id: number; text: string }[];
  /**
   * The text goes along with the id so that the parent can quote it when it asks for confirmation.
   */
  onDelete: (id: number, text: string) => void;
}

/** The memories of one category, collapsed at first. */
export function MemoryGroup({ icon, label, memories, onDelete }: Props) {
  const colors = useColors();
  const t = useTexts(texts);
  // Each group has its own state, so opening one leaves the others as they are.
  const [expanded, setExpanded] = useState(false);
  // Also part of the spoken label: three memories give "Dietary, 3", while an empty group is just
  // "Dietary".
  const count = memories.length;
  return (
    <View style={[styles.group, { borderColor: colors.border }]}>
      <RowButton
        label={count > 0 ? `${label}, ${count}` : label}
        expanded={expanded}
        onPress={() => setExpanded(!expanded)}
        style={styles.header}
      >
        <Icon
          name={expanded ? 'angle-down' : 'angle-right'}
          color={colors.placeholder}
          style={styles.chevron}
        />
        <Icon name={icon} size={16} color={colors.tint} style={styles.icon} />
        <AppText size="body" weight="medium" style={styles.fill}>
          {label}
        </AppText>
        <CountBadge count={count} style={{ backgroundColor: colors.accentFill }} />
      </RowButton>
      <AnimatedCollapse expanded={expanded}>
        <View style={styles.content}>
          {count === 0 && (
            <AppText size="small" tone="muted" style={styles.none}>
              {t.none}
            </AppText>
          )}
          {memories.map(({ id, text }) => (
            <View key={id} style={styles.line}>
              <AppText aria-hidden size="small" tone="muted">
                →
              </AppText>
              <AppText size="small" numberOfLines={3} style={styles.fill}>
                {text}
              </AppText>
              <IconButton
                icon="trash-o"
                size={16}
                label={fmt(t.deleteOne, { text })}
                onPress={() => onDelete(id, text)}
              />
            </View>
          ))}
        </View>
      </AnimatedCollapse>
    </View>
  );
}

/**
 * The chevron has a fixed width because its two glyphs may differ in width, and the label would
 * then shift when the group opens.
 */
const styles = StyleSheet.create({
  group: { borderTopWidth: StyleSheet.hairlineWidth },
  header: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: Space.s,
    minHeight: 52,
    paddingHorizontal: Space.l,
  },
  chevron: { width: 12, textAlign: 'center' },
  icon: { width: 20, textAlign: 'center' },
  fill: { flex: 1 },
  content: { paddingLeft: 48, paddingRight: Space.l, paddingBottom: Space.s },
  none: { paddingBottom: Space.m },
  line: { flexDirection: 'row', alignItems: 'center', gap: Space.s, minHeight: 44 },
});
