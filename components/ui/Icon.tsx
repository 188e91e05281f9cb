import FontAwesome from '@expo/vector-icons/FontAwesome';
import type { ComponentProps } from 'react';
import type { ColorValue, StyleProp, TextStyle } from 'react-native';

export type IconName = ComponentProps<typeof FontAwesome>['name'];

/** A glyph of the app's icon font. Screen readers skip it, so the control around it needs a label. */
export function Icon(props: {
  name: IconName;
  size?: number;
  color?: ColorValue;
  style?: StyleProp<TextStyle>;
}) {
  return <FontAwesome size={18} allowFontScaling={false} aria-hidden {...props} />;
}
