import { getProfileField } from '@/lib/profile/fields';
import type { Gender, ProfileRow } from '@/lib/tables/profile-row';

/** The columns that change with the gender. If it is no longer female, a pregnancy or breastfeeding ends, too. */
export function genderChange(gender: Gender): Partial<ProfileRow> {
  const mode = getProfileField('reproductive_mode') || 'none';
  return gender === 'female' || mode === 'none'
    ? { gender }
    : { gender, reproductive_mode: 'none', pregnancy_complications: [] };
}
