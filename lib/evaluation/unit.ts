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
  /** Whether the last request brought no evaluation */
  failed: boolean;
  /** Whether today's allowance is used up, so that another request would be refused */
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

/** The current date in UTC. Allowances begin anew at midnight, UTC. */
const allowanceDay = () => new Date().toISOString().slice(0, 10);

interface Run {
  calories: number | null;
  cutOff: AbortController;
  /** Whether the day has changed since the request, so that its answer must not be shown */
  outdated: boolean;
  /** The value of `givenUpAt` when the request began */
  givenUpAt: number | null;
}

/**
 * The AI's evaluation of a user's day. One request runs at a time. All changes during a request are covered by a single
 * further one.
 */
export function createEvaluation(userId: string | null | undefined, firstLocale: AppLocale) {
  const store = createStore(NOTHING);
  const show = (part: Partial<EvaluationState>) => store.set((state) => ({ ...state, ...part }));

  let inputs: EvaluationInputs | null = null;
  let run: Run | null = null;
  /** What the shown evaluation is based on. Null if a new one is needed when the day is next loaded */
  let judged: { calories: number | null; at: Date } | null = null;
  /** Whether the shown evaluation no longer fits the day */
  let due = false;
  /** Whether a new evaluation has to wait until the screen has loaded the changed day */
  let awaitsDay = false;
  /** Whether the next request must not be answered with the server's copy, which may be from before a change */
  let mustBeNew = Boolean(userId && givenUpAt(userId));
  let usedUpOn: string | null = null;

  /**
   * Shows today's evaluation as stored on the phone. With `eaten` it is shown only if it is based on just that many
   * kcal.
   */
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
    // Without the day's row nothing can be requested. The user may try again.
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
    // The targets are being changed. Once they are stored, the day is loaded again.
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

  /** Shows the last evaluation again if it still fits what was eaten, as it does after a glass of water. */
  function fail(locale: AppLocale, calories: number | null): void {
    showStored(locale, calories);
    show({ isLoading: false, failed: true, usedUp: usedUpOn === allowanceDay() });
  }

  return {
    store,

    /** Called whenever one of the inputs has changed. */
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
        // Two days without food differ in their date only.
        const isNewDay = last?.row && last.row.date !== next.row.date;
        // The home screen turns to the new day at midnight, before the server has its targets.
        const isRetargeted = last?.row && last.row.intake_calories_target !== next.row.intake_calories_target;
        if (isNewDay) show({ evaluatedAt: null });
        if (known && (isNewDay || isRetargeted || known.calories !== next.row.intake_calories_current))
          outdate();
      }
      if (due && !awaitsDay) void start(true);
    },

    /**
     * Called without `force` whenever the screen has loaded the day. Nothing is sent while the shown evaluation still
     * fits.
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

/**
 * Stores the evaluation on the phone for the next start. It is also added to the chat as hidden messages, so that the
 * AI remembers what it has said.
 */
function keep(userId: string, locale: AppLocale, evaluation: Evaluation): void {
  const { status, recommendation, evaluatedAt } = evaluation;
  // For a while the server answers with its copy of an evaluation that is stored already.
  if (loadEvaluation(userId, locale)?.evaluatedAt.getTime() === evaluatedAt.getTime()) return;
  storeEvaluation(userId, locale, evaluation);
  const chat = hiddenChat(userId);
  void chat.ask(locale === 'zh' ? '请评价今日饮食' : 'Evaluate my nutrition today');
  void chat.answer(`${status}\n\n${recommendation}`);
}
