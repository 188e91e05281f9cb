/*
 * Tries out the live camera preview, the photo library and the system camera by hand. Each way of
 * getting a picture ends in `show`, which crops the middle and displays both versions. `answer` is
 * the one status line for all of them and holds the latest permission, camera state, picture size
 * or error.
 */
import { useRef, useState } from 'react';
import { Image, StyleSheet, View } from 'react-native';

import { AppText } from '@/components/ui/AppText';
import { Button } from '@/components/ui/Button';
import { CameraPreview, type CameraHandle } from '@/lib/platform/camera';
import { permissions } from '@/lib/platform/permissions';
import { pickPhoto } from '@/lib/platform/photo-library';
import { editPicture, type Picture } from '@/lib/platform/picture-editing';

/** Samples of the camera and the photo library. They show the last picture, its middle cropped, and the last answer. */
export function CameraSamples() {
  const camera = useRef<CameraHandle>(null);
  const [open, setOpen] = useState(false);
  const [answer, setAnswer] = useState('');
  const [pictures, setPictures] = useState<Picture[]>([]);

  const toggle = async () => {
    // Closing asks for nothing: `access` is null, so the answer becomes 'off' and `open` becomes
    // false. When opening, any reply except 'granted' is shown as the answer and the preview stays
    // closed.
    const access = open ? null : await permissions.request('camera');
    setAnswer(access ?? 'off');
    setOpen(access === 'granted');
  };

  const show = async (picture: Picture) => {
    // The largest centred square. A 4000 × 3000 picture gives a side of 3000 with its origin at
    // 500, 0. Rounding down keeps the origin whole when the difference is odd.
    const side = Math.min(picture.width, picture.height);
    const crop = {
      originX: Math.floor((picture.width - side) / 2),
      originY: Math.floor((picture.height - side) / 2),
      width: side,
      height: side,
    };
    // If the edit fails, the original stays on show alone and the answer is the error.
    const middle = await editPicture(picture.uri, { crop, width: 400, quality: 0.6 });
    setAnswer(middle.success ? `${picture.width} × ${picture.height}` : middle.error);
    setPictures(middle.success ? [picture, middle.data] : [picture]);
  };

  const take = async () => {
    // The ref is empty while no preview is mounted. `taken` is then undefined and the answer is
    // 'no camera'.
    const taken = await camera.current?.takePicture();
    if (taken?.success) await show(taken.data);
    else setAnswer(taken?.error ?? 'no camera');
  };

  const pick = async (from: 'library' | 'camera') => {
    const picked = await pickPhoto(from);
    if (picked.kind === 'photo') await show(picked.photo);
    else setAnswer(picked.kind === 'error' ? picked.message : picked.kind);
  };

  return (
    <View style={styles.samples}>
      <Button kind="outline" label={open ? 'Close the camera' : 'Open the camera'} onPress={toggle} />
      {open && <CameraPreview ref={camera} onState={setAnswer} style={styles.preview} />}
      {open && <Button label="Take a picture" onPress={take} />}
      <Button kind="outline" label="Photo library" onPress={() => pick('library')} />
      <Button kind="outline" label="System camera" onPress={() => pick('camera')} />
      <AppText testID="camera-answer" tone="muted">
        {answer || '—'}
      </AppText>
      <View style={styles.pictures}>
        {pictures.map(({ uri, width, height }, index) => (
          <Image
            key={uri}
            source={{ uri }}
            accessibilityLabel={index ? 'Its middle' : 'The picture'}
            style={[styles.picture, { aspectRatio: width / height }]}
          />
        ))}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  samples: { gap: 10 },
  preview: { height: 320, borderRadius: 16 },
  pictures: { flexDirection: 'row', flexWrap: 'wrap', gap: 10 },
  picture: { height: 120 },
});
