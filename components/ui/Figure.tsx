import type { Ref } from 'react';
import { View, type ViewProps } from 'react-native';

import { oneThing } from '@/lib/platform/one-thing';

interface Props extends Omit<ViewProps, 'role' | 'aria-label'> {
  /** Everything the figure shows, in words: "Calories, 320 of 1650 kcal". */
  label: string;
  ref?: Ref<View>;
}

/** A value with its name, unit and drawing, which screen readers read as one element. */
export const Figure = ({ label, ...props }: Props) => <View {...oneThing} aria-label={label} {...props} />;
