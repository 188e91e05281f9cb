/*
 * Feeds streamed pieces to the reading of an evaluation on a fake clock, and checks both what is
 * shown meanwhile and what end() returns. The helper read() lets no time pass after the last
 * piece, so a recommendation from that piece is still waiting for its timer when a test goes on.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest';

import { type EvaluationTexts, readEvaluation } from '@/lib/evaluation/reading';

vi.mock('@/lib/auth/profile-load', () => ({ validateSessionOrSignOut: vi.fn() }));

beforeEach(() => {
  vi.useFakeTimers();
});
afterEach(() => {
  vi.useRealTimers();
});

/** Reads the chunks at intervals of half a second, and returns what was shown. */
function read(chunks: string[]) {
  const shown: Partial<EvaluationTexts>[] = [];
  const reading = readEvaluation((texts) => shown.push(texts));
  for (const chunk of chunks) {
    vi.advanceTimersByTime(500);
    reading.handlers.onChunk?.(chunk);
  }
  return { shown, ...reading };
}

it('shows the first paragraph once it is complete, and the rest as it grows, not with each piece', () => {
  const { shown, handlers } = read(['Go', 'od\n', '\nEat ']);
  expect(shown).toEqual([{ status: 'Good' }]);
  // The first piece of advice started the timer of 150 ms. Later pieces replace the waiting text
  // without restarting it, so the update comes on time and holds them all.
  for (const piece of ['more ', 'gre', 'ens']) handlers.onChunk?.(piece);
  vi.advanceTimersByTime(149);
  expect(shown).toHaveLength(1);
  vi.advanceTimersByTime(1);
  expect(shown.slice(1)).toEqual([{ recommendation: 'Eat more greens' }]);
});

it('shows nothing of a thought', () => {
  // The blank line inside the thought must not count as the end of the status.
  const { shown, end } = read(['<think>Low\n\non ', 'fibre.</think>\n\nGood\n\nEat greens.']);
  expect(shown).toEqual([{ status: 'Good' }]);
  expect(end()).toMatchObject({ status: 'Good', recommendation: 'Eat greens.' });
});

it.each([
  ['a text', ['Good\n\nEat greens.'], 'Good', 'Eat greens.'],
  ['one that begins with a blank line', ['\n\nGood\n\nEat greens.'], 'Good', 'Eat greens.'],
  ['one without a status', ['Eat greens.'], '', 'Eat greens.'],
  ['a long status', [`${'x'.repeat(90)}\n\nEat greens.`], 'x'.repeat(80), 'Eat greens.'],
  ['JSON', ['{"title": "Good", "advice": "Eat greens."}'], 'Good', 'Eat greens.'],
  ['nothing', [], '', ''],
])('ends with %s', (_, chunks, status, recommendation) => {
  // No onMeta comes here, so end() has to parse the whole text and take the current time.
  expect(read(chunks).end()).toMatchObject({ status, recommendation, evaluatedAt: expect.any(Date) });
});

it('takes the finished evaluation over the pieces, also out of JSON', () => {
  const { shown, handlers, end } = read(['Go\n\nEa']);
  const recommendation = '{"advice": "Eat greens."}';
  handlers.onMeta?.({ status: 'Good', recommendation, evaluatedAt: '2027-03-05T12:00:00Z' });
  // The waiting "Ea" would be drawn in this time if onMeta had not stopped its timer.
  vi.advanceTimersByTime(500);
  expect(shown).toEqual([{ status: 'Go' }, { status: 'Good', recommendation: 'Eat greens.' }]);
  expect(end()).toEqual({
    status: 'Good',
    recommendation: 'Eat greens.',
    evaluatedAt: new Date('2027-03-05T12:00:00Z'),
  });
});

it('gives what had arrived, without a time, when the answer breaks off', () => {
  const warn = vi.spyOn(console, 'warn').mockReturnValue();
  const { handlers, end } = read(['Good\n\nEat gr']);
  handlers.onError?.('timeout');
  // Only text not yet drawn is returned. "Good" was shown already, so the status is empty.
  expect(end()).toEqual({ status: '', recommendation: 'Eat gr', evaluatedAt: null });
  warn.mockRestore();
});
