import type { ReactElement, ReactNode, Ref } from 'react';
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';

import { AnimatedCollapse } from '@/components/ui/AnimatedCollapse';
import { AppText } from '@/components/ui/AppText';
import { Explanation, type Info } from '@/components/ui/Explanation';
import { Icon, type IconName } from '@/components/ui/Icon';
import { RowButton, RowName } from '@/components/ui/RowButton';
import { CARD_SHADOW, Radius, Space } from '@/constants/theme';
import { useColors } from '@/hooks/useTheme';

interface CardProps {
  /** Lets the home tour point at the card. */
  ref?: Ref<View>;
  /** Lets the children reach the card's edges: `ListRow`s, a photo or parts with a padding of their own. */
  flush?: boolean;
  children: ReactNode;
  style?: StyleProp<ViewStyle>;
}

/** The surface that a page's content lies on. */
export function Card({ ref, flush = false, children, style }: CardProps) {
  const colors = useColors();
  return (
    // Without `collapsable={false}` Android could drop the view that `ref` measures.
    <View
      ref={ref}
      collapsable={false}
      style={[styles.card, { backgroundColor: colors.card }, !flush && styles.padded, style]}
    >
      {flush ? <View style={styles.flush}>{children}</View> : children}
    </View>
  );
}

interface HeaderProps {
  title: string;
  icon?: IconName | ReactElement;
  /** Adds a button after the title that opens this explanation. */
  info?: Info;
  /** Buttons or a figure at the right end. */
  right?: ReactNode;
  /** Whether the content below the header is open. Needs `onToggle`, which makes the header a button. */
  expanded?: boolean;
  onToggle?: () => void;
  style?: StyleProp<ViewStyle>;
}

/** The title row of a card, or of a section that has no card. */
export function CardHeader({ title, icon, info, right, expanded, onToggle, style }: HeaderProps) {
  const colors = useColors();
  return (
    <RowButton
      divided
      label={title}
      onPress={onToggle}
      expanded={expanded}
      style={[styles.header, onToggle && styles.pressable, style]}
    >
      {typeof icon === 'string' ? <Icon name={icon} color={colors.tint} /> : icon}
      <View role="heading" aria-level={2} style={styles.title}>
        <RowName style={styles.name}>
          <AppText size="label">{title}</AppText>
        </RowName>
      </View>
      {info && <Explanation about={title} info={info} />}
      <View style={[styles.right, onToggle && styles.besideChevron]}>{right}</View>
      {onToggle && <Icon name={expanded ? 'chevron-up' : 'chevron-down'} size={13} color={colors.icon} />}
    </RowButton>
  );
}

type CollapsibleProps = Omit<CardProps, 'flush'> &
  Omit<HeaderProps, 'style'> & { expanded: boolean; onToggle: () => void };

/** A card that folds down to its header. */
export function CollapsibleCard({ ref, style, children, ...header }: CollapsibleProps) {
  return (
    <Card ref={ref} flush style={style}>
      <CardHeader {...header} style={styles.edge} />
      <AnimatedCollapse expanded={header.expanded}>
        <View style={styles.body}>{children}</View>
      </AnimatedCollapse>
    </Card>
  );
}

const styles = StyleSheet.create({
  card: { borderRadius: Radius.card, boxShadow: CARD_SHADOW, overflow: 'hidden' },
  padded: { padding: Space.l, gap: Space.m },
  // Moves the content up, so that the card clips the line above the first `ListRow`.
  flush: { marginTop: -StyleSheet.hairlineWidth },
  header: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: Space.s,
    minHeight: 24,
  },
  pressable: { minHeight: 44 },
  title: { flexShrink: 1, alignSelf: 'stretch' },
  name: { flexGrow: 1, justifyContent: 'center' },
  right: {
    flexGrow: 1,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'flex-end',
    gap: Space.m,
  },
  // Keeps the touch areas of the buttons in `right` off the chevron, which toggles the content.
  besideChevron: { marginRight: Space.s },
  edge: { padding: Space.l },
  body: { padding: Space.l, paddingTop: 0, gap: Space.m },
});
