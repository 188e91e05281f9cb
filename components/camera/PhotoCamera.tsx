import { useRef, useState } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';

import { BottomBar } from '@/components/camera/BottomBar';
import { CameraArea, type CameraAccess } from '@/components/camera/CameraArea';
import { CaptureButton } from '@/components/camera/CaptureButton';
import { CameraColors } from '@/components/camera/look';
import { sidewaysCrop } from '@/components/camera/sideways';
import { texts } from '@/components/camera/texts';
import { RoundButton, TopBar } from '@/components/camera/TopBar';
import { useShutter } from '@/components/camera/useShutter';
import { Viewfinder } from '@/components/camera/Viewfinder';
import { WordsButton } from '@/components/camera/WordsButton';
import { AppText } from '@/components/ui/AppText';
import type { Square } from '@/constants/camera-layout';
import { useTexts } from '@/hooks/useTexts';
import type { CameraProps } from '@/lib/food-recognition/types';
import { editPicture } from '@/lib/platform/picture-editing';

interface Props extends CameraAccess, Pick<CameraProps, 'onCapture' | 'onClose'> {
  frame: Square;
  expanded: boolean;
  onExpand: () => void;
  inputMode: 'voice' | 'text' | null;
  onSpeak: () => void;
  onType: () => void;
}

/** Where every meal begins: a photo, one from the library, or words. */
export function PhotoCamera(props: Props) {
  const { frame, expanded, onExpand, inputMode, access, openSettings, onCapture, onClose } = props;
  const t = useTexts(texts);
  const window = useWindowDimensions();
  const typing = inputMode === 'text';
  const shutter = useShutter(typing);
  // The next stage takes a moment to come, in which a second photo would start a second analysis.
  const sent = useRef(false);
  const [sending, setSending] = useState(false);

  const send = (...capture: Parameters<typeof onCapture>) => {
    if (sent.current) return;
    sent.current = true;
    setSending(true);
    onCapture(...capture);
  };
  const shoot = async () => {
    if (sent.current) return;
    const picture = await shutter.shoot();
    if (!picture) return;
    if (!picture.sideways) return send(picture.uri, picture.width, picture.height, frame);
    const crop = sidewaysCrop(frame, window, picture);
    const cropped = await editPicture(picture.uri, { crop, width: 800, quality: 0.9 });
    send(cropped.success ? cropped.data.uri : picture.uri, 0, 0, frame);
  };
  const pick = async () => {
    const uri = await shutter.pick();
    if (uri) send(uri, 0, 0);
  };

  const taking = shutter.taking || sending;
  const seeing = access === 'granted' && !shutter.unavailable;
  return (
    <>
      <CameraArea
        {...{ access, openSettings }}
        preview={shutter.preview}
        unavailable={shutter.unavailable}
        typing={typing}
      />
      {seeing && !typing && <Viewfinder frame={frame} taking={taking} />}
      <TopBar
        title={t.cameraTitle}
        left={<RoundButton icon="times" label={t.close} onPress={onClose} />}
        right={
          <>
            <RoundButton icon="image" label={t.photoLibrary} onPress={pick} />
            {seeing && (
              <RoundButton
                icon={expanded ? 'compress' : 'expand'}
                label={expanded ? t.shrinkViewfinder : t.enlargeViewfinder}
                onPress={onExpand}
              />
            )}
          </>
        }
      />
      {!inputMode && (
        <BottomBar>
          {seeing && (
            <CaptureButton
              kind="food"
              icon="cutlery"
              label={t.quickRecognize}
              disabled={taking || !shutter.ready}
              onPress={shoot}
            />
          )}
          <View style={styles.words}>
            <WordsButton icon="microphone" label={t.describeBySpeech} onPress={props.onSpeak} />
            <View style={styles.divider} />
            <WordsButton icon="keyboard-o" label={t.describeByKeyboard} onPress={props.onType} />
          </View>
          <AppText balanced style={styles.note}>
            {t.cameraDisclaimerFood}
          </AppText>
        </BottomBar>
      )}
    </>
  );
}

const styles = StyleSheet.create({
  words: { flexDirection: 'row', alignItems: 'center', gap: 24, marginTop: 20 },
  divider: { width: 1, height: 32, backgroundColor: CameraColors.glassBorder },
  note: {
    marginTop: 14,
    fontSize: 11,
    lineHeight: 15,
    fontStyle: 'italic',
    textAlign: 'center',
    color: CameraColors.muted,
  },
});
