/*
 * Adds a light haptic when the finger goes down, then calls the handler that its own `onPressIn`
 * replaces.
 */
import type { BottomTabBarButtonProps } from 'expo-router/js-tabs';
import { PlatformPressable } from 'expo-router/react-navigation';

import { haptic } from '@/lib/platform/haptics';

export function TabButton(props: BottomTabBarButtonProps) {
  return (
    <PlatformPressable
      {...props}
      onPressIn={(event) => {
        haptic('light');
        props.onPressIn?.(event);
      }}
    />
  );
}
