/*
 * Takes a photo of a label, or a picture from the gallery, and hands the nutrition facts read from
 * it to the parent. The modal supplies the overlay and the dark theme, while the scanner inside it
 * owns the state, which moves from idle to scanning and then either to an error or out through
 * `onScanned`. Each reading belongs to a run, and after every wait the code checks that the run is
 * still current before it touches state or calls the parent. The finder is shown only when idle,
 * and a cover replaces it while the scanner is busy or has failed.
 */
import { BlurView } from 'expo-blur';
import { useEffect, useState } from 'react';
import { ActivityIndicator, Dimensions, Pressable, StyleSheet, View } from 'react-native';
import Animated, { SlideInDown } from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { CameraColors, OVER_PICTURE, TOP_BAR, VIEWFINDER_RADIUS } from '@/components/camera/look';
import { SettingsButton } from '@/components/camera/SettingsButton';
import { RoundButton } from '@/components/camera/TopBar';
import { useCameraAccess } from '@/components/camera/useCameraAccess';
import { useShutter } from '@/components/camera/useShutter';
import { ViewfinderGlow } from '@/components/camera/ViewfinderGlow';
import { FactsOverlay } from '@/components/supplements/FactsOverlay';
import { texts } from '@/components/supplements/texts';
import { AppText } from '@/components/ui/AppText';
import { BrandGradient } from '@/components/ui/BrandGradient';
import { Button } from '@/components/ui/Button';
import { Icon } from '@/components/ui/Icon';
import { Live } from '@/components/ui/Live';
import { Overlay } from '@/components/ui/Overlay';
import { CAMERA_WIDTH, VIEWFINDER_LAYOUT, viewfinderBetween } from '@/constants/camera-layout';
import { BRAND, Space, Status } from '@/constants/theme';
import { useLanguage, useTexts } from '@/hooks/useTexts';
import { TextLimit } from '@/hooks/useTextScale';
import { AlwaysDark } from '@/hooks/useTheme';
import { useUnstored } from '@/hooks/useUnstored';
import { recognizeSupplementLabel, type SupplementLabelScan } from '@/lib/ai-service/supplement-label';
import { compressImage } from '@/lib/image-utils';
import { CameraPreview } from '@/lib/platform/camera';
import { keepScan } from '@/lib/supplements/scan';
import { createLatest } from '@/lib/utils/latest';

interface Props {
  /**
   * Without a user the label is still read and handed over, but the scan isn't kept.
   */
  userId: string | undefined;
  /** Called once the label was read. The parent then closes the scan. */
  onScanned: (scan: SupplementLabelScan) => void;
  /**
   * Can be called at any moment, even during a reading. The parent must unmount the modal in
   * response, since unmounting is what cancels the run.
   */
  onClose: () => void;
}

/** Photographs the Supplement Facts on a bottle and has the AI read them. It is open while it is mounted. */
export function SupplementScanModal(props: Props) {
  const t = useTexts(texts);
  return (
    <Overlay visible black onClose={props.onClose} label={t.scan}>
      <Animated.View entering={SlideInDown.duration(250)} style={styles.screen}>
        <AlwaysDark>
          <Scanner {...props} />
        </AlwaysDark>
      </Animated.View>
    </Overlay>
  );
}

/**
 * One value instead of separate flags, so scanning and an error can't be shown together, and the
 * error text exists only where it is needed.
 */
type ScanState = { kind: 'idle' } | { kind: 'scanning' } | { kind: 'error'; text: string };

/**
 * Kept apart from the modal so that its hooks run below `AlwaysDark` in the tree. It is unmounted
 * along with the modal, so every opening starts idle, with a new run tracker.
 */
function Scanner({ userId, onScanned, onClose }: Props) {
  const t = useTexts(texts);
  const locale = useLanguage();
  const { top } = useSafeAreaInsets();
  const { access, openSettings } = useCameraAccess();
  const shutter = useShutter();
  const [state, setState] = useState<ScanState>({ kind: 'idle' });
  // The flag is up only while a photo is being read. Idle and error have nothing pending.
  useUnstored(state.kind === 'scanning');
  // Closing the page ends the scan: an answer that arrives later is dropped.
  const [runs] = useState(createLatest);
  // The effect returns `cancel` without calling it, so React runs it as the cleanup on unmount.
  // `runs` is created once by the state initialiser and stays the same object, which keeps the
  // cleanup from firing between renders.
  useEffect(() => runs.cancel, [runs]);

  // Shared by camera and gallery: compresses the picture, has it read and passes on the result. On
  // success the state stays at scanning, because the parent is expected to close the modal. Going
  // back to idle would show the finder again for a moment.
  const runRecognize = async (uri: string) => {
    const run = runs.begin();
    setState({ kind: 'scanning' });
    // A failed compression becomes null instead of an exception, so it ends in the image error
    // below and not in a spinner that never stops.
    const photo = await compressImage(uri).catch(() => null);
    // This check comes before the one for a missing photo, so that a scan closed during
    // compression sets no error either.
    if (!run.isCurrent()) return;
    if (!photo) return setState({ kind: 'error', text: t.errorImage });
    const { base64, mediaType } = photo;
    const result = await recognizeSupplementLabel(base64, mediaType, userId, locale);
    // The reading can't be stopped from here, only ignored. Without this check, a page closed in
    // the meantime would still receive `onScanned` and act on a scan the user had given up.
    if (!run.isCurrent()) return;
    if (!result.success) {
      // An unanswered request gets the general message in place of its own error. An empty error
      // text falls back to the same message, so the error cover is never blank.
      const told = result.unanswered ? '' : result.error;
      return setState({ kind: 'error', text: told || t.errorRecognize });
    }
    // The parent gets the result first. Keeping the scan isn't awaited, so a slow or failed save
    // doesn't delay what the user sees.
    onScanned(result.data);
    if (userId) void keepScan({ userId, locale, base64, scan: result.data });
  };
  // No picture means nothing was taken, so the state stays idle and the finder stays on screen.
  // The gallery handler works the same way.
  const handleCapture = async () => {
    const picture = await shutter.shoot();
    if (picture) await runRecognize(picture.uri);
  };
  const handlePickGallery = async () => {
    const picture = await shutter.pick();
    if (picture) await runRecognize(picture.uri);
  };

  // `access` is falsy until the permission is known, and then neither the preview nor a message is
  // drawn, which avoids a flash of the error text. Once it is known, a refusal offers the
  // settings, while a granted but unavailable camera only gets a message. The gallery can be used
  // in each of these cases.
  const seeing = access === 'granted' && !shutter.unavailable;
  return (
    <>
      {seeing && <CameraPreview {...shutter.preview} style={StyleSheet.absoluteFill} />}
      {!seeing && access && (
        <View style={styles.middle}>
          <AppText size="label" style={styles.white}>
            {access === 'granted' ? t.noCamera : t.errorCamera}
          </AppText>
          {access !== 'granted' && <SettingsButton onPress={() => void openSettings()} />}
        </View>
      )}
      {state.kind === 'idle' && (
        <TextLimit>
          <Finder
            seeing={seeing}
            ready={shutter.ready}
            onCapture={handleCapture}
            onGallery={handlePickGallery}
          />
        </TextLimit>
      )}
      {state.kind !== 'idle' && (
        <Cover>
          {state.kind === 'scanning' ? (
            <>
              <ActivityIndicator aria-hidden size="large" color={CameraColors.text} />
              <Live>
                <AppText size="label" style={styles.white}>
                  {t.scanning}
                </AppText>
              </Live>
            </>
          ) : (
            <>
              <Icon name="exclamation-triangle" size={40} color={Status.bad} />
              <Live urgent>
                <AppText size="body" balanced style={styles.white}>
                  {state.text}
                </AppText>
              </Live>
              <Button
                label={t.retry}
                colors={[CameraColors.amber, Status.attention]}
                color={INK}
                onPress={() => setState({ kind: 'idle' })}
              />
            </>
          )}
        </Cover>
      )}
      {/* The close button lies above everything, because reading a label may take minutes. */}
      <View style={[styles.close, { top: top + TOP_BAR.top }]}>
        <RoundButton icon="times" label={t.close} onPress={onClose} />
      </View>
    </>
  );
}

/**
 * The blur is drawn first, then a half-transparent black layer that carries the children, so the
 * text stays readable over a bright preview. The close button is rendered after the cover and
 * therefore remains reachable.
 */
function Cover({ children }: { children: React.ReactNode }) {
  return (
    <View style={StyleSheet.absoluteFill}>
      <BlurView intensity={60} tint="dark" style={StyleSheet.absoluteFill} />
      <View style={[styles.middle, styles.dim]}>{children}</View>
    </View>
  );
}

/**
 * `seeing` decides whether the viewfinder and the shutter exist at all; the words and the gallery
 * button remain without it. `ready` only dims and disables the shutter.
 */
interface FinderProps {
  seeing: boolean;
  ready: boolean;
  onCapture: () => void;
  onGallery: () => void;
}

/** Shows where to hold the label, and takes the photo. */
function Finder({ seeing, ready, onCapture, onGallery }: FinderProps) {
  const t = useTexts(texts);
  const { top, bottom } = useSafeAreaInsets();
  // Upper limit for the viewfinder: below the safe area and the close button, with a gap.
  const highest = top + TOP_BAR.top + TOP_BAR.button + Space.m;
  // Lower limit for the viewfinder. The block below it ends `Space.l` above the bottom inset, so a
  // square that ends here, followed by its `Space.m` gap, leaves exactly `BELOW` for words and
  // controls. With a window of 800 and an inset of 34, that is 580 less the two spaces.
  const lowest = HEIGHT - bottom - Space.l - BELOW - Space.m;
  // On a low screen, the line above the words is left out first.
  const eyebrow = lowest - highest - EYEBROW >= VIEWFINDER_LAYOUT.size;
  // The range shrinks by `EYEBROW` only when the square at its full size still fits afterwards. If
  // 320 lies between the limits, 290 remains with the line, and the line is shown only if
  // `VIEWFINDER_LAYOUT.size` is no more than that.
  const { x, y, size } = viewfinderBetween(
    highest,
    eyebrow ? lowest - EYEBROW : lowest,
    VIEWFINDER_LAYOUT.size,
  );
  // The border counts as part of the width, so the clear square keeps `size` only if the border is
  // added on both sides. With x 50, size 280 and `DARK` 850, the frame starts at -800 and is 1980
  // wide, and the opening runs from 50 to 330.
  const side = size + 2 * DARK;
  return (
    <>
      {seeing && (
        <View style={[styles.frame, { left: x - DARK, top: y - DARK, width: side, height: side }]}>
          <ViewfinderGlow color={CameraColors.amber} />
          <FactsOverlay color={CameraColors.amber} side={size} />
        </View>
      )}
      <View style={[styles.below, { top: y + size + (eyebrow ? 20 : Space.m), bottom: bottom + Space.l }]}>
        <View style={styles.guide}>
          {eyebrow && (
            <View style={styles.eyebrow}>
              <View style={styles.dot} />
              <AppText size="caption" weight="semiBold" style={styles.amber}>
                {t.scanGuide}
              </AppText>
              <View style={styles.dot} />
            </View>
          )}
          <AppText size="label" balanced style={styles.white}>
            {t.hintTitle}
          </AppText>
          <AppText size="caption" balanced style={styles.white}>
            {t.hintSubtitle}
          </AppText>
        </View>
        <View style={styles.bar}>
          <View style={styles.controls}>
            <Pressable role="button" onPress={onGallery} style={styles.gallery}>
              <Icon name="image" size={22} color={CameraColors.text} />
              <AppText size="caption" style={styles.white}>
                {t.gallery}
              </AppText>
            </Pressable>
            {seeing && (
              <Pressable
                role="button"
                aria-label={t.takePhoto}
                aria-disabled={!ready}
                disabled={!ready}
                onPress={onCapture}
                style={({ pressed }) => [pressed && styles.pressed, !ready && styles.waiting]}
              >
                <BrandGradient diagonal colors={BRAND} style={styles.shutter}>
                  <View style={styles.disc} />
                </BrandGradient>
              </Pressable>
            )}
            <View style={styles.blank} />
          </View>
          <AppText balanced italic style={styles.note}>
            {t.photoNote}
          </AppText>
        </View>
      </View>
    </>
  );
}

/**
 * The longer side of the screen is used in both directions, so the border is wide enough in
 * portrait and in landscape.
 */
const { width, height } = Dimensions.get('screen');
/** The dark around the viewfinder is its border, which reaches beyond every edge of the window. */
const DARK = Math.max(width, height);
/**
 * The window, not the screen, because the finder is laid out inside the window. It is read once,
 * when the module loads.
 */
const HEIGHT = Dimensions.get('window').height;
/** Heights of the words and controls below the viewfinder, and of the line above them. */
const BELOW = 186;
/**
 * Used twice in the finder, to decide whether the line fits and to reserve its room. Both must use
 * the same number.
 */
const EYEBROW = 30;
const INK = '#0f1021';
/**
 * The gallery button and the empty view at the other end share this width. With `space-between`,
 * equal ends of 68 keep the shutter in the exact middle.
 */
const GALLERY = 68;

/**
 * The outer radius of `frame` includes `DARK` because the inner corner is the outer radius less
 * the border width, which leaves `VIEWFINDER_RADIUS` at the opening. The frame covers the whole
 * window, so it must ignore touches, or it would swallow those meant for the controls beneath it.
 */
const styles = StyleSheet.create({
  screen: { flex: 1, backgroundColor: '#000000', overflow: 'hidden' },
  middle: {
    ...StyleSheet.absoluteFill,
    alignItems: 'center',
    justifyContent: 'center',
    gap: Space.l,
    padding: Space.xxl,
  },
  dim: { backgroundColor: 'rgba(0,0,0,0.55)' },
  white: { textAlign: 'center', ...OVER_PICTURE },
  amber: { ...OVER_PICTURE, color: CameraColors.amber },
  close: { position: 'absolute', left: TOP_BAR.side },
  frame: {
    position: 'absolute',
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: DARK,
    borderColor: 'rgba(0,0,0,0.55)',
    borderRadius: DARK + VIEWFINDER_RADIUS,
    pointerEvents: 'none',
  },
  below: {
    position: 'absolute',
    // Centred without `alignSelf`, which browsers would apply to the height here.
    left: '50%',
    marginLeft: -CAMERA_WIDTH / 2,
    width: CAMERA_WIDTH,
    paddingHorizontal: 20,
    justifyContent: 'space-between',
  },
  guide: { gap: Space.xs },
  eyebrow: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: Space.s },
  dot: { width: 4, height: 4, borderRadius: 2, backgroundColor: CameraColors.amber },
  bar: { gap: Space.s },
  controls: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  gallery: { width: GALLERY, minHeight: 48, alignItems: 'center', justifyContent: 'center', gap: 2 },
  blank: { width: GALLERY },
  shutter: {
    width: 76,
    height: 76,
    borderRadius: 38,
    borderWidth: 3,
    borderColor: CameraColors.text,
    alignItems: 'center',
    justifyContent: 'center',
  },
  disc: { width: 56, height: 56, borderRadius: 28, backgroundColor: CameraColors.text },
  pressed: { opacity: 0.75, transform: [{ scale: 0.95 }] },
  waiting: { opacity: 0.6 },
  note: { ...OVER_PICTURE, fontSize: 11, lineHeight: 15, textAlign: 'center' },
});
