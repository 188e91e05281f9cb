import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { AppText } from '@/components/ui/AppText';
import { IconButton } from '@/components/ui/IconButton';
import { SwipeableModal } from '@/components/ui/SwipeableModal';
import { MODAL_TERMS_EN, MODAL_TERMS_ZH } from '@/constants/terms-text';
import { AppFonts } from '@/constants/theme';
import { useColors } from '@/hooks/useTheme';

interface Props {
  visible: boolean;
  onClose: () => void;
  title: string;
  zh: boolean;
}

/** The app's own terms and privacy text, to read and nothing more. */
export function TermsTextSheet({ visible, onClose, title, zh }: Props) {
  const colors = useColors();
  const { bottom } = useSafeAreaInsets();
  return (
    <SwipeableModal visible={visible} onClose={onClose} label={title}>
      {({ ScrollView }) => (
        <>
          <View style={[styles.header, { borderColor: colors.border }]}>
            <AppText role="heading" style={[styles.title, { color: colors.text }]}>
              {title}
            </AppText>
            <IconButton icon="times" label={zh ? '关闭' : 'Close'} onPress={onClose} />
          </View>
          <ScrollView contentContainerStyle={[styles.page, { paddingBottom: bottom + 20 }]}>
            <AppText style={[styles.text, { color: colors.text }]}>
              {zh ? MODAL_TERMS_ZH : MODAL_TERMS_EN}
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
    gap: 12,
    paddingHorizontal: 20,
    paddingVertical: 16,
    borderBottomWidth: StyleSheet.hairlineWidth,
  },
  title: { flex: 1, fontSize: 17, fontFamily: AppFonts.bold },
  page: { padding: 20 },
  text: { fontSize: 13, lineHeight: 22 },
});
