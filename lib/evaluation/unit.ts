import type { AppLocale } from '@/constants/i18n/locale';
import { onUserCachesCleared } from '@/lib/auth/user-cache';
import { getLocalDateString } from '@/lib/dates/local-date';
import { type EvaluationInputs, requestEvaluation } from '@/lib/evaluation/request';
import { type Evaluation, loadEvaluation, storeEvaluation } from '@/lib/evaluation/stored';
import { givenUpAt } from '@/lib/records/evaluation-cache';
import { hiddenChat } from '@/lib/records/hidden-chat';
import { APP_EVENT_MEALS_CHANGED, onAppEvent } from '@/lib/tab-events';
import { createStore } from '@/lib/utils/store';

const STALE_MS = 2 * 3_600_000;

export interface EvaluationState {
  status: string | null;
  recommendation: string | null;
  evaluatedAt: Date | null;
  isLoading: boolean;
  /** The last request brought nothing. */
  failed: boolean;
  /** Nor would another one: today's allowance is used up. */
  usedUp: boolean;
}

const NOTHING: EvaluationState = {
  status: null,
  recommendation: null,
  evaluatedAt: null,
  isLoading: false,
  failed: false,
  usedUp: false,
};

/** Allowances begin anew at midnight, UTC. */
const allowanceDay = () => new Date().toISOString().slice(0, 10);

interface Run {
  calories: number | null;
  cutOff: AbortController;
  /** The day has changed since, so that nobody sees the answer. */
  outdated: boolean;
  /** When the evaluation before this one was given up */
  givenUpAt: number | null;
}

/**
 * The AI's evaluation of a user's day, in their language and of the newest row. One request runs at a time: all
 * that changes meanwhile is answered by a single further one.
 */
export function createEvaluation(userId: string | null | undefined, firstLocale: AppLocale) {
  const store = createStore(NOTHING);
  const show = (part: Partial<EvaluationState>) => store.set((state) => ({ ...state, ...part }));

  let inputs: EvaluationInputs | null = null;
  let run: Run | null = null;
  /** What the shown evaluation judges; null when a new one is wanted at the next look at the day */
  let judged: { calories: number | null; at: Date } | null = null;
  /** The shown evaluation no longer fits the day … */
  let due = false;
  /** … which the screen is still reading. */
  let awaitsDay = false;
  /** The server may still answer with the evaluation from before the change. */
  let mustBeNew = Boolean(userId && givenUpAt(userId));
  let usedUpOn: string | null = null;

  /** Shows what the phone still has of today; with `eaten` only if it judges just that, in kcal. */
  function showStored(locale: AppLocale, eaten?: number | null): boolean {
    const stored = userId ? loadEvaluation(userId, locale) : null;
    if (!stored || (eaten !== undefined && stored.calories !== eaten)) return false;
    const { calories, ...evaluation } = stored;
    if (calories !== undefined) judged = { calories, at: evaluation.evaluatedAt };
    show(evaluation);
    return true;
  }
  showStored(firstLocale);

  function cutOff(): void {
    run?.cutOff.abort();
    run = judged = null;
    due = awaitsDay = mustBeNew = false;
    store.set(NOTHING);
  }

  function outdate(): void {
    due = true;
    if (run) run.outdated = true;
    show({ status: null, recommendation: null, isLoading: true });
  }

  function isFresh(): boolean {
    if (!judged || judged.calories !== inputs?.row?.intake_calories_current) return false;
    const today = getLocalDateString() === getLocalDateString(judged.at);
    return today && Date.now() - judged.at.getTime() < STALE_MS;
  }

  async function start(force: boolean): Promise<void> {
    if (run) return;
    const row = inputs?.row;
    // Without a day there is nothing to wait for: the user may ask again.
    if (!inputs || !userId || !row) return show({ isLoading: false });

    due = false;
    if (force) judged = null;
    const { locale } = inputs;
    if (usedUpOn === allowanceDay()) {
      mustBeNew ||= force;
      return fail(locale, row.intake_calories_current);
    }

    const mine: Run = {
      calories: row.intake_calories_current,
      cutOff: new AbortController(),
      outdated: false,
      givenUpAt: givenUpAt(userId),
    };
    run = mine;
    show({
      isLoading: true,
      failed: false,
      usedUp: false,
      ...(force && { status: null, recommendation: null }),
    });

    const stopListening = onUserCachesCleared(() => cutOff());
    const { signal } = mine.cutOff;
    const reading = await requestEvaluation({
      userId,
      inputs: { ...inputs, row },
      force,
      signal,
      show: (texts) => {
        if (!signal.aborted && !mine.outdated) show(texts);
      },
    });
    stopListening();
    if (!reading || signal.aborted) return;
    run = null;
    const { status, recommendation, evaluatedAt, usedUp } = reading;
    if (usedUp) usedUpOn = allowanceDay();
    if (mine.outdated) return awaitsDay ? undefined : start(true);
    // Other targets are being stored. Once they are, the day is read again.
    if (givenUpAt(userId) !== mine.givenUpAt) return outdate();

    const { calories } = mine;
    const found = Boolean(status || recommendation);
    mustBeNew = force && !(found && evaluatedAt);
    if (!found) return fail(locale, calories);
    if (evaluatedAt) judged = { calories, at: evaluatedAt };
    show({
      ...(status && { status }),
      ...(recommendation && { recommendation }),
      ...(evaluatedAt && { evaluatedAt }),
      isLoading: false,
    });
    if (status && recommendation && evaluatedAt)
      keep(userId, locale, { status, recommendation, evaluatedAt, calories });
  }

  /** After a glass of water the last evaluation still fits what was eaten, and comes back. */
  function fail(locale: AppLocale, calories: number | null): void {
    showStored(locale, calories);
    show({ isLoading: false, failed: true, usedUp: usedUpOn === allowanceDay() });
  }

  return {
    store,

    /** Call it whenever one of them has changed. */
    setInputs(next: EvaluationInputs): void {
      const last = inputs;
      inputs = next;
      const isTranslated = last !== null && last.locale !== next.locale;
      if (isTranslated) {
        cutOff();
        due = !showStored(next.locale);
      }
      if (next.row && (isTranslated || last?.row !== next.row)) {
        awaitsDay = false;
        const known = run ?? judged;
        // A day without food looks like the one before it.
        const isNewDay = last?.row && last.row.date !== next.row.date;
        // Home turns the day at midnight, before the server has the targets of the new one.
        const isRetargeted = last?.row && last.row.intake_calories_target !== next.row.intake_calories_target;
        if (isNewDay) show({ evaluatedAt: null });
        if (known && (isNewDay || isRetargeted || known.calories !== next.row.intake_calories_current))
          outdate();
      }
      if (due && !awaitsDay) void start(true);
    },

    /**
     * Call it without `force` whenever the screen has read the day: nothing is sent while the shown evaluation
     * still fits.
     */
    async fetchEvaluation(force = false): Promise<void> {
      awaitsDay = false;
      if (due || force || mustBeNew || !isFresh()) await start(due || force || mustBeNew);
    },

    /** Follows the day's events until the returned function is called. */
    listen: () =>
      onAppEvent(APP_EVENT_MEALS_CHANGED, () => {
        awaitsDay = true;
        outdate();
      }),
  };
}

/** On the phone for the next start, and hidden in the conversation, so that the AI remembers what it has said. */
function keep(userId: string, locale: AppLocale, evaluation: Evaluation): void {
  const { status, recommendation, evaluatedAt } = evaluation;
  // The server answers with its own copy for a while.
  if (loadEvaluation(userId, locale)?.evaluatedAt.getTime() === evaluatedAt.getTime()) return;
  storeEvaluation(userId, locale, evaluation);
  const chat = hiddenChat(userId);
  void chat.ask(locale === 'zh' ? '请评价今日饮食' : 'Evaluate my nutrition today');
  void chat.answer(`${status}\n\n${recommendation}`);
}
