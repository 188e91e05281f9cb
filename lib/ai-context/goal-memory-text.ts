/*
 * Turns a profile and an active goal into two texts: an English summary for the AI and a list of
 * labelled lines for the user, in Chinese or English. Both pass the goal through the same filter
 * first, so neither tells a deficit to somebody who must not eat less. The medical part of the AI
 * text comes from buildMedicalContext, while the display text builds its lines here from the same
 * fields. Both also depend on `now`, because weeks of pregnancy and months since birth move on, so
 * unchanged data can give a different text later.
 */
import {
  type Labels,
  STATIC_ACTIVITY_LABEL,
  STATIC_COMPLICATION_LABEL,
  STATIC_COND_LABEL,
  STATIC_DIET_LABEL,
  STATIC_FASTING_EXP_LABEL,
  STATIC_FEEDING_LABEL,
  STATIC_FOCUS_LABEL,
  STATIC_GOAL_LABEL,
  STATIC_KETO_LABEL,
} from '@/constants/profile-labels';
import { buildMedicalContext } from '@/lib/ai-context/medical-context';
import { gestationWeek, monthsSince, trimesterOfWeek } from '@/lib/dates/pregnancy-dates';
import { goalInForce, mayEatLess } from '@/lib/nutrition/eating-less';
import { type ActiveGoal, ofItsGoal } from '@/lib/records/goal';
import { formatWeight } from '@/lib/settings/units';
import type { ProfileRow } from '@/lib/tables/profile-row';

type Profile = Partial<ProfileRow>;

/**
 * Needs both ends. With only a start or only an end it gives null, and both texts then leave the
 * window out.
 */
const eatingWindow = (goal: ActiveGoal) =>
  goal.eating_start && goal.eating_end ? `${goal.eating_start}-${goal.eating_end}` : null;

/**
 * The goal to mention in the texts. If this person must not be asked to eat less, it has no deficit, calorie target or
 * fasting. The stored plan keeps them for later.
 */
function toldOf(goal: ActiveGoal, profile: Profile, now: Date): ActiveGoal {
  if (mayEatLess(profile, now)) return goal;
  const goal_type = goalInForce(goal.goal_type, profile, now);
  // Works on a copy, so the caller's goal keeps its numbers. Only the two calorie values are
  // cleared by hand; dropping the fasting fields is left to ofItsGoal, which gets the type from
  // goalInForce.
  return ofItsGoal({ ...goal, goal_type, daily_deficit: null, daily_cal_target: null });
}

/**
 * syncStaticMemory compares the stored text with this one character by character. Changing a word
 * or the order here therefore makes it replace the stored summary at the next sync.
 */
function goalContent(goal: ActiveGoal): string {
  // Gives a list of one or no strings, so that spreading it drops missing values. The test is for
  // truthiness, so a deficit of 0 is left out like null, while 500 gives "daily deficit 500 kcal".
  const part = (name: string, value: string | number | null, unit = '') =>
    value ? [`${name} ${value}${unit}`] : [];
  const parts = [
    ...part('type', goal.goal_type),
    ...part('daily deficit', goal.daily_deficit, ' kcal'),
    ...part('daily target', goal.daily_cal_target, ' kcal'),
    ...part('target weight', goal.target_weight, ' kg'),
    ...part('target date', goal.target_date),
    ...part('fasting', goal.fasting_protocol),
    ...part('eating window', eatingWindow(goal)),
    ...part('keto', goal.keto_type),
    ...part('fasting experience', goal.fasting_experience),
  ];
  return `Active goal: ${parts.join(', ')}`;
}

/** A summary of profile and goal in English, for the AI. Empty when there is no data. */
export function buildStaticMemoryContent(
  profile: Profile,
  goal: ActiveGoal | null,
  now = new Date(),
): string {
  const diets = profile.dietary_restrictions ?? [];
  // A goal without a type adds nothing, even if it has a target weight. Absent parts are filtered
  // out before joining, so they leave no blank lines.
  return [
    buildMedicalContext(profile, now),
    diets.length > 0 && `Dietary restrictions: ${diets.join(', ')}`,
    goal?.goal_type && goalContent(toldOf(goal, profile, now)),
  ]
    .filter(Boolean)
    .join('\n')
    .trim();
}

/**
 * Adds the summary of profile and goal to the memories unless it is there. Right after the set-up it is not stored yet,
 * but the first answers must already consider illnesses and allergies.
 */
export function withStaticMemory(
  memories: string,
  profile: Profile | null | undefined,
  goal: ActiveGoal | null | undefined,
): string {
  const content = profile ? buildStaticMemoryContent(profile, goal ?? null) : '';
  // The summary must occur word for word. If the stored one was made from older data, the current
  // one is still added, in front of it.
  if (!content || memories.includes(content)) return memories;
  // The "- " matches the list items that formatMemoryContext writes. Filtering keeps a line break
  // from trailing when there are no memories yet.
  return [`- ${content}`, memories].filter(Boolean).join('\n');
}

/**
 * The summary of profile and goal for the user. Each line has a label, "|" and a value; missing values are left out.
 */
export function buildStaticMemoryDisplay(
  profile: Profile,
  goal: ActiveGoal | null,
  locale: string,
  now = new Date(),
): string {
  // Every locale other than 'en' gets Chinese.
  const english = locale === 'en';
  const say = (zh: string, en: string) => (english ? en : zh);
  // A key without a label is shown as it is, so an unknown value stays visible.
  const name = (labels: Labels, key: string) => labels[key]?.[english ? 'en' : 'zh'] ?? key;
  const names = (labels: Labels, keys: readonly string[] | null | undefined) =>
    (keys ?? []).map((key) => name(labels, key)).join(say('、', ', '));
  // Drops 0, '', null and false, as an empty list of names also becomes ''. In English, a deficit
  // of 500 gives "Daily deficit|500 kcal".
  const line = (zh: string, en: string, value: string | number | false | null | undefined, unit = '') =>
    value ? [`${say(zh, en)}|${value}${unit}`] : [];
  const weightUnit = profile.weight_unit ?? 'kg';
  // Passes on a missing weight or 0 unformatted. Without that check the unit alone would make a
  // non-empty text, and `line` would show a weight that nobody entered.
  const weight = (kg: number | null | undefined) => kg && `${formatWeight(kg, weightUnit)} ${weightUnit}`;

  // Compared with null, so that a measured 0 is kept. Values of 45 and 30 are shown as "eGFR 45 ·
  // ACR 30", and only if kidney disease is among the conditions.
  const kidneys = [
    profile.ckd_egfr != null && `eGFR ${profile.ckd_egfr}`,
    profile.ckd_acr != null && `ACR ${profile.ckd_acr}`,
  ];
  const hasKidneyDisease = profile.health_conditions?.includes('kidney_disease');

  const pregnancy = () => {
    const week = gestationWeek(profile.due_date, now);
    // Trimesters count from 1 and the list from 0, hence the subtraction. Without a week this
    // stays empty, and the line that would use it is dropped as well.
    const trimester =
      week &&
      [say('孕早期', '1st trimester'), say('孕中期', '2nd trimester'), say('孕晚期', '3rd trimester')][
        trimesterOfWeek(week) - 1
      ];
    const count = profile.fetus_count;
    // A missing count or 0 falls through to the last branch and gives no line; 3 gives "3
    // fetuses".
    const fetuses =
      count === 1
        ? say('单胎', 'Single')
        : count === 2
          ? say('双胎', 'Twins')
          : count && `${count}${say(' 胎', ' fetuses')}`;
    return [
      ...line('状态', 'Status', say('孕期', 'Pregnant')),
      ...line('预产期', 'Due date', profile.due_date),
      ...line(
        '孕周',
        'Gestation',
        week && say(`第 ${week} 周（${trimester}）`, `Week ${week} (${trimester})`),
      ),
      ...line('胎数', 'Fetus count', fetuses),
      ...line('孕前体重', 'Pre-pregnancy weight', weight(profile.pre_pregnancy_weight)),
      ...line('并发症', 'Complications', names(STATIC_COMPLICATION_LABEL, profile.pregnancy_complications)),
    ];
  };

  const breastfeeding = () => {
    const months = monthsSince(profile.baby_birth_date, now);
    // The number itself is checked, not its truthiness, since 0 months is a real age in the first
    // weeks. A birth date in the future gives false and thus no line.
    const age = months !== null && months >= 0 && `${months}${say(' 个月', ' months')}`;
    return [
      ...line('状态', 'Status', say('哺乳期', 'Breastfeeding')),
      ...line('宝宝出生日期', 'Baby birth date', profile.baby_birth_date),
      ...line('产后月数', 'Postpartum', age),
      ...line(
        '喂养方式',
        'Feeding',
        profile.feeding_type && name(STATIC_FEEDING_LABEL, profile.feeding_type),
      ),
    ];
  };

  // Expects the plan as toldOf returns it, not the stored goal; otherwise the user would read a
  // deficit that the AI is not told.
  const goalLines = (plan: ActiveGoal) => [
    ...line('目标', 'Goal', name(STATIC_GOAL_LABEL, plan.goal_type)),
    ...line('目标体重', 'Target weight', weight(plan.target_weight)),
    ...line('目标日期', 'Target date', plan.target_date),
    ...line('每日缺口', 'Daily deficit', plan.daily_deficit, ' kcal'),
    ...line('断食方案', 'Fasting', plan.fasting_protocol),
    ...line('进食窗口', 'Eating window', eatingWindow(plan)),
    ...line('生酮', 'Keto', plan.keto_type && name(STATIC_KETO_LABEL, plan.keto_type)),
    ...line(
      '断食经验',
      'Fasting experience',
      plan.fasting_experience && name(STATIC_FASTING_EXP_LABEL, plan.fasting_experience),
    ),
  ];

  // The same condition as in buildMedicalContext. They must stay alike, or the user would see a
  // status that the AI does not know, or the reverse.
  const mode = profile.gender === 'female' ? profile.reproductive_mode : null;
  return [
    ...line('慢性病', 'Conditions', names(STATIC_COND_LABEL, profile.health_conditions)),
    ...line('肾功能', 'Kidney', hasKidneyDisease && kidneys.filter(Boolean).join(' · ')),
    ...line(
      '活动水平',
      'Activity',
      profile.activity_level && name(STATIC_ACTIVITY_LABEL, profile.activity_level),
    ),
    ...line('专注领域', 'Focus areas', names(STATIC_FOCUS_LABEL, profile.focus_areas)),
    ...line('饮食限制', 'Dietary', names(STATIC_DIET_LABEL, profile.dietary_restrictions)),
    ...(mode === 'pregnant' ? pregnancy() : []),
    ...(mode === 'breastfeeding' ? breastfeeding() : []),
    ...(goal?.goal_type ? goalLines(toldOf(goal, profile, now)) : []),
  ].join('\n');
}
