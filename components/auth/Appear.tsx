import type { ReactNode } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';
import Animated from 'react-native-reanimated';

const fade = { from: { opacity: 0 }, to: { opacity: 1 } };
const rise = {
  from: { opacity: 0, transform: [{ translateY: 8 }] },
  to: { opacity: 1, transform: [{ translateY: 0 }] },
};

interface Props {
  children: ReactNode;
  ms?: number;
  /** Comes up a little as well. */
  rises?: boolean;
  style?: StyleProp<ViewStyle>;
}

/** Fades its content in when it is mounted. With a `key` of its own, each change comes in the same way. */
export function Appear({ children, ms = 260, rises = false, style }: Props) {
  return (
    <Animated.View
      style={[
        { animationName: rises ? rise : fade, animationDuration: ms, animationTimingFunction: 'ease-out' },
        style,
      ]}
    >
      {children}
    </Animated.View>
  );
}
