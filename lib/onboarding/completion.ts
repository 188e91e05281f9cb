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
  /** As the server has it now */
  profile: ProfileRow;
  answers: Answers;
  targets: GoalTargets;
  locale: AppLocale;
  /** The user has a finished profile already and has gone through the questions again. */
  again: boolean;
  /** The same at each attempt of a run: by it the run knows a profile that it has finished itself. */
  completedAt: string;
  writePlan: PlanWriter;
}

/**
 * Stores what the set-up has asked. The profile comes last: as long as it is unfinished, the app leads back
 * here, so a finished one never lacks its plan, targets or consents. False when at least one write was refused;
 * another attempt repeats them all.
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
      // Whoever goes through the set-up again was not shown the terms. A gate of its own asks for them.
      run.again || insist('consents', () => storeConsents(userId)),
      insist('memories', () => retireTypedMemories(userId)),
      insist('evaluation', () => giveUpEvaluation(userId)),
      insist('targets', () => storeTargets(userId, day)),
    ]);
    // The finished profile has them sent.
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
  // Home may be open behind the set-up.
  emitAppEvent(APP_EVENT_MEALS_CHANGED);
  return true;
}

const RETRY_MS = 600;
const TRIES = 3;

/** On a bad network so many writes would hardly ever get through at the first try. */
async function insist(what: string, write: () => Promise<boolean>): Promise<void> {
  for (let tries = 1; !(await write()); tries++) {
    if (tries === TRIES) throw new Error(`${what} refused`);
    await wait(RETRY_MS);
  }
}

/** The profile as the server has it now. Null when that cannot be found out. */
export async function readLatestProfile(userId: string): Promise<ProfileRow | null> {
  const read = async () => {
    const reply = await readProfile(userId, true);
    return (reply.success && reply.data) || null;
  };
  return (await read()) ?? wait(RETRY_MS).then(read);
}

async function storeConsents(userId: string): Promise<boolean> {
  const versions = await fetchLegalVersions();
  // Without versions there is nothing to consent to; the gate of the terms asks as soon as there are.
  return versions === null || acceptLegalVersions(userId, versions);
}

/** What people typed about their goals, illnesses and diet gives way to the new answers. */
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
 * Through the ledger, which first puts yesterday's row away. The limits of an illness that somebody no longer names
 * go with it.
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
    // Other goals do not ask for them.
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

/** The same choices under the keys that the screens read. */
function keepUnits({ glucoseUnit, heightUnit, weightUnit, volumeUnit }: Answers): void {
  const [glucose, height] = [glucoseFromCol(glucoseUnit), heightFromCol(heightUnit)];
  const [weight, water] = [weightFromCol(weightUnit), waterFromCol(volumeUnit)];
  if (glucose) kv.set(GLUCOSE_UNIT_KEY, glucose);
  if (height) kv.set(HEIGHT_UNIT_KEY, height);
  if (weight) kv.set(WEIGHT_UNIT_KEY, weight);
  if (water) setWaterUnit(water);
}
