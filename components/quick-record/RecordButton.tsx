import { Button } from '@/components/ui/Button';
import { Notices } from '@/constants/theme';

/** White text needs a darker green than the rest of the card. */
const FILL = [Notices.good.text, Notices.good.text] as const;

interface Props {
  /** The parts of the label. Missing ones are left out. */
  words: readonly (string | null | undefined)[];
  onPress: () => void;
  disabled?: boolean;
  busy?: boolean;
}

/** The button at the foot of each segment. */
export function RecordButton({ words, ...button }: Props) {
  return <Button {...button} colors={FILL} label={words.filter(Boolean).join(' · ')} />;
}
