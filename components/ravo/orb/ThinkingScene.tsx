import { useEffect, useState } from 'react';
import { Circle, Path } from 'react-native-svg';

import type { OrbColors } from '@/components/ravo/look';
import { BLOBS, blobPath, dotsAt, ORBIT_PATHS, orbitOpacity } from '@/components/ravo/orb/shapes';
import { DECORATIVE_FRAME_MIN_MS } from '@/components/ui/decorative-frame';
import { useReduceMotion } from '@/hooks/useReduceMotion';

/** Units of the scene's clock per second. */
const SPEED = 2.5;

/** Seconds since the scene appeared, times its speed. */
function useSceneClock(): number {
  const still = useReduceMotion();
  const [time, setTime] = useState(0);
  useEffect(() => {
    if (still) return;
    const start = Date.now();
    const timer = setInterval(() => setTime(((Date.now() - start) / 1000) * SPEED), DECORATIVE_FRAME_MIN_MS);
    return () => clearInterval(timer);
  }, [still]);
  return time;
}

/** The drawing in the orb while Ravo is thinking: blobs, particles on tilted orbits, dust and a core. */
export function ThinkingScene({ colors }: { colors: OrbColors }) {
  const t = useSceneClock();
  return (
    <>
      {BLOBS.map((blob) => (
        <Path key={blob.color} d={blobPath(blob, t)} fill={colors[blob.color]} fillOpacity={blob.opacity} />
      ))}
      {ORBIT_PATHS.map((path, index) => (
        <Path
          key={index}
          d={path}
          stroke={colors.c2}
          strokeWidth={0.6}
          strokeDasharray="3 7"
          strokeOpacity={orbitOpacity(index, t)}
          fill="none"
        />
      ))}
      {dotsAt(t).map(({ x, y, r, color, opacity }, index) => (
        <Circle
          key={index}
          cx={x}
          cy={y}
          r={r}
          fill={color === 'white' ? color : colors[color]}
          fillOpacity={opacity}
        />
      ))}
    </>
  );
}
