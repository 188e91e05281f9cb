/*
 * Runs the photo stage and turns a camera shot or a library picture into one `onCapture` call. A
 * shot goes straight to `send`, after a crop if the picture is sideways, while a library picture
 * first passes through the crop screen and `cut`. Both paths end in `send`, whose `sent` flag lets
 * one capture through for as long as the component is mounted. Speech, typing and favorites leave
 * through their own callbacks and do not touch that flag.
 */
import { useRef, useState } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';

import { BottomBar } from '@/components/camera/BottomBar';
import { CameraArea, type CameraAccess } from '@/components/camera/CameraArea';
import { CameraTipRotator } from '@/components/camera/CameraTipRotator';
import { CaptureButton } from '@/components/camera/CaptureButton';
import { FavoritesButton } from '@/components/camera/FavoritesButton';
import { CameraColors } from '@/components/camera/look';
import { sidewaysCrop } from '@/components/camera/sideways';
import { texts } from '@/components/camera/texts';
import { RoundButton, TopBar } from '@/components/camera/TopBar';
import { usePhotoRoom } from '@/components/camera/usePhotoRoom';
import { useShutter } from '@/components/camera/useShutter';
import { Viewfinder } from '@/components/camera/Viewfinder';
import { WordsButton } from '@/components/camera/WordsButton';
import { AppText } from '@/components/ui/AppText';
import { lazyView } from '@/components/ui/lazyView';
import type { Square } from '@/constants/camera-layout';
import { useOnUnmount } from '@/hooks/useOnUnmount';
import { useTexts } from '@/hooks/useTexts';
import type { CameraProps } from '@/lib/food-recognition/types';
import { NetToast } from '@/lib/net-toast';
import { type CropArea, editPicture, type Picture } from '@/lib/platform/picture-editing';

/**
 * The import sits inside a function, so the crop screen's module is not loaded together with this
 * one.
 */
const ImageCropModal = lazyView(
  async () => (await import('@/components/camera/crop/ImageCropModal')).ImageCropModal,
);

interface Props extends CameraAccess, Pick<CameraProps, 'onApplyFavorite' | 'onClose'> {
  userId?: string;
  expanded: boolean;
  onExpand: () => void;
  /**
   * Null shows the bar with the capture and word buttons. Both modes hide that bar, and 'text'
   * also hides the viewfinder.
   */
  inputMode: 'voice' | 'text' | null;
  onSpeak: () => void;
  onType: () => void;
  /** `frame` is the square of the window that was photographed or cropped. */
  onCapture: (uri: string, width: number, height: number, frame: Square) => void;
}

/** The first stage of the camera: the user takes a photo, picks one from the library, or describes the meal. */
export function PhotoCamera(props: Props) {
  const { expanded, onExpand, inputMode, access, openSettings, userId, onCapture, onApplyFavorite } = props;
  const t = useTexts(texts);
  const { normal, large, tipWithoutCamera, gaps, buttonsInRow } = usePhotoRoom();
  const { frame, tip } = expanded ? large : normal;
  const window = useWindowDimensions();
  const typing = inputMode === 'text';
  const shutter = useShutter(typing);
  // The next stage takes a moment to appear. A second photo during that time would start a second analysis.
  const sent = useRef(false);
  // Mirrors the progress for rendering. The ref above is needed as well, because a function that
  // is waiting for a picture would still see the state of an older render.
  const [sending, setSending] = useState(false);
  // A photo that is still being cropped when the view closes is no longer wanted.
  useOnUnmount(() => void (sent.current = true));

  const send = (...capture: Parameters<typeof onCapture>) => {
    // Checked here again, after the waiting in `shoot` and `cut`, since another capture or an
    // unmount may have come first.
    if (sent.current) return;
    sent.current = true;
    setSending(true);
    onCapture(...capture);
  };
  const shoot = async () => {
    if (sent.current) return;
    const picture = await shutter.shoot();
    // Without a picture nothing has been marked as sent, so the user can simply press again.
    if (!picture) return;
    // An upright picture goes out uncropped with its real size. The receiver gets `frame` to know
    // which part was meant.
    if (!picture.sideways) return send(picture.uri, picture.width, picture.height, frame);
    // Set before the crop, so that the button stays disabled and the viewfinder keeps scanning
    // while the picture is edited.
    setSending(true);
    const crop = sidewaysCrop(frame, window, picture);
    const cropped = await editPicture(picture.uri, { crop, width: 800, quality: 0.9 });
    // If the crop fails, the uncropped picture is sent instead. Width and height are passed as 0
    // in both cases.
    send(cropped.success ? cropped.data.uri : picture.uri, 0, 0, frame);
  };
  const [picked, setPicked] = useState<Picture | null>(null);
  // Holds the same photo as `picked`, but can be read after an await. `cut` compares against it to
  // notice that the user has moved on.
  const wanted = useRef<Picture | null>(null);
  // Opens the crop screen for a photo and closes it for null. Ref and state have to change
  // together, so both are set here and nowhere else.
  const choose = (photo: Picture | null) => {
    wanted.current = photo;
    setPicked(photo);
  };
  // The result tells the crop screen what to do: false lets the user adjust the photo again, true
  // means that there is nothing left to correct.
  const cut = async (photo: Picture, crop: CropArea, square: Square) => {
    const cropped = await editPicture(photo.uri, { crop, width: 800, quality: 0.9 });
    // The user has closed the crop screen in the meantime and wants another photo.
    if (wanted.current !== photo) return true;
    // The photo stays chosen and `sent` stays false, so another attempt can still succeed.
    if (!cropped.success) {
      NetToast.error(t.photoFailed);
      return false;
    }
    // Closes the crop screen before the capture is handed over.
    choose(null);
    send(cropped.data.uri, 0, 0, square);
    return true;
  };

  // Covers both the exposure and the time from the crop to the next stage.
  const taking = shutter.taking || sending;
  // Without a usable camera, the viewfinder, its resize button and the capture button disappear.
  // The photo library and the word buttons keep working.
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
        inRow={buttonsInRow}
        left={<RoundButton icon="times" label={t.close} onPress={props.onClose} />}
        right={
          <>
            <RoundButton
              icon="image"
              label={t.photoLibrary}
              onPress={async () => choose(await shutter.pick())}
            />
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
        <BottomBar gap={gaps.bottom}>
          {(seeing ? tip : tipWithoutCamera) && (
            <View style={{ marginBottom: gaps.tip }}>
              <CameraTipRotator tips={t.cameraTips.split('\n')} />
            </View>
          )}
          {seeing && (
            <CaptureButton
              kind="food"
              icon="cutlery"
              label={t.quickRecognize}
              disabled={taking || !shutter.ready}
              onPress={shoot}
            />
          )}
          <View style={[styles.words, { marginTop: seeing ? gaps.shutter : 0 }]}>
            <WordsButton icon="microphone" label={t.describeBySpeech} onPress={props.onSpeak} />
            <View style={styles.divider} />
            <WordsButton icon="keyboard-o" label={t.describeByKeyboard} onPress={props.onType} />
            {userId && onApplyFavorite && (
              <>
                <View style={styles.divider} />
                <FavoritesButton userId={userId} onApply={onApplyFavorite} />
              </>
            )}
          </View>
          <AppText balanced italic style={[styles.note, { marginTop: gaps.words }]}>
            {t.cameraDisclaimerFood}
          </AppText>
        </BottomBar>
      )}
      {picked && (
        <ImageCropModal
          key={picked.uri}
          photo={picked}
          onConfirm={(crop, square) => cut(picked, crop, square)}
          onClose={() => choose(null)}
        />
      )}
    </>
  );
}

const styles = StyleSheet.create({
  words: { flexDirection: 'row', alignItems: 'center', gap: 24 },
  divider: { width: 1, height: 32, backgroundColor: CameraColors.glassBorder },
  note: {
    fontSize: 11,
    lineHeight: 15,
    textAlign: 'center',
    color: CameraColors.muted,
  },
});
