/*
 * Fills the retry page with the texts for an unreachable server; the caller supplies the retry and
 * its progress.
 */
import { RetryPage } from '@/components/startup/RetryPage';
import { useTexts } from '@/hooks/useTexts';

export function ServerUnreachable({ retrying, onRetry }: { retrying: boolean; onRetry: () => void }) {
  const t = useTexts();
  return (
    <RetryPage
      icon="cloud"
      title={t.serverUnreachableTitle}
      body={t.serverUnreachableBody}
      retrying={retrying}
      onRetry={onRetry}
    />
  );
}
