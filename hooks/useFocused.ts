import { useNavigation } from 'expo-router';
import { startTransition, useEffect, useState } from 'react';

/**
 * Whether the user looks at this page. `useIsFocused` renders everything that asks for it in the same step as the page
 * that opens, which is late then. This answer changes once that page is there.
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
