import { FabWaves } from '@/components/ravo/FabWaves';
import { WaveWordMorph } from '@/components/ravo/WaveWordMorph';

interface Props {
  waveWidth: number;
  waveHeight: number;
  /** The size of the voice session's remaining time. */
  timeFontSize?: number;
  /** Lets the waves change into "RAVO" and "AI" now and then. */
  morphToWord?: boolean;
}

/** The white content of the voice buttons. */
export function RavoFabContent({ waveWidth, waveHeight, morphToWord = false }: Props) {
  const Content = morphToWord ? WaveWordMorph : FabWaves;
  return <Content width={waveWidth} height={waveHeight} />;
}
