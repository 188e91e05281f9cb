/*
 * Draws an outlined button that leaves the opening itself to the caller's `onPress`. Its label
 * comes from a hook, so it must be rendered as a component, not called as a function.
 */
import { StyleSheet } from 'react-native';

import { Button } from '@/components/ui/Button';
import { Space } from '@/constants/theme';
import { useTexts } from '@/hooks/useTexts';

/** Opens the settings where the user can allow the camera. */
export const SettingsButton = ({ onPress }: { onPress: () => void }) => (
  <Button
    kind="outline"
    icon="cog"
    label={useTexts().cameraOpenSettings}
    onPress={onPress}
    style={styles.button}
  />
);

const styles = StyleSheet.create({
  button: { marginTop: Space.s, borderRadius: 24, borderColor: 'rgba(255,255,255,0.35)' },
});
