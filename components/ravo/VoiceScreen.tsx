import { EmptyScreen } from '@/components/ui/EmptyScreen';

export function VoiceScreen() {
  return <EmptyScreen zh="Ravo" en="Ravo" />;
}
