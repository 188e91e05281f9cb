import { StyleSheet } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { texts } from '@/components/legal/texts';
import { AppText } from '@/components/ui/AppText';
import { SwipeableModal } from '@/components/ui/SwipeableModal';
import { useTexts } from '@/hooks/useTexts';

interface Props {
  visible: boolean;
  onClose: () => void;
  title: string;
}

/** The app's own terms and privacy text, for reading only. */
export function TermsTextSheet({ visible, onClose, title }: Props) {
  const t = useTexts(texts);
  const { bottom } = useSafeAreaInsets();
  return (
    <SwipeableModal visible={visible} onClose={onClose} title={title}>
      {({ ScrollView }) => (
        <ScrollView tabIndex={0} contentContainerStyle={[styles.page, { paddingBottom: bottom + 20 }]}>
          <AppText size="small" style={styles.text}>
            {t.document}
          </AppText>
        </ScrollView>
      )}
    </SwipeableModal>
  );
}

const styles = StyleSheet.create({
  page: { padding: 20 },
  text: { lineHeight: 22 },
});
