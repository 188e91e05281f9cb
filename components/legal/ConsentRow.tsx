import { Pressable, StyleSheet, View } from 'react-native';

import { AppText } from '@/components/ui/AppText';
import { Icon } from '@/components/ui/Icon';
import { Colors, Space } from '@/constants/theme';
import { useColors } from '@/hooks/useTheme';
import { haptic } from '@/lib/platform/haptics';

interface Props {
  label: string;
  checked: boolean;
  onChange: (checked: boolean) => void;
}

/** A sentence to agree to, with a box to tick. A press anywhere in the row ticks it. */
export function ConsentRow({ label, checked, onChange }: Props) {
  const colors = useColors();
  return (
    <Pressable
      role="checkbox"
      aria-label={label}
      aria-checked={checked}
      onPress={() => {
        haptic('selection');
        onChange(!checked);
      }}
      style={styles.row}
    >
      <View style={[styles.box, { borderColor: colors.icon }, checked && styles.ticked]}>
        {checked && <Icon name="check" size={13} color={colors.onAccent} />}
      </View>
      <AppText weight="medium" style={styles.label}>
        {label}
      </AppText>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: Space.m, padding: 14 },
  box: {
    width: 22,
    height: 22,
    borderRadius: 7,
    borderWidth: 2,
    alignItems: 'center',
    justifyContent: 'center',
  },
  // The light theme's accent in both themes, since the white mark is easier to see on it.
  ticked: { borderColor: Colors.light.tint, backgroundColor: Colors.light.tint },
  label: { flex: 1, fontSize: 14, lineHeight: 20 },
});
