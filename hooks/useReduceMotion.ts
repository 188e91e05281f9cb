import { AccessibilityInfo } from 'react-native';

import { createStore, useStore } from '@/lib/utils/store';

const reduced = createStore(false);
void AccessibilityInfo.isReduceMotionEnabled().then(reduced.set);
AccessibilityInfo.addEventListener('reduceMotionChanged', reduced.set);

/**
 * Whether the system asks for reduced motion. Unlike the animation library's hook, this one follows changes
 * while the app runs.
 */
export const useReduceMotion = (): boolean => useStore(reduced);
