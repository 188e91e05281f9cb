import { useIsFocused, useRouter } from 'expo-router';
import { useEffect, useEffectEvent } from 'react';
import { View } from 'react-native';

import { useCenterTabMode } from '@/hooks/useCenterTabMode';
import { APP_EVENT_OPEN_CAMERA, emitAppEvent } from '@/lib/tab-events';

/**
 * The empty page of the centre tab. Only a link leads here. It goes on to home and opens what the tab's
 * button opens.
 */
export function CenterPlaceholder() {
  const router = useRouter();
  const mode = useCenterTabMode();
  const focused = useIsFocused();
  const moveOn = useEffectEvent(() => {
    router.navigate('/(tabs)');
    if (mode === 'camera') emitAppEvent(APP_EVENT_OPEN_CAMERA);
    else router.push('/ravo');
  });
  useEffect(() => {
    if (focused) moveOn();
  }, [focused]);
  return <View />;
}
