import { useEffect, useState } from 'react';
import { StyleSheet } from 'react-native';

import { texts } from '@/components/overlays/texts';
import { AppText } from '@/components/ui/AppText';
import { DialogCard } from '@/components/ui/DialogCard';
import { useTexts } from '@/hooks/useTexts';
import { resolvePhotoAIConsent, subscribePhotoAIConsent } from '@/lib/food-recognition/photo-ai-consent';

const agree = () => resolvePhotoAIConsent(true);
const decline = () => resolvePhotoAIConsent(false);

/**
 * Asks whether photos may go to the AI. A refusal is not stored, so the next photo brings the question back. Code
 * that wants to send a photo awaits the answer.
 */
export function PhotoAIConsentGate() {
  const t = useTexts(texts);
  const [visible, setVisible] = useState(false);
  useEffect(() => subscribePhotoAIConsent(setVisible), []);

  return (
    <DialogCard
      visible={visible}
      asks
      onClose={decline}
      icon="camera"
      title={t.photoAIConsentTitle}
      actions={[
        { label: t.photoAIConsentDecline, onPress: decline, kind: 'cancel' },
        { label: t.photoAIConsentAgree, onPress: agree, kind: 'main' },
      ]}
    >
      <AppText size="body" style={styles.body}>
        {t.photoAIConsentBody}
      </AppText>
      <AppText size="body" style={styles.body}>
        {t.photoKept}
      </AppText>
    </DialogCard>
  );
}

const styles = StyleSheet.create({ body: { alignSelf: 'stretch' } });
