import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { BottomSheet, BottomSheetScrollView } from '@/components/ui/BottomSheet';
import { useColors } from '@/hooks/useTheme';

interface Props {
  visible: boolean;
  onClose: () => void;
  /** What a screen reader says when the sheet opens: its title. */
  label?: string;
  /** Content that scrolls takes the given `ScrollView`, so that it and the sheet share the drag. */
  children: ReactNode | ((parts: { ScrollView: typeof BottomSheetScrollView }) => ReactNode);
}

/** The full-height sheet of the app's detail lists. */
export function SwipeableModal({ visible, onClose, label, children }: Props) {
  const colors = useColors();
  const { top } = useSafeAreaInsets();
  return (
    <BottomSheet visible={visible} onClose={onClose} label={label} fullHeight dimOpacity={0.4}>
      <View style={[styles.panel, { backgroundColor: colors.background, paddingTop: top }]}>
        {typeof children === 'function' ? children({ ScrollView: BottomSheetScrollView }) : children}
      </View>
    </BottomSheet>
  );
}

const styles = StyleSheet.create({
  panel: {
    flex: 1,
    borderTopLeftRadius: 12,
    borderTopRightRadius: 12,
    boxShadow: '0 -3px 6px rgba(0,0,0,0.1)',
    elevation: 10,
  },
});
