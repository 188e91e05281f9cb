import { useNavigation } from 'expo-router';
import { startTransition, useEffect, useState } from 'react';

/**
 * Whether this page is in front. `useIsFocused` renders all views that use it in the same step as the page
 * that opens, which delays that page. This hook updates after the new page is there.
 */
export function useFocused(): boolean {
  const navigation = useNavigation();
  const [focused, setFocused] = useState(() => navigation.isFocused());
  useEffect(() => {
    const look = () => {
      const now = navigation.isFocused();
      startTransition(() => setFocused(now));
    };
    look();
    const stops = [navigation.addListener('focus', look), navigation.addListener('blur', look)];
    return () => stops.forEach((stop) => stop());
  }, [navigation]);
  return focused;
}
