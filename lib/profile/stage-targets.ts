import type { DailyTargetsPatch } from '@/constants/nutrition-metrics';
import { buildBaselineTargets, buildTargetsForProfile } from '@/lib/nutrition/daily-targets';
import { calculateAdjustedTargets, withoutPastIllness } from '@/lib/nutrition/pregnancy';
import { stageRecord } from '@/lib/profile/stage-record';
import { giveUpEvaluation } from '@/lib/records/evaluation-cache';
import { readActiveGoal } from '@/lib/records/goal';
import { getTodayNutrition, NO_DAY, updateTodayNutrition } from '@/lib/records/ledger';
import { DEFAULT_TARGETS } from '@/lib/records/ledger-day';
import { APP_EVENT_MEALS_CHANGED, emitAppEvent } from '@/lib/tab-events';
import type { DailyInputRow } from '@/lib/tables/daily-row';
import type { ProfileRow } from '@/lib/tables/profile-row';
import { createQueue } from '@/lib/utils/queue';

const inTurn = createQueue();

/**
 * Brings today's targets in line with the stage of a pregnancy or breastfeeding, and back to the ordinary ones at
 * its end: each new day takes over the targets of the day before. What fails is made up for at the next call.
 */
export const followStage = (profile: ProfileRow): Promise<void> => inTurn(() => follow(profile));

async function follow(profile: ProfileRow): Promise<void> {
  const { id } = profile;
  const known = stageRecord.read(id);
  const ofStage = targetsOfStage(profile);
  if (!ofStage && known === null) return;
  // A gender that was chosen by mistake ends the stage, too. The ordinary targets then follow its correction.
  const wanted = ofStage ? JSON.stringify(ofStage) : `ended, ${profile.gender}`;
  if (wanted === known) return;

  const targets = ofStage ?? (await ordinaryTargets(profile));
  const today = targets && (await getTodayNutrition(id));
  if (!today) return;
  if (today.success) {
    // After a sign-in this phone does not know what the last one did. Writing again would undo a goal raised for today.
    if (!hasTargets(today.data, targets)) {
      if (!(await giveUpEvaluation(id))) return;
      if (!(await updateTodayNutrition(id, targets, today.data.id)).success) return;
      emitAppEvent(APP_EVENT_MEALS_CHANGED);
    }
  } else if (today.error !== NO_DAY) return;
  // The first day will be made with the right targets.
  stageRecord.keep(id, wanted);
}

/** With no more water than weak kidneys or a weak heart can take. */
function targetsOfStage(profile: ProfileRow): DailyTargetsPatch | null {
  const targets = calculateAdjustedTargets(withoutPastIllness(profile));
  const water = targets && buildTargetsForProfile(profile, null)?.intake_water_target;
  return water ? { ...targets, intake_water_target: water } : targets;
}

function hasTargets(day: DailyInputRow, targets: DailyTargetsPatch): boolean {
  const usual = { ...day, intake_water_target: day.usual_water_target || day.intake_water_target };
  return (Object.keys(targets) as (keyof DailyTargetsPatch)[]).every((name) => usual[name] === targets[name]);
}

/** Null when the goal cannot be read: without it the targets would be wrong. */
async function ordinaryTargets(profile: ProfileRow): Promise<DailyTargetsPatch | null> {
  const goal = await readActiveGoal(profile.id);
  if (!goal.success) return null;
  const own = buildTargetsForProfile(profile, goal.data) ?? buildBaselineTargets(profile.gender);
  // A pregnancy also limits caffeine and others that the ordinary targets leave alone.
  return { ...DEFAULT_TARGETS, ...own };
}
