/*
 * Collects up to two photos of a label, from the camera or the photo library, and sends them
 * together. Both sources pass through the same function, which ignores a cancelled attempt and
 * keeps the limit. Until there is a photo, the bottom bar offers the shutter; afterwards it shows
 * the thumbnails, a tile for a second photo and the button that submits. Photos live only in this
 * component's state until they are handed to the caller.
 */
import { useRef, useState } from 'react';
import { Image, Pressable, StyleSheet, View } from 'react-native';

import { BottomBar } from '@/components/camera/BottomBar';
import { CameraArea, type CameraAccess } from '@/components/camera/CameraArea';
import { CaptureButton } from '@/components/camera/CaptureButton';
import { LabelScanIcon } from '@/components/camera/LabelScanIcon';
import { CameraColors, OVER_PICTURE } from '@/components/camera/look';
import { texts } from '@/components/camera/texts';
import { RoundButton, TopBar } from '@/components/camera/TopBar';
import { usePhotoRoom } from '@/components/camera/usePhotoRoom';
import { useShutter } from '@/components/camera/useShutter';
import { AppText } from '@/components/ui/AppText';
import { Icon } from '@/components/ui/Icon';
import { IconButton } from '@/components/ui/IconButton';
import { fmt } from '@/constants/i18n';
import { fade } from '@/constants/theme';
import { useTexts } from '@/hooks/useTexts';
import type { CameraProps } from '@/lib/food-recognition/types';

/**
 * Limits the list itself and also decides whether the tile for another photo is shown.
 */
const MOST_PHOTOS = 2;

/** Takes one or two photos of a package or its nutrition label. */
export function LabelCamera({
  access,
  openSettings,
  onScanLabel,
  onCancelLabelScan,
}: CameraAccess & Pick<CameraProps, 'onScanLabel' | 'onCancelLabelScan'>) {
  const t = useTexts(texts);
  const shutter = useShutter();
  const [photos, setPhotos] = useState<readonly string[]>([]);
  // A ref changes at once, whereas state would still hold the old value for a second tap before
  // the next render.
  const sent = useRef(false);

  const add = (uri?: string | null) => {
    // Updates from the latest list, because the photo arrives after an await and the list may have
    // changed meanwhile. The library button stays available with two photos, but a third is
    // dropped: [a, b, c] is cut to [a, b].
    if (uri) setPhotos((taken) => [...taken, uri].slice(0, MOST_PHOTOS));
  };
  // A missing result gives undefined here, which `add` ignores.
  const shoot = async () => add((await shutter.shoot())?.uri);
  const pick = async () => add((await shutter.pick())?.uri);
  const submit = () => {
    // Lets the photos be sent only once per mount. The flag is not set back, so another scan needs
    // a newly mounted component.
    if (sent.current) return;
    sent.current = true;
    onScanLabel(photos);
  };

  // Guide and shutter button appear only with a working camera. Without one, a photo can still be
  // picked from the library and then submitted, since the submit button does not depend on this
  // value.
  const seeing = access === 'granted' && !shutter.unavailable;
  return (
    <>
      <CameraArea
        {...{ access, openSettings }}
        preview={shutter.preview}
        unavailable={shutter.unavailable}
        typing={false}
      />
      {seeing && <Guide />}
      <TopBar
        title={t.scanLabel}
        left={<RoundButton icon="arrow-left" label={t.back} onPress={onCancelLabelScan} />}
        right={<RoundButton icon="image" label={t.photoLibrary} onPress={pick} />}
      />
      <BottomBar>
        {photos.length > 0 ? (
          <>
            <View style={styles.photos}>
              {photos.map((uri, index) => (
                <Photo
                  key={uri}
                  uri={uri}
                  number={index + 1}
                  onRemove={() => setPhotos(photos.filter((other) => other !== uri))}
                />
              ))}
              {photos.length < MOST_PHOTOS && (
                <Pressable role="button" disabled={!shutter.ready} onPress={shoot} style={styles.add}>
                  <Icon name="plus" size={16} color={CameraColors.lightAccent} />
                  <AppText style={styles.addText}>{t.addSecondImage}</AppText>
                </Pressable>
              )}
            </View>
            <CaptureButton kind="label" icon="check" label={t.submitLabel} onPress={submit} />
          </>
        ) : (
          seeing && (
            <CaptureButton
              kind="label"
              icon="barcode"
              label={t.scanLabel}
              disabled={!shutter.ready}
              onPress={shoot}
            />
          )
        )}
      </BottomBar>
    </>
  );
}

/**
 * The dashed frame that shows where to hold the label. It takes no touches, so it does not block
 * what lies beneath it.
 */
function Guide() {
  // The first line of the text is the main hint and the others are shown smaller and fainter.
  // "A\nB\nC" gives the hint "A" and the lines "B" and "C"; a text without a line break gives no
  // further lines. Each line also serves as a key, so the lines should differ.
  const [hint, ...more] = useTexts().labelViewfinderHint.split('\n');
  // Supplies layout for the frame. It comes after the fixed style in the list, so its values win.
  const { labelGuide } = usePhotoRoom();
  return (
    <View style={[styles.guide, labelGuide]}>
      <LabelScanIcon />
      <AppText size="small" style={styles.hint}>
        {hint}
      </AppText>
      {more.map((line) => (
        <AppText key={line} size="caption" style={[styles.hint, styles.fainter]}>
          {line}
        </AppText>
      ))}
    </View>
  );
}

/**
 * The number is the position in the list counted from 1, so when the first photo is removed, the
 * second becomes number 1 in the spoken labels.
 */
function Photo({ uri, number, onRemove }: { uri: string; number: number; onRemove: () => void }) {
  const t = useTexts(texts);
  return (
    <View>
      <Image
        source={{ uri }}
        role="img"
        accessibilityLabel={fmt(t.labelPhoto, { n: number })}
        style={styles.photo}
      />
      <IconButton
        icon="times"
        size={11}
        color={CameraColors.text}
        label={fmt(t.removeLabelPhoto, { n: number })}
        onPress={onRemove}
        style={styles.remove}
      />
    </View>
  );
}

/**
 * The add tile has the same 72 points as a photo, so the row keeps its size when the second photo
 * takes its place. The remove button sticks out 7 points beyond the corner of its photo.
 */
const styles = StyleSheet.create({
  guide: {
    position: 'absolute',
    alignSelf: 'center',
    pointerEvents: 'none',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 8,
    borderRadius: 14,
    borderWidth: 2,
    borderStyle: 'dashed',
    borderColor: fade(CameraColors.accent, 0.45),
  },
  hint: { textAlign: 'center', ...OVER_PICTURE },
  fainter: { opacity: 0.6 },
  photos: { flexDirection: 'row', justifyContent: 'center', gap: 10, marginBottom: 12 },
  photo: {
    width: 72,
    height: 72,
    borderRadius: 10,
    borderWidth: 1.5,
    borderColor: fade(CameraColors.success, 0.5),
  },
  remove: {
    position: 'absolute',
    top: -7,
    right: -7,
    width: 20,
    height: 20,
    borderRadius: 10,
    backgroundColor: fade(CameraColors.error, 0.85),
  },
  add: {
    width: 72,
    height: 72,
    alignItems: 'center',
    justifyContent: 'center',
    gap: 4,
    paddingHorizontal: 6,
    borderRadius: 10,
    borderWidth: 1.5,
    borderStyle: 'dashed',
    borderColor: CameraColors.accent,
    backgroundColor: 'rgba(0,0,0,0.45)',
  },
  addText: { fontSize: 10, textAlign: 'center', color: CameraColors.lightAccent },
});
