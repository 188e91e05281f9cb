/*
 * Renders the complete terms document as one small text block, in whichever language `useTexts`
 * selects, and leaves scrolling to the component around it.
 */
import { StyleSheet } from 'react-native';

import { texts } from '@/components/legal/texts';
import { AppText } from '@/components/ui/AppText';
import { useTexts } from '@/hooks/useTexts';

/** The app's own terms and privacy policy. */
export function TermsText() {
  const t = useTexts(texts);
  return (
    <AppText size="small" style={styles.text}>
      {t.document}
    </AppText>
  );
}

const styles = StyleSheet.create({ text: { lineHeight: 22 } });
