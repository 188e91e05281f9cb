/*
 * Shows the sources note in three forms: with a text to rotate, aligned left, and as a card.
 */
import { SourcesNote } from '@/components/evaluation/SourcesNote';
import { texts } from '@/components/evaluation/texts';
import { useTexts } from '@/hooks/useTexts';

export function SourcesSamples() {
  const t = useTexts(texts);
  return (
    <>
      <SourcesNote rotateText={t.notAdvice} />
      <SourcesNote align="left" />
      <SourcesNote variant="card" />
    </>
  );
}
