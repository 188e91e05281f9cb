import { FabWaves } from '@/components/ravo/FabWaves';
import { WaveWordMorph } from '@/components/ravo/WaveWordMorph';

interface Props {
  waveWidth: number;
  waveHeight: number;
  /** The size of the voice session's remaining time. */
  timeFontSize?: number;
  /** Lets the waves change into "RAVO" and "AI" now and then. */
  morphToWord?: boolean;
  /** Whether the user sees the button. Otherwise its waves rest. */
  inFront?: boolean;
}

/** The white content of the voice buttons. */
export function RavoFabContent({ waveWidth, waveHeight, morphToWord = false, inFront }: Props) {
  if (morphToWord) return <WaveWordMorph width={waveWidth} height={waveHeight} />;
  return <FabWaves width={waveWidth} height={waveHeight} inFront={inFront} />;
}
