import type { AppLocale } from '@/constants/i18n/types';
import { outdateMemories } from '@/lib/ai-context/section-cache';
import { acceptLegalVersions, fetchLegalVersions } from '@/lib/auth/legal';
import { readProfile } from '@/lib/auth/profile-load';
import { updateProfile } from '@/lib/auth/profile-update';
import { kv } from '@/lib/kv';
import type { GoalTargets } from '@/lib/nutrition/goal-targets';
import { personOf } from '@/lib/nutrition/target-person';
import type { Answers } from '@/lib/onboarding/answers';
import { targetsOfDay } from '@/lib/onboarding/day-targets';
import { buildGoalRow } from '@/lib/onboarding/goal-plan';
import type { PlanWriter } from '@/lib/onboarding/plan-writer';
import { nursingColumns, pregnancyColumns } from '@/lib/onboarding/pregnancy-answers';
import { giveUpEvaluation } from '@/lib/records/evaluation-cache';
import { createTodayNutrition, updateTodayNutrition } from '@/lib/records/ledger';
import type { DailyInputPatch } from '@/lib/records/ledger-math';
import { DEFAULT_TARGETS } from '@/lib/records/new-targets';
import { keepSetUpReminders } from '@/lib/reminders/settings';
import {
  GLUCOSE_UNIT_KEY,
  glucoseFromCol,
  HEIGHT_UNIT_KEY,
  heightFromCol,
  setWaterUnit,
  waterFromCol,
  WEIGHT_UNIT_KEY,
  weightFromCol,
} from '@/lib/settings/units';
import { supabase } from '@/lib/supabase';
import { APP_EVENT_MEALS_CHANGED, emitAppEvent } from '@/lib/tab-events';
import type { ProfileRow } from '@/lib/tables/profile-row';
import { errorMessage } from '@/lib/utils/error-message';
import { wait } from '@/lib/utils/wait';

export interface Completion {
  userId: string;
  /** The profile that is now on the server */
  profile: ProfileRow;
  answers: Answers;
  targets: GoalTargets;
  locale: AppLocale;
  /** Whether the user already had a finished profile and has repeated the set-up. */
  again: boolean;
  /** The same time for all attempts of a run, so that the run recognizes a profile that it has finished itself. */
  completedAt: string;
  writePlan: PlanWriter;
}

/**
 * Stores the answers of the set-up. The profile is written last: until it is finished, the app leads back to the
 * set-up, so a finished profile never lacks its plan, targets or consents. Returns false when a write has failed.
 * Another attempt repeats all writes.
 */
export async function completeSetup(run: Completion): Promise<boolean> {
  try {
    const { userId, answers, targets, writePlan } = run;
    const plan = buildGoalRow(answers, targets, new Date());
    const patch = profilePatch(run);
    const day = {
      ...targetsOfDay(answers, targets),
      targets_for: personOf({ ...run.profile, ...patch }, plan),
    };
    await Promise.all([
      insist('plan', () => writePlan(userId, 'active', plan)),
      // A repeated set-up does not show the terms. `TermsGate` asks for consent to new ones.
      run.again || insist('consents', () => storeConsents(userId)),
      insist('memories', () => retireTypedMemories(userId)),
      insist('evaluation', () => giveUpEvaluation(userId)),
      insist('targets', () => storeTargets(userId, day)),
    ]);
    // Marks the reminders chosen in the set-up for the upload that follows the finished profile.
    keepSetUpReminders();
    await insist('profile', () =>
      updateProfile(patch).then(
        () => true,
        () => false,
      ),
    );
  } catch (error) {
    console.warn('[onboarding] not saved:', errorMessage(error));
    return false;
  }
  keepUnits(run.answers);
  // The home screen may be mounted behind the set-up and has to load the new targets.
  emitAppEvent(APP_EVENT_MEALS_CHANGED);
  return true;
}

const RETRY_MS = 600;
const TRIES = 3;

/** Repeats a failed write. On a bad network, at least one of the many writes usually fails at the first try. */
async function insist(what: string, write: () => Promise<boolean>): Promise<void> {
  for (let tries = 1; !(await write()); tries++) {
    if (tries === TRIES) throw new Error(`${what} refused`);
    await wait(RETRY_MS);
  }
}

/** The profile that is now on the server. Null when it cannot be loaded. */
export async function readLatestProfile(userId: string): Promise<ProfileRow | null> {
  const read = async () => {
    const reply = await readProfile(userId, true);
    return (reply.success && reply.data) || null;
  };
  return (await read()) ?? wait(RETRY_MS).then(read);
}

async function storeConsents(userId: string): Promise<boolean> {
  const versions = await fetchLegalVersions();
  // Without versions there is nothing to consent to. `TermsGate` asks as soon as there are some.
  return versions === null || acceptLegalVersions(userId, versions);
}

/** Deactivates what the user has typed about goals, illnesses and diet, because the new answers replace it. */
async function retireTypedMemories(userId: string): Promise<boolean> {
  const { error } = await supabase
    .from('ai_memories')
    .update({ is_active: false })
    .eq('user_id', userId)
    .eq('source', 'manual')
    .in('category', ['goal', 'health_condition', 'dietary']);
  outdateMemories();
  return !error;
}

/**
 * Stores the targets through the ledger, which first archives yesterday's row. The default targets replace limits that
 * came from an illness the user no longer has.
 */
async function storeTargets(userId: string, targets: DailyInputPatch): Promise<boolean> {
  const today = await createTodayNutrition(userId);
  return (
    today.success &&
    (await updateTodayNutrition(userId, { ...DEFAULT_TARGETS, ...targets }, today.data.id)).success
  );
}

function profilePatch({ answers, locale, completedAt }: Completion): Partial<ProfileRow> {
  const { reproductiveMode } = answers;
  const hasKidneyDisease = answers.healthConditions.includes('kidney_disease');
  return {
    gender: answers.gender || null,
    birthday: answers.birthday || null,
    height: answers.height,
    weight: answers.weight,
    activity_level: answers.activityLevel,
    // Only this goal asks for focus areas.
    ...(answers.goalMode === 'maintain' && { focus_areas: answers.focusAreas }),
    health_goal: answers.goalMode,
    health_conditions: answers.healthConditions,
    dietary_restrictions: answers.dietaryRestrictions,
    onboarding_completed_at: completedAt,
    onboarding_version: 1,
    height_unit: answers.heightUnit,
    weight_unit: answers.weightUnit,
    volume_unit: answers.volumeUnit,
    glucose_unit: answers.glucoseUnit,
    language: locale,
    reproductive_mode: reproductiveMode,
    ckd_egfr: hasKidneyDisease ? answers.ckdEgfr : null,
    ckd_acr: hasKidneyDisease ? answers.ckdAcr : null,
    ...(reproductiveMode === 'pregnant' && pregnancyColumns(answers)),
    ...(reproductiveMode === 'breastfeeding' && nursingColumns(answers)),
  };
}

/** Stores the chosen units on the phone, under the keys that the screens read. */
function keepUnits({ glucoseUnit, heightUnit, weightUnit, volumeUnit }: Answers): void {
  const [glucose, height] = [glucoseFromCol(glucoseUnit), heightFromCol(heightUnit)];
  const [weight, water] = [weightFromCol(weightUnit), waterFromCol(volumeUnit)];
  if (glucose) kv.set(GLUCOSE_UNIT_KEY, glucose);
  if (height) kv.set(HEIGHT_UNIT_KEY, height);
  if (weight) kv.set(WEIGHT_UNIT_KEY, weight);
  if (water) setWaterUnit(water);
}
