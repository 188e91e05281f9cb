import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { texts } from '@/components/legal/texts';
import { AppText } from '@/components/ui/AppText';
import { IconButton } from '@/components/ui/IconButton';
import { SwipeableModal } from '@/components/ui/SwipeableModal';
import { Space } from '@/constants/theme';
import { useTexts } from '@/hooks/useTexts';
import { useColors } from '@/hooks/useTheme';

interface Props {
  visible: boolean;
  onClose: () => void;
  title: string;
}

/** The app's own terms and privacy text, for reading only. */
export function TermsTextSheet({ visible, onClose, title }: Props) {
  const colors = useColors();
  const t = useTexts(texts);
  const { bottom } = useSafeAreaInsets();
  return (
    <SwipeableModal visible={visible} onClose={onClose} label={title}>
      {({ ScrollView }) => (
        <>
          <View style={[styles.header, { borderColor: colors.border }]}>
            <AppText role="heading" size="title" style={styles.title}>
              {title}
            </AppText>
            <IconButton icon="times" label={t.close} onPress={onClose} />
          </View>
          <ScrollView tabIndex={0} contentContainerStyle={[styles.page, { paddingBottom: bottom + 20 }]}>
            <AppText size="small" style={styles.text}>
              {t.document}
            </AppText>
          </ScrollView>
        </>
      )}
    </SwipeableModal>
  );
}

const styles = StyleSheet.create({
  header: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: Space.m,
    paddingHorizontal: 20,
    paddingVertical: Space.l,
    borderBottomWidth: StyleSheet.hairlineWidth,
  },
  title: { flex: 1 },
  page: { padding: 20 },
  text: { lineHeight: 22 },
});
