import type { ComponentProps, ReactNode } from 'react';
import { Pressable, StyleSheet } from 'react-native';

import { Icon } from '@/components/ui/Icon';
import { TextField } from '@/components/ui/TextField';
import { useColors } from '@/hooks/useTheme';

interface Props extends ComponentProps<typeof TextField> {
  /** What the region's button shows: a flag, a calling code, or that one is still to be chosen. */
  region: ReactNode;
  /** What a screen reader says of that button: its job, and the region chosen. */
  regionLabel: string;
  onPressRegion: () => void;
}

/** A phone number, with the button for its region at the left. */
export function PhoneField({ region, regionLabel, onPressRegion, ...field }: Props) {
  const colors = useColors();
  return (
    <TextField
      keyboardType="phone-pad"
      autoComplete="tel"
      {...field}
      before={
        <Pressable
          role="button"
          aria-label={regionLabel}
          onPress={onPressRegion}
          hitSlop={8}
          style={[styles.region, { borderColor: colors.border }]}
        >
          {region}
          <Icon name="caret-down" size={12} color={colors.placeholder} />
        </Pressable>
      }
    />
  );
}

const styles = StyleSheet.create({
  region: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    height: 32,
    paddingRight: 12,
    marginRight: 12,
    borderRightWidth: 1,
  },
});
