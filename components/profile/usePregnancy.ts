import { useProfileField } from '@/components/profile/useProfileField';
import { useToday } from '@/hooks/useToday';
import { parseLocalDate } from '@/lib/dates/local-date';

/** The columns about a pregnancy or breastfeeding, as chosen last. */
export const usePregnancy = () => ({
  reproductive_mode: useProfileField('reproductive_mode'),
  due_date: useProfileField('due_date'),
  pre_pregnancy_weight: useProfileField('pre_pregnancy_weight'),
  fetus_count: useProfileField('fetus_count'),
  baby_birth_date: useProfileField('baby_birth_date'),
  feeding_type: useProfileField('feeding_type'),
  pregnancy_complications: useProfileField('pregnancy_complications'),
});

/** The first moment of today. */
export function useThisDay(): Date {
  const today = useToday();
  return parseLocalDate(today) ?? new Date(today);
}
