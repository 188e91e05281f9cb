/*
 * Declares the app's routes in one table and renders a stack screen for each entry. No screen
 * shows the stack's own header, and each is wrapped in a page boundary, so an error on one leaves
 * the others working.
 */
import { Stack } from 'expo-router';
import type { ComponentProps } from 'react';

import { pageBoundary } from '@/components/startup/PageBoundary';

type Options = ComponentProps<typeof Stack.Screen>['options'];

const FROM_RIGHT: Options = { animation: 'slide_from_right' };

/**
 * An entry without options uses the stack's defaults. The route also serves as the React key, so
 * it must be unique.
 */
const screens: [route: string, options?: Options][] = [
  ['login'],
  ['(tabs)'],
  ['article/[id]'],
  ['ravo', { presentation: 'fullScreenModal' }],
  ['supplements', FROM_RIGHT],
  ['about'],
  ['privacy-policy'],
  ['water', FROM_RIGHT],
  ['supplement-reminder', FROM_RIGHT],
  ['meal-manager', FROM_RIGHT],
  ['reminder-settings', FROM_RIGHT],
  ['memory', FROM_RIGHT],
  ['delete-account', FROM_RIGHT],
  ['jogging'],
  // Swiping back would leave the set-up half finished.
  ['onboarding', { gestureEnabled: false }],
];

/** All screens; the tabs are one of them. */
export function ScreenStack() {
  return (
    <Stack screenOptions={{ headerShown: false }} screenLayout={pageBoundary}>
      {screens.map(([name, options]) => (
        <Stack.Screen key={name} name={name} options={options} />
      ))}
    </Stack>
  );
}
