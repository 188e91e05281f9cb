import { AccessibilityInfo } from 'react-native';

import { createStore, useStore } from '@/lib/utils/store';

const reduced = createStore(false);
void AccessibilityInfo.isReduceMotionEnabled().then(reduced.set);
AccessibilityInfo.addEventListener('reduceMotionChanged', reduced.set);

/** The system's setting, also when it changes while the app runs. The animation library only knows the first. */
export const useReduceMotion = (): boolean => useStore(reduced);
