/*
 * Turns the answers so far and today's date into a list of concerns, which is empty if the date
 * does not parse.
 */
import { useToday } from '@/hooks/useToday';
import { parseLocalDate } from '@/lib/dates/local-date';
import type { Concern } from '@/lib/nutrition/eating-less';
import { type BodyAnswers, concernsFromAnswers } from '@/lib/onboarding/choices';

export function useConcerns(answers: BodyAnswers): Concern[] {
  const today = parseLocalDate(useToday());
  return today ? concernsFromAnswers(answers, today) : [];
}
