import type { AppLocale } from '@/constants/i18n/types';
import type { LegalVersions } from '@/lib/auth/legal';
import { refreshProfile } from '@/lib/auth/profile-update';
import { trackOnboardingComplete, trackOnboardingStep } from '@/lib/onboarding-funnel';
import { type AnswerStore, createAnswerStore } from '@/lib/onboarding/answer-store';
import { completeSetup, readLatestProfile } from '@/lib/onboarding/completion';
import {
  adoptGuestDraft,
  answeredBy,
  isKnown,
  ownAnswers,
  readDraft,
  removeDraft,
  seedAnswers,
  withLaterChanges,
  writeDraft,
} from '@/lib/onboarding/draft';
import { hasFinished } from '@/lib/onboarding/finished';
import { buildGoalRow, calculatePlan } from '@/lib/onboarding/goal-plan';
import { createPlace, type PlaceStore } from '@/lib/onboarding/place';
import { createPlanWriter } from '@/lib/onboarding/plan-writer';
import { findStart } from '@/lib/onboarding/start-check';
import { openQuestion, resumeStep, type Step, STEP } from '@/lib/onboarding/steps';
import { uuid } from '@/lib/platform/random';
import type { ProfileRow } from '@/lib/tables/profile-row';
import { createStore, type ReadableStore } from '@/lib/utils/store';

/** The user of the set-up. The profile of a new account may not be loaded yet. */
export interface Person {
  id: string;
  profile: ProfileRow | null;
}

/**
 * The reason why an attempt to store everything has failed.
 *
 * - incomplete: no goal was chosen, or a change made elsewhere has opened a question again
 * - unverified: it cannot be checked now whether the account is set up already
 * - failed: at least one request has failed
 */
export type Problem = 'incomplete' | 'unverified' | 'failed';

/** One run of the set-up, from its first page to the tabs. The object stays the same for the whole run. */
export interface Run {
  answers: AnswerStore;
  place: PlaceStore;
  /** The page at which the earlier run continues. */
  readonly savedStep: Step;
  /** Gives up the earlier run. The pages still show its answers. */
  startOver(): void;
  /** Notes that the terms were accepted and moves on. `versions` is null when they could not be loaded. */
  agree(versions: LegalVersions | null): void;
  /** Whether the user repeats a set-up that was finished before. */
  again: boolean;
  /** Whether height and weight were answered. Otherwise they are the default values of their pages. */
  touched: Record<'height' | 'weight', { current: boolean }>;

  /** Keeps the phone's copy of the run up to date until the returned function is called. */
  keepDraft(userId: string | null, locale: AppLocale): () => void;
  /** Called when the signed-in user changes. Returns false when the run cannot continue for the new user. */
  goOnFor(userId: string | null): boolean;
  /** Stores the plan before the other answers. */
  savePlan(person: Person): Promise<void>;
  /** True when the account turns out to be set up already. The answers are then given up. */
  exists: ReadableStore<boolean>;
  giveUp(): void;
  /**
   * Stores everything. Resolves to true when the user can go on to the tabs. A call during an attempt waits for that
   * attempt, and a problem is explained only once.
   */
  complete(person: Person, locale: AppLocale, explain: (problem: Problem) => void): Promise<boolean>;
}

/** Begins a run at the page where this person should continue. `person` is null for a guest. */
export async function beginRun(person: Person | null, returning: boolean): Promise<Run> {
  const profile = person?.profile ?? null;
  const draft = readDraft(person?.id ?? null);
  const seed = seedAnswers(draft, profile);
  const again = returning && Boolean(profile?.onboarding_completed_at);
  let saved = resumeStep(draft.step, seed);
  let { agreed } = draft;
  // Guests, and users who repeat the set-up, choose on the first page whether to continue with their draft.
  const start =
    person && !again ? await findStart({ userId: person.id, saved, agreed, answers: seed }) : STEP.welcome;

  const answers = createAnswerStore(seed, ownAnswers(seed, profile));
  const place = createPlace(start);
  // In a repeated set-up the draft's row may be the active plan, which stays in force until this run is finished.
  const planId = again ? uuid() : draft.planId;
  const writePlan = createPlanWriter(planId);
  const completedAt = new Date().toISOString();
  let held = answeredBy(profile);
  let owner = person?.id ?? null;
  let attempt: Promise<boolean> | null = null;
  /** True after the end of the run. Nothing more is then stored on the phone. */
  let over = false;
  const exists = createStore(false);

  const end = () => {
    over = true;
    removeDraft(owner);
  };
  const giveUp = () => {
    end();
    exists.set(true);
  };
  const targetsFor = (of: Person) =>
    calculatePlan(answers.get(), of.profile?.body_fat_percentage ?? null, new Date());

  /** Takes over changes made to the profile elsewhere during the run. Returns false when they open a question again. */
  function catchUp(latest: ProfileRow): boolean {
    const known = answers.get();
    if (held) answers.take(withLaterChanges(answers, held, latest));
    held = answeredBy(latest);
    return answers.get() === known || openQuestion(answers.get()) === null;
  }

  async function store(by: Person, locale: AppLocale): Promise<Problem | null> {
    if (over) return null;
    if (!targetsFor(by)) return 'incomplete';
    const latest = await readLatestProfile(by.id);
    if (!latest) return again ? 'failed' : 'unverified';
    const finishedAt = latest.onboarding_completed_at;
    if (!again && finishedAt && Date.parse(finishedAt) !== Date.parse(completedAt)) {
      // The app still holds the unfinished profile, with which it would lead back to the set-up.
      return refreshProfile().then(
        () => {
          giveUp();
          return null;
        },
        () => 'unverified',
      );
    }
    const targets = catchUp(latest) && targetsFor({ id: by.id, profile: latest });
    if (!targets) return 'incomplete';
    const given = { profile: latest, answers: answers.get(), targets, locale, again, completedAt, writePlan };
    if (!(await completeSetup({ userId: by.id, ...given }))) return 'failed';
    end();
    trackOnboardingComplete(by.id, locale);
    return null;
  }

  return {
    answers,
    place,
    get savedStep() {
      return saved;
    },
    startOver() {
      removeDraft(owner);
      saved = STEP.welcome;
    },
    agree(versions) {
      agreed = versions;
      place.goTo(saved > STEP.terms ? saved : STEP.gender);
    },
    again,
    touched: {
      height: { current: isKnown('height', draft, profile) },
      weight: { current: isKnown('weight', draft, profile) },
    },

    keepDraft(userId, locale) {
      let timer: ReturnType<typeof setTimeout> | undefined;
      const store = () => {
        const { step } = place.get();
        if (step === STEP.welcome) return;
        trackOnboardingStep(step, locale);
        // The last page is shown after the end of the run. The run may also have ended while this write was waiting.
        if (over) return;
        // Changed terms are shown in the middle of a run, which then continues at `saved`.
        const left = step === STEP.terms && saved > step ? saved : step;
        writeDraft(userId, { step: left, answers: answers.get(), planId, agreed, profile: held });
      };
      // All changes from one press are stored with a single write.
      const schedule = () => {
        clearTimeout(timer);
        timer = setTimeout(store, 0);
      };
      schedule();
      const stops = [answers.subscribe(schedule), place.subscribe(schedule)];
      return () => {
        clearTimeout(timer);
        for (const stop of stops) stop();
      };
    },

    goOnFor(userId) {
      if (owner !== null || userId === null) return owner === userId;
      if (place.get().step === STEP.welcome) {
        // The user has signed in outside the set-up. Their next run finds the guest's answers.
        adoptGuestDraft(userId);
        return false;
      }
      owner = userId;
      return true;
    },

    async savePlan(of) {
      if (!again && (await hasFinished(of.id))) return;
      const targets = targetsFor(of);
      if (!targets) return;
      await writePlan(of.id, again ? 'pending' : 'active', buildGoalRow(answers.get(), targets, new Date()));
    },

    exists,
    giveUp,

    complete(by, locale, explain) {
      attempt ??= store(by, locale)
        .then((problem) => {
          if (problem) explain(problem);
          return !problem && !exists.get();
        })
        .finally(() => {
          attempt = null;
        });
      return attempt;
    },
  };
}
