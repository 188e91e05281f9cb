/*
 * Triggers toasts, the photo consent question, speech, the terms text, the welcome view, a bottom
 * sheet and the camera from one list of buttons. Views owned by this component are driven by
 * `open`, while toasts, consent and dialogs are plain function calls that do not touch it. Consent
 * and speech write their outcome to `result`. The bottom sheet has buttons of its own for a
 * request, a question and speech, so that these can start while it is open.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { FoodCamera } from '@/components/camera/FoodCamera';
import { TermsTextSheet } from '@/components/legal/TermsTextSheet';
import { WelcomeCelebration } from '@/components/overlays/welcome/WelcomeCelebration';
import { AppText } from '@/components/ui/AppText';
import { BottomSheet } from '@/components/ui/BottomSheet';
import { Button } from '@/components/ui/Button';
import { SheetBody } from '@/components/ui/SheetBody';
import { TextField } from '@/components/ui/TextField';
import { Space } from '@/constants/theme';
import { useLanguage, useTexts } from '@/hooks/useTexts';
import { requestPhotoAIConsent } from '@/lib/food-recognition/photo-ai-consent';
import { fetchJson } from '@/lib/http/fetch-json';
import { NetToast } from '@/lib/net-toast';
import { alert } from '@/lib/platform/dialog';
import { speak } from '@/lib/speech/speech';

const texts = {
  offline: { zh: '网络连接失败，请检查网络', en: 'No connection. Please check your network.' },
  limit: { zh: '今日次数已用完', en: 'Daily limit reached' },
  saved: { zh: '已保存', en: 'Saved' },
  note: { zh: '备注', en: 'Note' },
  advice: {
    zh: '今天的蛋白质已经够了。晚饭可以多吃一份绿叶菜。睡前别忘了喝一杯水！',
    en: 'You had enough protein today. Have some more greens for dinner. And drink a glass of water before bed!',
  },
};

/**
 * Lives outside the component so that FoodCamera gets the same object on every render. An inline
 * {} would be a new one each time, which an effect or memo depending on it would take for a
 * change.
 */
const CAMERA_OPENING = {};

/**
 * Names the one view that is open. The welcome view and the camera are mounted only while named
 * here, so they start afresh each time; the terms and the bottom sheet stay mounted and just
 * change `visible`.
 */
type Open = 'terms' | 'welcome' | 'sheet' | 'camera' | null;

/** Opens the overlays of the root layout by hand, and those that must appear above an open sheet. */
export function OverlaySamples() {
  const t = useTexts(texts);
  const language = useLanguage();
  const [open, setOpen] = useState<Open>(null);
  const [result, setResult] = useState('—');
  const close = () => setOpen(null);

  // Shared by the consent button and the camera button. The result changes only once the question
  // is answered.
  const consent = async () => setResult((await requestPhotoAIConsent()) ? 'agreed' : 'declined');
  // Started from the page and from inside the bottom sheet alike. Each of the three endings writes
  // its own word; until then the result line keeps its former text.
  const readAloud = () =>
    speak(t.advice, {
      language,
      sentenceStream: true,
      onDone: () => setResult('read'),
      onStopped: () => setResult('silenced'),
      onError: () => setResult('failed'),
    });
  return (
    <View style={styles.samples}>
      <Button
        kind="outline"
        label="Three toasts"
        onPress={() => {
          // All three are sent in the same press without a pause, so they are pending together.
          NetToast.error(t.offline);
          NetToast.warning(t.limit);
          NetToast.success(t.saved);
        }}
      />
      <Button kind="outline" label="Photo consent" onPress={consent} />
      <Button kind="outline" label="Read aloud" onPress={readAloud} />
      <Button kind="outline" label="Terms text" onPress={() => setOpen('terms')} />
      <Button kind="outline" label="Welcome" onPress={() => setOpen('welcome')} />
      <Button kind="outline" label="Layers" onPress={() => setOpen('sheet')} />
      <Button
        kind="outline"
        label="Camera"
        onPress={() => {
          // The camera is opened without waiting for consent, so the question has to show with the
          // camera on screen.
          setOpen('camera');
          // `void` marks the promise as deliberately not awaited; its answer still arrives through
          // setResult.
          void consent();
        }}
      />
      <AppText testID="overlay-result" tone="muted">
        {result}
      </AppText>
      <TermsTextSheet visible={open === 'terms'} onClose={close} title={t.loginPrivacyTerms} />
      {open === 'welcome' && <WelcomeCelebration onClose={close} />}
      <BottomSheet visible={open === 'sheet'} onClose={close} label={t.note}>
        <SheetBody title={t.note} style={styles.samples}>
          <TextField placeholder={t.note} />
          <Button
            kind="outline"
            label="Failing request"
            onPress={() => void fetchJson('http://localhost:9', { method: 'POST' })}
          />
          <Button kind="outline" label="Question" onPress={() => void alert(t.saved)} />
          <Button kind="outline" label="Speak" onPress={readAloud} />
        </SheetBody>
      </BottomSheet>
      {open === 'camera' && <FoodCamera opening={CAMERA_OPENING} visible onClose={close} />}
    </View>
  );
}

const styles = StyleSheet.create({ samples: { gap: Space.m } });
