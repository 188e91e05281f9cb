/*
 * Builds a card from a gradient, a stored photo, a vector drawing and text, captures it as a
 * picture and shares that. Further buttons save the photo alone, share plain text and open the
 * system's speech settings. Each action awaits a platform helper and writes its answer to one
 * line, so a later answer replaces an earlier one. A captured picture also appears below as a
 * preview.
 */
import { Image } from 'expo-image';
import { LinearGradient } from 'expo-linear-gradient';
import { useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import Svg, { Circle, Defs, RadialGradient, Stop } from 'react-native-svg';

import { AppText } from '@/components/ui/AppText';
import { AuthImage } from '@/components/ui/AuthImage';
import { Button } from '@/components/ui/Button';
import { Radius, Space } from '@/constants/theme';
import { useTexts } from '@/hooks/useTexts';
import { mealImageSource } from '@/lib/http/meal-images';
import { sendIntent } from '@/lib/platform/intents';
import { saveImage } from '@/lib/platform/save-image';
import { shareImage, shareText } from '@/lib/platform/share';
import { captureView } from '@/lib/platform/view-capture';

const texts = {
  sharePicture: { zh: '分享图片', en: 'Share picture' },
  savePhoto: { zh: '保存照片', en: 'Save photo' },
  shareText: { zh: '分享文字', en: 'Share text' },
  dinner: { zh: '今天的晚餐', en: 'Today’s dinner' },
  speechSettings: { zh: '系统语音设置', en: 'Speech settings' },
};

/** The storage path of the photo. The browser tests put one there. */
const PHOTO = 'dev/dinner.png';

/** A card that can be turned into a picture and shared or saved. The last answer is shown below. */
export function SharingSamples() {
  const t = useTexts(texts);
  // Points at the view to be captured. The card sets collapsable={false} because Android may
  // otherwise flatten a view that only does layout, leaving no native view to capture.
  const card = useRef<View>(null);
  const [answer, setAnswer] = useState('');
  // Holds the last successful capture, used as the image's uri. A failed attempt leaves the older
  // preview in place.
  const [picture, setPicture] = useState<string | null>(null);

  const sharePicture = async () => {
    const taken = await captureView(card.current);
    // Set before sharing is awaited, so the preview does not depend on how the sharing ends.
    if (taken.success) setPicture(taken.data);
    // The answer is written only after shareImage has finished, and String makes its result
    // printable. If the capture failed, nothing is shared and the capture's own error is shown.
    setAnswer(taken.success ? String(await shareImage(taken.data)) : taken.error);
  };

  // The gradient comes first and fills the card, so the photo and words are drawn over it. In a
  // browser the id of the radial gradient is shared by the whole page, so it must be unique there
  // and match the one in the circle's fill. The save button stores the photo from its source, not
  // the captured card, and puts the current time in the file name so that repeated saves get
  // different names.
  return (
    <>
      <View ref={card} collapsable={false} style={styles.card}>
        <LinearGradient colors={['#1e1b4b', '#0f172a']} style={StyleSheet.absoluteFill} />
        <AuthImage captured path={PHOTO} style={styles.photo} />
        <View style={styles.words}>
          <Svg width={48} height={48} viewBox="0 0 48 48">
            <Defs>
              <RadialGradient id="sharing-sample-sun">
                <Stop offset="0" stopColor="#fde68a" />
                <Stop offset="1" stopColor="#f59e0b" />
              </RadialGradient>
            </Defs>
            <Circle cx={24} cy={24} r={22} fill="url(#sharing-sample-sun)" />
          </Svg>
          <View>
            <AppText size="headline" tone="onAccent">
              番茄炒蛋 Omelette
            </AppText>
            <AppText size="body" tone="onAccent">
              米饭 150 g · 385 kcal
            </AppText>
          </View>
        </View>
      </View>
      <View style={styles.row}>
        <Button kind="outline" label={t.sharePicture} onPress={sharePicture} style={styles.grow} />
        <Button
          kind="outline"
          label={t.savePhoto}
          onPress={async () => setAnswer(await saveImage(mealImageSource(PHOTO), `dinner_${Date.now()}.png`))}
          style={styles.grow}
        />
        <Button
          kind="outline"
          label={t.shareText}
          onPress={async () => setAnswer(String(await shareText({ title: 'Zuruvuz', text: t.dinner })))}
          style={styles.grow}
        />
        <Button
          kind="outline"
          label={t.speechSettings}
          onPress={async () => setAnswer(String(await sendIntent('com.android.settings.TTS_SETTINGS')))}
          style={styles.grow}
        />
      </View>
      <AppText testID="answer" tone="muted">
        {answer}
      </AppText>
      {picture && <Image source={{ uri: picture }} contentFit="contain" style={styles.picture} />}
    </>
  );
}

/**
 * The card is 240 high and the photo 150, which leaves 90 for the words. The preview is half the
 * card in both directions, so a capture in the card's proportions fills it without bars.
 */
const styles = StyleSheet.create({
  card: { width: 300, height: 240, borderRadius: Radius.card, overflow: 'hidden', alignSelf: 'center' },
  photo: { width: 300, height: 150 },
  words: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: Space.m, padding: Space.m },
  row: { flexDirection: 'row', flexWrap: 'wrap', gap: Space.s },
  grow: { flexGrow: 1 },
  picture: { width: 150, height: 120, alignSelf: 'center' },
});
