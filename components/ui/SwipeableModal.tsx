import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { BottomSheet, BottomSheetScrollView } from '@/components/ui/BottomSheet';
import { ScreenHeader } from '@/components/ui/ScreenHeader';
import { useColors } from '@/hooks/useTheme';

interface Props {
  visible: boolean;
  onClose: () => void;
  /** Gives the sheet a header with a close button. */
  title?: string;
  /** Further buttons in the header. */
  actions?: ReactNode;
  /** Announced by screen readers when the sheet opens. Needed only without a `title`. */
  label?: string;
  /** Scrolling content has to use the given `ScrollView`, so that one drag can move both the content and the sheet. */
  children: ReactNode | ((parts: { ScrollView: typeof BottomSheetScrollView }) => ReactNode);
}

/** The full-height sheet of the app's detail lists. */
export function SwipeableModal({ visible, onClose, title, actions, label = title, children }: Props) {
  const colors = useColors();
  const { top } = useSafeAreaInsets();
  return (
    <BottomSheet visible={visible} onClose={onClose} label={label} fullHeight dimOpacity={0.4}>
      <View style={[styles.panel, { backgroundColor: colors.background, paddingTop: top }]}>
        {title !== undefined && <ScreenHeader title={title} actions={actions} onClose={onClose} />}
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
  },
});
