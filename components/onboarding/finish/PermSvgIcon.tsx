/*
 * Draws one icon by name, either from line shapes kept here or by handing over to an icon that the
 * onboarding already has. The shapes carry no colour or size of their own; both are given to the
 * wrapper around them.
 */
import type { ReactNode } from 'react';
import { Circle, Path, Rect } from 'react-native-svg';

import { ActivityLevelIcon, VolumeUnitIcon } from '@/components/onboarding/icons';
import { LineDrawing } from '@/components/ui/LineDrawing';

/**
 * Using satisfies instead of a type annotation keeps the exact keys, from which PermIcon is built.
 * Annotated as a Record, the keys would widen to string and a misspelt icon name would compile.
 */
const DRAWINGS = {
  health: (
    <>
      <Path d="M12 20.5C12 20.5 3 15.2 3 8.9C3 6 5.2 4 7.7 4C9.5 4 11.1 5 12 6.7C12.9 5 14.5 4 16.3 4C18.8 4 21 6 21 8.9C21 15.2 12 20.5 12 20.5Z" />
      <Path d="M1.5 12H8.5L10.2 9L13 15L14.6 12H22.5" />
    </>
  ),
  camera: (
    <>
      <Path d="M3 8.5A2 2 0 0 1 5 6.5H7.5L9 4H15L16.5 6.5H19A2 2 0 0 1 21 8.5V18A2 2 0 0 1 19 20H5A2 2 0 0 1 3 18V8.5Z" />
      <Circle cx={12} cy={13} r={3.8} />
    </>
  ),
  photos: (
    <>
      <Rect x={3} y={3} width={18} height={18} rx={3} />
      <Circle cx={8.5} cy={8.5} r={1.6} />
      <Path d="M3.5 17.5L9 12.5L13 16L16 13.5L20.5 17.5" />
    </>
  ),
  notifications: (
    <>
      <Path d="M6 9.5A6 6 0 0 1 18 9.5C18 15.5 20.5 17 20.5 17H3.5C3.5 17 6 15.5 6 9.5Z" />
      <Path d="M10 20.3A2.3 2.3 0 0 0 14 20.3" />
    </>
  ),
  microphone: (
    <>
      <Rect x={9} y={2.5} width={6} height={11.5} rx={3} />
      <Path d="M5.5 11.5A6.5 6.5 0 0 0 18.5 11.5M12 18V21.5M8.5 21.5H15.5" />
    </>
  ),
  meals: (
    <Path d="M7.5 2.5V21.5M4.5 2.5V7A3 3 0 0 0 10.5 7V2.5M16.5 21.5V2.5C14.3 4 13.5 7 13.5 10.5C13.5 12.2 14.5 13.2 16.5 13.2" />
  ),
  supplement: (
    <>
      <Path d="M4.4 12.4L12.4 4.4A5 5 0 0 1 19.6 11.6L11.6 19.6A5 5 0 0 1 4.4 12.4Z" />
      <Path d="M8.4 8.4L15.6 15.6" />
    </>
  ),
} satisfies Record<string, ReactNode>;

export type PermIcon = keyof typeof DRAWINGS | 'exercise' | 'water';

/** Icons for the permissions and the kinds of reminders. */
export function PermSvgIcon({ type, color, size = 22 }: { type: PermIcon; color: string; size?: number }) {
  // These two names have no entry in DRAWINGS. Returning early also narrows the type, so that the
  // lookup below compiles.
  if (type === 'exercise') return <ActivityLevelIcon type="moderate" color={color} size={size} />;
  if (type === 'water') return <VolumeUnitIcon type="ml" color={color} size={size} />;
  return (
    <LineDrawing color={color} size={size}>
      {DRAWINGS[type]}
    </LineDrawing>
  );
}
