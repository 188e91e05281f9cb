import { Pressable, StyleSheet, View } from 'react-native';

import { AppText } from '@/components/ui/AppText';
import { Icon } from '@/components/ui/Icon';
import { AppFonts } from '@/constants/theme';
import { useColors } from '@/hooks/useTheme';
import { haptic } from '@/lib/platform/haptics';

interface Props {
  label: string;
  checked: boolean;
  onChange: (checked: boolean) => void;
}

/** A sentence to agree to: a touch anywhere on it ticks its box. */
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
        {checked && <Icon name="check" size={13} color="#ffffff" />}
      </View>
      <AppText style={[styles.label, { color: colors.text }]}>{label}</AppText>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 12, paddingHorizontal: 14, paddingVertical: 14 },
  box: {
    width: 22,
    height: 22,
    borderRadius: 7,
    borderWidth: 2,
    alignItems: 'center',
    justifyContent: 'center',
  },
  ticked: { borderColor: '#667eea', backgroundColor: '#667eea' },
  label: { flex: 1, fontSize: 14, lineHeight: 20, fontFamily: AppFonts.medium },
});
