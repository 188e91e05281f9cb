import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';

import { AppText } from '@/components/ui/AppText';
import { TextLimit } from '@/hooks/useTextScale';
import { useColors } from '@/hooks/useTheme';

interface Props {
  /** Nothing is drawn for 0. */
  count: number;
  /** Higher counts are shown as "99+". */
  max?: number;
  style?: StyleProp<ViewStyle>;
}

/**
 * Shows how many entries are new. Screen readers skip the badge, so the label of its button should include the count.
 */
export function CountBadge({ count, max = 99, style }: Props) {
  const { dangerFill } = useColors();
  if (count <= 0) return null;
  return (
    <View aria-hidden style={[styles.badge, { backgroundColor: dangerFill }, style]}>
      <TextLimit>
        <AppText tone="onAccent" weight="bold" style={styles.number}>
          {count > max ? `${max}+` : count}
        </AppText>
      </TextLimit>
    </View>
  );
}

const SIZE = 18;

const styles = StyleSheet.create({
  badge: {
    minWidth: SIZE,
    height: SIZE,
    borderRadius: SIZE / 2,
    paddingHorizontal: 5,
    alignItems: 'center',
    justifyContent: 'center',
    pointerEvents: 'none',
  },
  number: { fontSize: 11, lineHeight: 14 },
});
