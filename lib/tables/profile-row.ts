/** Vocabularies of the profile and the goal plan. Rows written by older versions may hold other words. */
export type Gender = 'male' | 'female' | 'other';
export type GoalMode = 'maintain' | 'flexible_loss' | 'cellular_repair';
export type ActivityLevel = 'sedentary' | 'light' | 'moderate' | 'active' | 'very_active';
export type ReproductiveMode = 'none' | 'pregnant' | 'breastfeeding';
export type FeedingType = 'exclusive' | 'mixed' | 'formula';
export type FastingProtocol =
  '12:12' | '14:10' | '16:8' | '18:6' | '5:2' | 'keto' | 'keto_cyclical' | 'trf_keto_16_8' | 'trf_keto_18_6';
export type HealthCondition =
  | 'type1_diabetes'
  | 'type2_diabetes'
  | 'prediabetes'
  | 'insulin_resistance'
  | 'metabolic_syndrome'
  | 'hypertension'
  | 'heart_disease'
  | 'dyslipidemia'
  | 'hypothyroidism'
  | 'pcos'
  | 'fatty_liver'
  | 'kidney_disease'
  | 'kidney_stones'
  | 'ibs'
  | 'gout'
  | 'anemia'
  | 'osteoporosis'
  | 'eating_disorder_history';
export type PregnancyComplication =
  | 'gdm'
  | 'hypertension'
  | 'preeclampsia'
  | 'anemia'
  | 'hyperemesis'
  | 'sleep_apnea'
  | 'preterm_labor'
  | 'infections'
  | 'pregnancy_loss'
  | 'mental_health';

/** One row of the table `profiles`. Dates are local calendar dates, YYYY-MM-DD; `…_at` are ISO times. */
export interface ProfileRow {
  id: string;
  /** Users see this as their nickname. */
  full_name: string | null;
  slogan: string | null;
  avatar_url: string | null;
  tenant_id: string | null;
  created_at: string;

  language: 'zh' | 'en' | 'system' | null;
  timezone: string | null;
  tz_resolved: string | null;
  glucose_unit: 'mg_dl' | 'mmol' | null;
  height_unit: 'cm' | 'ft_in' | null;
  weight_unit: 'kg' | 'lb' | null;
  volume_unit: 'ml' | 'oz' | null;
  time_format: 'auto' | '12h' | '24h' | null;
  reminder_settings: Record<string, unknown> | null;

  gender: Gender | null;
  birthday: string | null;
  /** cm */
  height: number | null;
  /** kg */
  weight: number | null;
  /** A fraction of the body weight: 0.25 is 25 %. */
  body_fat_percentage: number | null;
  activity_level: ActivityLevel | null;
  health_goal: GoalMode | null;
  focus_areas: string[] | null;
  dietary_restrictions: string[] | null;
  health_conditions: string[] | null;
  /** mL/min/1.73 m² */
  ckd_egfr: number | null;
  /** mg/g */
  ckd_acr: number | null;

  reproductive_mode: ReproductiveMode | null;
  due_date: string | null;
  /** kg */
  pre_pregnancy_weight: number | null;
  fetus_count: number | null;
  baby_birth_date: string | null;
  feeding_type: FeedingType | null;
  pregnancy_complications: string[] | null;

  onboarding_version: number | null;
  onboarding_completed_at: string | null;
  welcome_shown_at: string | null;
  current_session_id: string | null;
  deletion_requested_at: string | null;
  deletion_confirmed_at: string | null;
  deletion_token: string | null;
}

/** The values from which a person's energy need is calculated. */
export type Body = Pick<ProfileRow, 'gender' | 'height' | 'weight' | 'birthday' | 'body_fat_percentage'>;

/** One row of the table `user_goals`. Older active rows stay active: the newest one counts. */
export interface UserGoalRow {
  id: string;
  user_id: string;
  goal_type: GoalMode;
  status: string;
  /** kg */
  initial_weight: number | null;
  /** kg */
  target_weight: number | null;
  /** kcal */
  daily_cal_target: number | null;
  /** kcal */
  daily_deficit: number | null;
  target_date: string | null;
  review_date: string | null;
  fasting_protocol: FastingProtocol | null;
  fasting_experience: string | null;
  keto_type: string | null;
  /** HH:MM, like `eating_end` */
  eating_start: string | null;
  eating_end: string | null;
  safety_consented_at: string | null;
  safety_risk_conditions: string[] | null;
  created_at: string;
}
