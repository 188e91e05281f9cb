import { Modal, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { EmptyScreen } from '@/components/ui/EmptyScreen';
import { IconButton } from '@/components/ui/IconButton';
import { useTexts } from '@/hooks/useTexts';
import { useColors } from '@/hooks/useTheme';

/** The place of the food camera. */
export function CameraModal({ visible, onClose }: { visible: boolean; onClose: () => void }) {
  const colors = useColors();
  const i18n = useTexts();
  const insets = useSafeAreaInsets();
  return (
    <Modal
      visible={visible}
      animationType="slide"
      onRequestClose={onClose}
      aria-label={i18n.quickRecognition}
    >
      <View style={[styles.page, { backgroundColor: colors.background, paddingTop: insets.top + 12 }]}>
        <IconButton icon="close" label={i18n.close} size={22} onPress={onClose} style={styles.close} />
        <EmptyScreen zh="快速识别" en="Quick Scan" />
      </View>
    </Modal>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, paddingHorizontal: 16 },
  close: { alignSelf: 'flex-end' },
});
