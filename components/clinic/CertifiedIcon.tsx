/*
 * Draws a small one-colour seal that scales with `size`.
 */
import Svg, { Path } from 'react-native-svg';

const ROSETTE =
  'M12 1 14.6 3.2 18 2.9 18.9 6.2 21.9 7.8 20.7 11 21.9 14.2 18.9 15.8 18 19.1 14.6 18.8 12 21 9.4 18.8 6 19.1 5.1 15.8 2.1 14.2 3.3 11 2.1 7.8 5.1 6.2 6 2.9 9.4 3.2Z';
/**
 * It lies inside the seal's outline, so the even-odd rule leaves it unpainted and the background
 * shows through.
 */
const CHECK = 'M7.4 11.2 8.9 9.7 11 11.8 15.4 7.4 16.9 8.9 11 14.8Z';

/** A seal with the check mark cut out of it. */
export function CertifiedIcon({ size = 12, color }: { size?: number; color: string }) {
  return (
    <Svg width={size} height={size} viewBox="0 0 24 24" aria-hidden>
      <Path d={ROSETTE + CHECK} fill={color} fillRule="evenodd" />
    </Svg>
  );
}
