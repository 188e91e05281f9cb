import type { DailyTargetsPatch } from '@/constants/nutrition-metrics';
import { addDays, getLocalDateString } from '@/lib/dates/local-date';
import { calculateAge } from '@/lib/nutrition/energy';
import type { TargetPerson } from '@/lib/nutrition/target-person';
import type { ProfileRow, UserGoalRow } from '@/lib/tables/profile-row';
import { round } from '@/lib/utils/round';
import type { Sql } from '../contract';
import { HttpError } from '../http';
import type { Person } from './history';
import { insertRows } from './insert';

/** A person who has finished the set-up and is losing a few kilograms. */
export const PROFILE = {
  gender: 'female',
  birthday: '1992-06-18',
  height: 166,
  weight: 68,
  activity_level: 'light',
  health_goal: 'flexible_loss',
  focus_areas: [],
  health_conditions: [],
  dietary_restrictions: [],
  reproductive_mode: 'none',
  glucose_unit: 'mg_dl',
  height_unit: 'cm',
  weight_unit: 'kg',
  volume_unit: 'ml',
  time_format: 'auto',
  onboarding_version: 1,
} satisfies Partial<ProfileRow>;

/** The targets that the app calculates for this profile and goal. */
export const TARGETS: DailyTargetsPatch = {
  intake_calories_target: 1653,
  intake_protein_target: 124,
  intake_carbs_target: 165,
  intake_fat_target: 55,
  intake_fiber_target: 30,
  intake_water_target: 2584,
  intake_avg_gi_target: 50,
  intake_vitamin_b1_target: 1.1,
  intake_vitamin_b2_target: 1.1,
  intake_vitamin_b6_target: 1.3,
  intake_vitamin_c_target: 75,
  intake_vitamin_k2_target: 90,
  intake_magnesium_target: 310,
  intake_zinc_target: 8,
  intake_potassium_target: 2600,
};

/**
 * The body data and goal from which the targets were calculated. The app's `personOf` returns the same, but it needs
 * the phone's store, which the backend lacks. A test compares the two.
 */
const targetPersonOf = (
  profile: ProfileRow,
  goal: UserGoalRow | null,
): { [Name in keyof TargetPerson]: unknown } => ({
  // The demo keeps the targets from the set-up, so this is the weight at that time.
  weight: goal?.initial_weight ?? profile.weight,
  energy_weight: goal?.initial_weight ?? profile.weight,
  body_fat_percentage: profile.body_fat_percentage,
  height: profile.height,
  age: calculateAge(profile.birthday ?? ''),
  gender: profile.gender,
  activity_level: profile.activity_level,
  health_conditions: profile.health_conditions ?? [],
  ckd_egfr: profile.ckd_egfr,
  ckd_acr: profile.ckd_acr,
  health_goal: profile.health_goal,
  target_weight: goal?.target_weight ?? null,
  target_date: goal?.target_date ?? null,
  daily_deficit: goal?.daily_deficit ?? null,
  fasting_protocol: goal?.fasting_protocol ?? null,
  stage: 'none',
  fetus_count: null,
  pregnancy_complications: [],
});

type Patch = Record<string, unknown>;

/** Column names are looked up in the database, so that a patch cannot inject SQL. */
export const setProfile = async (sql: Sql, userId: string, patch: Patch) => {
  const known = await sql<{ name: string }>(
    `select quote_ident(column_name) name from information_schema.columns
      where table_schema = 'public' and table_name = 'profiles' and column_name = any($1)`,
    [Object.keys(patch)],
  );
  if (known.length < Object.keys(patch).length)
    throw new HttpError(400, { message: 'No such profile column' });
  if (!known.length) return;
  const columns = known.map(({ name }) => name).join(', ');
  await sql(
    `update public.profiles p set (${columns}) =
       (select ${known.map(({ name }) => `n.${name}`).join(', ')} from json_populate_record(null::public.profiles, $2::json) n)
      where id = $1`,
    [userId, JSON.stringify(patch)],
  );
};

/** Stores what the set-up wizard would: the profile, consent to the current terms, and a goal. */
export const finishSetUp = async (sql: Sql, userId: string, patch: Patch, now: Date) => {
  await setProfile(sql, userId, {
    ...PROFILE,
    onboarding_completed_at: now,
    welcome_shown_at: now,
    ...patch,
  });
  await sql(
    `insert into public.user_agreements (user_id, doc_type, doc_version, platform)
     select $1, doc_type, version, 'android' from public.app_legal_versions on conflict do nothing`,
    [userId],
  );
  const [{ health_goal: goal, weight }] = await sql<{ health_goal: string; weight: number }>(
    'select health_goal, weight from public.profiles where id = $1',
    [userId],
  );
  const plan = {
    target_weight: round(weight * 0.91, 1),
    target_date: addDays(getLocalDateString(now), 180),
    review_date: addDays(getLocalDateString(now), 60),
    daily_cal_target: TARGETS.intake_calories_target,
    daily_deficit: 261,
  };
  await insertRows(sql, 'user_goals', userId, [
    {
      goal_type: goal,
      initial_weight: weight,
      status: 'active',
      created_at: now,
      ...(goal === 'flexible_loss' ? plan : {}),
    },
  ]);
};

/** Reads the person from the account's rows, so that the history continues from there at each start. */
export const personOf = async (sql: Sql, userId: string): Promise<Person> => {
  const [row] = await sql<{
    gender: string;
    birthday: string;
    height: number;
    weight: number;
    since: string;
    initial_weight: number | null;
    target_weight: number | null;
    profile: ProfileRow;
    goal: UserGoalRow | null;
  }>(
    `select to_jsonb(p) profile, to_jsonb(g) goal, p.gender, p.birthday::text, p.height, p.weight, coalesce(g.created_at, now())::date::text since, g.initial_weight, g.target_weight
       from public.profiles p left join lateral (
         select * from public.user_goals where user_id = p.id and status = 'active' order by created_at desc limit 1) g on true
      where p.id = $1`,
    [userId],
  );
  if (!row) throw new Error('The account has no profile');
  const [latest] = await sql<{ day: Record<string, number>; targets_for: object | null }>(
    'select to_jsonb(d) "day", targets_for from public.daily_input d where user_id = $1 order by date desc limit 1',
    [userId],
  );
  // The newest targets: the user may have chosen another goal since the last start.
  const chosen = Object.entries(latest?.day ?? TARGETS).filter(([column]) => column.endsWith('_target'));
  const startWeight = row.initial_weight ?? row.weight;
  return {
    userId,
    gender: row.gender,
    birthday: row.birthday,
    height: row.height,
    targets: Object.fromEntries(chosen),
    targetsFor: latest?.targets_for ?? targetPersonOf(row.profile, row.goal),
    since: row.since,
    startWeight,
    targetWeight: row.target_weight ?? startWeight,
  };
};
