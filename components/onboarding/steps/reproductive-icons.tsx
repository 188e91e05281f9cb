import { Circle, Path } from 'react-native-svg';

import { LineDrawing } from '@/components/ui/LineDrawing';

const SIZE = 27;

interface Props {
  color: string;
}

/** The head and shoulders of a person */
export const ReproductiveModeIconNone = ({ color }: Props) => (
  <LineDrawing color={color} size={SIZE}>
    <Circle cx={12} cy={7.8} r={4} />
    <Path d="M4 20.5C4 16.4 7.6 14.6 12 14.6C16.4 14.6 20 16.4 20 20.5" />
  </LineDrawing>
);

/** A person with a round belly, seen from the side */
export const ReproductiveModeIconPregnant = ({ color }: Props) => (
  <LineDrawing color={color} size={SIZE}>
    <Circle cx={10.2} cy={4.4} r={2.4} />
    <Path d="M9 9.2C7.2 11.4 7.2 14 8 16.4V21.5" />
    <Path d="M11.6 9.2C11.8 10 12.4 10.5 13.2 10.8C18.4 12.6 17.6 18 12.4 17.8V21.5" />
  </LineDrawing>
);

/** A person with a baby in their arms */
export const ReproductiveModeIconBreastfeeding = ({ color }: Props) => (
  <LineDrawing color={color} size={SIZE}>
    <Circle cx={10} cy={4.6} r={2.6} />
    <Path d="M6.5 21.5V13.5C6.5 11 8 9.8 10 9.8C11.6 9.8 12.8 10.6 13.4 12" />
    <Circle cx={16.2} cy={12.2} r={2} />
    <Path d="M6.8 15.5C9 18.4 13 19 17.5 17.2C19.2 16.5 18.6 14.8 17 15.2L12.5 16" />
  </LineDrawing>
);
