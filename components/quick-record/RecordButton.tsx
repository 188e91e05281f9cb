import { Button } from '@/components/ui/Button';
import { Notices } from '@/constants/theme';

/** White words need a darker green than the shapes of the card. */
const FILL = [Notices.good.text, Notices.good.text] as const;

interface Props {
  /** The parts of its text, of which some may be missing. */
  words: readonly (string | null | undefined)[];
  onPress: () => void;
  disabled?: boolean;
  busy?: boolean;
}

/** The button at the foot of each segment. */
export function RecordButton({ words, ...button }: Props) {
  return <Button {...button} colors={FILL} label={words.filter(Boolean).join(' · ')} />;
}
