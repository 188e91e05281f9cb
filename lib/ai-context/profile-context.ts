import { calculateAge } from '@/lib/nutrition/energy';
import type { ProfileRow } from '@/lib/tables/profile-row';

const NAME_LENGTH = 64;

/** The user's name and body data as text for the AI. Empty when nothing is known. */
export function buildProfileContext(
  profile: Partial<ProfileRow> | null | undefined,
  now = new Date(),
): string {
  const { full_name: name, gender, height, weight, birthday } = profile ?? {};
  const age = birthday ? calculateAge(birthday, now) : 0;
  const known = [
    name && `Name: ${name.slice(0, NAME_LENGTH)}`,
    gender && `Gender: ${gender}`,
    height && `Height: ${height} cm`,
    weight && `Weight: ${weight} kg`,
    age > 0 && age < 150 && `Age: ~${age}`,
  ].filter(Boolean);
  return known.length > 0 ? `User profile: ${known.join('. ')}.` : '';
}
