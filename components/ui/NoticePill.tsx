import { StyleSheet, type ViewProps } from 'react-native';
import Animated, { useAnimatedStyle, type SharedValue } from 'react-native-reanimated';

import { AppText } from '@/components/ui/AppText';
import { Icon, type IconName } from '@/components/ui/Icon';
import { FLOATING_SHADOW } from '@/constants/theme';

interface Props extends Omit<ViewProps, 'style' | 'children'> {
  message: string;
  icon: IconName;
  iconSize?: number;
  iconColor?: string;
  /** Colour of the message, and of the icon unless `iconColor` is set. */
  color: string;
  background: string;
  opacity: SharedValue<number>;
}

/** The pill in which all short notices are shown. */
export function NoticePill(props: Props) {
  const { message, icon, iconSize = 14, color, iconColor = color, background, opacity, ...view } = props;
  const fading = useAnimatedStyle(() => ({ opacity: opacity.get() }));
  return (
    <Animated.View {...view} style={[styles.pill, { backgroundColor: background }, fading]}>
      <Icon name={icon} size={iconSize} color={iconColor} style={styles.icon} />
      <AppText weight="semiBold" style={[styles.text, { color }]}>
        {message}
      </AppText>
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  pill: {
    flexDirection: 'row',
    alignItems: 'flex-start',
    gap: 6,
    paddingHorizontal: 16,
    paddingVertical: 8,
    borderRadius: 20,
    boxShadow: FLOATING_SHADOW,
  },
  // Aligns the icon with the first line.
  icon: { marginTop: 3 },
  text: { flexShrink: 1, fontSize: 14, lineHeight: 20 },
});
