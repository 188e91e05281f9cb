import { updateProfile } from '@/lib/auth/profile-update';
import { authStore } from '@/lib/auth/state';
import type { ProfileRow } from '@/lib/tables/profile-row';
import { createStore } from '@/lib/utils/store';

type Patch = Partial<ProfileRow>;
type Field = keyof ProfileRow;

/**
 * The latest write to each column that the server has not answered yet. The profile tab already shows its value, so
 * that a row reacts at once.
 */
const unanswered = createStore<{ userId: string; writes: Partial<Record<Field, Patch>> } | null>(null);

/** A column of the signed-in user's profile, with changes that are still being saved. */
export function getProfileField<Name extends Field>(name: Name): ProfileRow[Name] | null {
  const { profile } = authStore.get();
  const held = unanswered.get();
  const chosen = held && held.userId === profile?.id ? held.writes[name]?.[name] : undefined;
  return chosen === undefined ? (profile?.[name] ?? null) : chosen;
}

export function onProfileField(listener: () => void): () => void {
  const stops = [authStore.subscribe(listener), unanswered.subscribe(listener)];
  return () => stops.forEach((stop) => stop());
}

/**
 * Saves these columns. Resolves to false if the server refuses. The stored values are then shown again, except for
 * columns that were changed once more.
 */
export async function saveProfileFields(patch: Patch): Promise<boolean> {
  const userId = authStore.get().user?.id;
  if (!userId) return false;
  const names = Object.keys(patch) as Field[];
  unanswered.set((held) => {
    const others = held?.userId === userId ? held.writes : {};
    return { userId, writes: { ...others, ...Object.fromEntries(names.map((name) => [name, patch])) } };
  });
  const saved = await updateProfile(patch).then(
    () => true,
    () => false,
  );
  unanswered.set((held) => {
    if (held?.userId !== userId) return held;
    const writes = { ...held.writes };
    for (const name of names) if (writes[name] === patch) delete writes[name];
    return { userId, writes };
  });
  return saved;
}
