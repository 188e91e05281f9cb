import type { ComponentProps } from 'react';
import { StyleSheet, View } from 'react-native';

import { CameraColors } from '@/components/camera/look';
import { SettingsButton } from '@/components/camera/SettingsButton';
import { AppText } from '@/components/ui/AppText';
import { Icon } from '@/components/ui/Icon';
import { CAMERA_WIDTH } from '@/constants/camera-layout';
import { Space } from '@/constants/theme';
import { useTexts } from '@/hooks/useTexts';
import { CameraPreview } from '@/lib/platform/camera';
import type { AccessState } from '@/lib/platform/permissions';

export interface CameraAccess {
  /** The state of the camera permission. Null until the system has answered. */
  access: AccessState | null;
  openSettings: () => void;
}

interface Props extends CameraAccess {
  preview: ComponentProps<typeof CameraPreview>;
  /** Whether the camera is missing or in use by another app, although the user allows it. */
  unavailable: boolean;
  /** Whether the user is typing. The preview is not rendered then. */
  typing: boolean;
}

/** The camera's preview, or an explanation why there is none. */
export function CameraArea({ access, openSettings, preview, unavailable, typing }: Props) {
  if (typing || !access || access === 'undetermined') return null;
  if (access === 'granted' && !unavailable)
    return <CameraPreview {...preview} style={StyleSheet.absoluteFill} />;
  return <CameraOff onSettings={access === 'granted' ? undefined : openSettings} />;
}

function CameraOff({ onSettings }: { onSettings?: () => void }) {
  const t = useTexts();
  return (
    <View style={styles.off}>
      <Icon name="camera" size={44} color={CameraColors.muted} />
      <AppText role="heading" size="title" style={styles.text}>
        {t.cameraPermissionTitle}
      </AppText>
      <AppText balanced size="body" style={[styles.text, styles.hint]}>
        {t.cameraOffUseAlt}
      </AppText>
      {onSettings && <SettingsButton onPress={onSettings} />}
    </View>
  );
}

const styles = StyleSheet.create({
  off: {
    ...StyleSheet.absoluteFill,
    alignSelf: 'center',
    width: CAMERA_WIDTH,
    alignItems: 'center',
    justifyContent: 'center',
    gap: Space.m,
    paddingHorizontal: 40,
    // Keeps the content clear of the buttons at the bottom edge.
    paddingBottom: 100,
  },
  text: { textAlign: 'center', color: CameraColors.text },
  hint: { color: CameraColors.muted },
});
