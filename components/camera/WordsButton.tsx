import { StyleSheet } from 'react-native';

import { CameraColors } from '@/components/camera/look';
import { IconButton, type IconButtonProps } from '@/components/ui/IconButton';

/** A round button for recording or correcting a meal without a photo. */
export function WordsButton(props: Pick<IconButtonProps, 'icon' | 'label' | 'onPress'>) {
  return <IconButton {...props} size={19} color={CameraColors.text} style={styles.button} />;
}

const styles = StyleSheet.create({
  button: {
    width: 44,
    height: 44,
    borderRadius: 22,
    borderWidth: 1,
    borderColor: CameraColors.glassBorder,
    backgroundColor: CameraColors.glass,
  },
});
