import { StyleSheet } from 'react-native';

import { Button } from '@/components/ui/Button';
import { Space } from '@/constants/theme';
import { useTexts } from '@/hooks/useTexts';

/** Leads to where the camera can be allowed. */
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
