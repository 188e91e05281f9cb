/*
 * Defines the answers that a run of the set-up collects and the values it starts from. The answer
 * store derives its setters from the keys of `DEFAULT_ANSWERS`, and completion turns the answers
 * into profile columns. Some answers count only together with another one, so a value can remain
 * here although the current choices make it irrelevant.
 */
import type {
  ActivityLevel,
  FastingProtocol,
  FeedingType,
  Gender,
  GoalMode,
  ProfileRow,
  ReproductiveMode,
} from '@/lib/tables/profile-row';

export type HeightUnit = NonNullable<ProfileRow['height_unit']>;
export type WeightUnit = NonNullable<ProfileRow['weight_unit']>;
export type VolumeUnit = NonNullable<ProfileRow['volume_unit']>;
export type GlucoseUnit = NonNullable<ProfileRow['glucose_unit']>;
export type FastingSubMode = 'if' | 'keto' | 'trf_keto';
/** The protocol for plain keto is not chosen, because it follows from the keto type. */
export type ChosenProtocol = Exclude<FastingProtocol, 'keto' | 'keto_cyclical'>;
export type FastingExperience = 'first_time' | 'some_exp' | 'experienced';
export type KetoType = 'standard' | 'cyclical';

/** The answers of a run of the set-up. Dates are YYYY-MM-DD, times HH:MM. An empty text is an open question. */
export interface Answers {
  goalMode: GoalMode | null;
  /**
   * The empty text is stored as null in the profile, as it is for `birthday`.
   */
  gender: Gender | '';
  birthday: string;
  /** cm */
  height: number;
  /** kg, as are the other weights */
  weight: number;
  /**
   * The units leave `height` and `weight` as they are: these stay in cm and kg.
   */
  heightUnit: HeightUnit;
  weightUnit: WeightUnit;
  volumeUnit: VolumeUnit;
  glucoseUnit: GlucoseUnit;
  activityLevel: ActivityLevel;
  /**
   * Written to the profile only when `goalMode` is "maintain".
   */
  focusAreas: string[];
  targetWeight: number | null;
  targetDate: string;
  fastingSubMode: FastingSubMode | null;
  /**
   * Has to belong to `fastingSubMode`: "16:8" chosen under "if" no longer counts after a change to
   * "trf_keto".
   */
  fastingProtocol: ChosenProtocol | null;
  eatingStart: string;
  fastingExperience: FastingExperience;
  ketoType: KetoType;
  healthConditions: string[];
  dietaryRestrictions: string[];
  consent1: boolean;
  consent2: boolean;
  consent3: boolean;
  /**
   * The answer store sets this back to "none" whenever `gender` is not "female".
   */
  reproductiveMode: ReproductiveMode;
  dueDate: string;
  prePregnancyWeight: number | null;
  /** 1 to 3 */
  fetusCount: number;
  babyBirthDate: string;
  feedingType: FeedingType;
  pregnancyComplications: string[];
  /** mL/min/1.73 m² */
  ckdEgfr: number | null;
  /** mg/g */
  ckdAcr: number | null;
}

/**
 * `Readonly` protects only the top level, so the lists in here must be replaced and not changed in
 * place.
 */
export const DEFAULT_ANSWERS: Readonly<Answers> = {
  goalMode: null,
  gender: '',
  birthday: '',
  height: 175,
  weight: 65,
  heightUnit: 'cm',
  weightUnit: 'kg',
  volumeUnit: 'ml',
  glucoseUnit: 'mmol',
  activityLevel: 'moderate',
  focusAreas: [],
  targetWeight: null,
  targetDate: '',
  fastingSubMode: null,
  fastingProtocol: null,
  eatingStart: '12:00',
  fastingExperience: 'first_time',
  ketoType: 'standard',
  healthConditions: [],
  dietaryRestrictions: [],
  consent1: false,
  consent2: false,
  consent3: false,
  reproductiveMode: 'none',
  dueDate: '',
  prePregnancyWeight: null,
  fetusCount: 1,
  babyBirthDate: '',
  feedingType: 'exclusive',
  pregnancyComplications: [],
  ckdEgfr: null,
  ckdAcr: null,
};
