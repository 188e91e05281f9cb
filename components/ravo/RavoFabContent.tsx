import { FabWaves } from '@/components/ravo/FabWaves';
import { WaveWordMorph } from '@/components/ravo/WaveWordMorph';

interface Props {
  waveWidth: number;
  waveHeight: number;
  /** Of the remaining time of a voice session. */
  timeFontSize?: number;
  /** Lets the waves turn into "RAVO" and "AI" now and then. */
  morphToWord?: boolean;
}

/** What the voice buttons show inside their coloured shapes. */
export function RavoFabContent({ waveWidth, waveHeight, morphToWord = false }: Props) {
  const Content = morphToWord ? WaveWordMorph : FabWaves;
  return <Content width={waveWidth} height={waveHeight} />;
}
