import { StyleSheet } from 'react-native';
import Animated, { SlideInDown } from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { EmptyScreen } from '@/components/ui/EmptyScreen';
import { IconButton } from '@/components/ui/IconButton';
import { Overlay } from '@/components/ui/Overlay';
import { Space } from '@/constants/theme';
import { useTexts } from '@/hooks/useTexts';
import { useColors } from '@/hooks/useTheme';

/** The place of the food camera. */
export function CameraModal({ visible, onClose }: { visible: boolean; onClose: () => void }) {
  const colors = useColors();
  const t = useTexts();
  const { top } = useSafeAreaInsets();
  return (
    <Overlay visible={visible} onClose={onClose} label={t.quickRecognition}>
      <Animated.View
        entering={SlideInDown.duration(250)}
        style={[styles.page, { backgroundColor: colors.background, paddingTop: top + Space.m }]}
      >
        <IconButton icon="close" label={t.close} size={22} onPress={onClose} style={styles.close} />
        <EmptyScreen zh="快速识别" en="Quick Scan" />
      </Animated.View>
    </Overlay>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, paddingHorizontal: Space.l },
  close: { alignSelf: 'flex-end' },
});
