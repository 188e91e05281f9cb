import { BlurView } from 'expo-blur';
import { useEffect, useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';

import { AppText } from '@/components/ui/AppText';
import { BrandGradient } from '@/components/ui/BrandGradient';
import { Button, GradientButton } from '@/components/ui/Button';
import { Icon } from '@/components/ui/Icon';
import { Backdrop, noFocusFrame, Overlay } from '@/components/ui/Overlay';
import { AppFonts } from '@/constants/theme';
import { useTexts } from '@/hooks/useTexts';
import { useColors, useColorScheme } from '@/hooks/useTheme';
import { resolvePhotoAIConsent, subscribePhotoAIConsent } from '@/lib/food-recognition/photo-ai-consent';

const agree = () => resolvePhotoAIConsent(true);
const decline = () => resolvePhotoAIConsent(false);

/** Asks once whether photos may go to the AI. Whoever wants to send one waits for the answer. */
export function PhotoAIConsentGate() {
  const t = useTexts();
  const { text } = useColors();
  const dark = useColorScheme() === 'dark';
  const [visible, setVisible] = useState(false);
  useEffect(() => subscribePhotoAIConsent(setVisible), []);

  return (
    <Overlay visible={visible} onClose={decline} label={t.photoAIConsentTitle} fade>
      <BlurView intensity={30} tint={dark ? 'dark' : 'light'} style={StyleSheet.absoluteFill} />
      <Backdrop color="rgba(0,0,0,0.35)" />
      <View style={styles.center}>
        <View style={[styles.card, { backgroundColor: dark ? '#1c1c1e' : '#ffffff' }]}>
          <BrandGradient style={styles.strip} />
          <ScrollView style={styles.shrink} contentContainerStyle={styles.content}>
            <BrandGradient diagonal style={styles.badge}>
              <Icon name="camera" size={22} color="#ffffff" />
            </BrandGradient>
            <AppText role="heading" style={[styles.title, { color: text }]}>
              {t.photoAIConsentTitle}
            </AppText>
            <AppText style={[styles.body, { color: dark ? '#bbbbbb' : '#555555' }]}>
              {t.photoAIConsentBody}
            </AppText>
          </ScrollView>
          <View style={styles.buttons}>
            <GradientButton label={t.photoAIConsentAgree} onPress={agree} />
            <Button
              kind="plain"
              label={t.photoAIConsentDecline}
              onPress={decline}
              style={styles.decline}
              labelStyle={[styles.declineLabel, { color: dark ? '#888888' : '#999999' }]}
            />
          </View>
        </View>
      </View>
    </Overlay>
  );
}

const styles = StyleSheet.create({
  center: { flex: 1, alignItems: 'center', justifyContent: 'center', padding: 32, pointerEvents: 'box-none' },
  card: { width: '100%', maxWidth: 360, maxHeight: '100%', borderRadius: 22, overflow: 'hidden' },
  strip: { height: 5 },
  shrink: { flexGrow: 0, flexShrink: 1, ...noFocusFrame },
  content: { alignItems: 'center', paddingHorizontal: 22, paddingTop: 22 },
  badge: { width: 52, height: 52, borderRadius: 26, alignItems: 'center', justifyContent: 'center' },
  title: { marginTop: 14, fontSize: 17, fontFamily: AppFonts.bold, textAlign: 'center' },
  body: { marginTop: 10, fontSize: 13.5, lineHeight: 21, alignSelf: 'stretch' },
  buttons: { paddingHorizontal: 22, paddingTop: 18, paddingBottom: 10, gap: 4 },
  decline: { minHeight: 44 },
  declineLabel: { fontSize: 14.5, fontFamily: AppFonts.medium },
});
