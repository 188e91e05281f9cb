/*
 * Puts the terms text into a swipeable modal and scrolls it with the `ScrollView` that the modal
 * passes to its child function.
 */
import { StyleSheet } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { TermsText } from '@/components/legal/TermsText';
import { SwipeableModal } from '@/components/ui/SwipeableModal';

interface Props {
  visible: boolean;
  onClose: () => void;
  title: string;
}

/** The app's own terms and privacy text, for reading only. */
export function TermsTextSheet({ visible, onClose, title }: Props) {
  // The bottom inset is added to the page's own padding of 20, so an inset of 34 gives 54 and the
  // last line can scroll clear of the system bar.
  const { bottom } = useSafeAreaInsets();
  return (
    <SwipeableModal visible={visible} onClose={onClose} title={title}>
      {({ ScrollView }) => (
        <ScrollView tabIndex={0} contentContainerStyle={[styles.page, { paddingBottom: bottom + 20 }]}>
          <TermsText />
        </ScrollView>
      )}
    </SwipeableModal>
  );
}

const styles = StyleSheet.create({ page: { padding: 20 } });
