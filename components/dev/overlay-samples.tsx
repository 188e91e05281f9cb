import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { TermsTextSheet } from '@/components/legal/TermsTextSheet';
import { WelcomeCelebration } from '@/components/overlays/welcome/WelcomeCelebration';
import { AppText } from '@/components/ui/AppText';
import { Button } from '@/components/ui/Button';
import { Overlay } from '@/components/ui/Overlay';
import { useLocale } from '@/hooks/useLocale';
import { useTexts } from '@/hooks/useTexts';
import { useColors, useColorScheme } from '@/hooks/useTheme';
import { requestPhotoAIConsent } from '@/lib/food-recognition/photo-ai-consent';
import { NetToast } from '@/lib/net-toast';
import { speaker } from '@/lib/speech/speech';

/** What the root layout draws over the screens, called up by hand. */
export function OverlaySamples() {
  const colors = useColors();
  const t = useTexts();
  const zh = useLocale() === 'zh';
  const dark = useColorScheme() === 'dark';
  const [open, setOpen] = useState<'terms' | 'welcome' | null>(null);
  const [result, setResult] = useState('—');
  return (
    <View style={styles.samples}>
      <Button
        kind="outline"
        label="Three toasts"
        onPress={() => {
          NetToast.error(zh ? '网络连接失败，请检查网络' : 'No connection. Please check your network.');
          NetToast.warning(zh ? '今日次数已用完' : 'Daily limit reached');
          NetToast.success(zh ? '已保存' : 'Saved');
        }}
      />
      <Button
        kind="outline"
        label="Photo consent"
        onPress={async () => setResult((await requestPhotoAIConsent()) ? 'agreed' : 'declined')}
      />
      <Button
        kind="outline"
        label="Read aloud"
        onPress={() => speaker.set({ stop: () => setResult('silenced') })}
      />
      <Button kind="outline" label="Terms text" onPress={() => setOpen('terms')} />
      <Button kind="outline" label="Welcome" onPress={() => setOpen('welcome')} />
      <AppText testID="overlay-result" style={{ color: colors.placeholder }}>
        {result}
      </AppText>
      <TermsTextSheet visible={open === 'terms'} onClose={() => setOpen(null)} title={t.loginPrivacyTerms} />
      {open === 'welcome' && (
        <Overlay visible onClose={() => setOpen(null)}>
          <WelcomeCelebration zh={zh} dark={dark} onClose={() => setOpen(null)} />
        </Overlay>
      )}
    </View>
  );
}

const styles = StyleSheet.create({ samples: { gap: 10 } });
