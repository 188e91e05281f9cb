import {
  type EvaluationHandlers,
  type EvaluationMeta,
  parseEvaluationText,
  RECOMMENDATION_FIELDS,
  STATUS_LENGTH,
} from '@/lib/ai-service/evaluation';
import { validateSessionOrSignOut } from '@/lib/auth/profile-load';
import { readableReply, readableSoFar } from '@/lib/nutrition-parser';
import { pickField } from '@/lib/utils/json-finder';
import { findLooseObject } from '@/lib/utils/loose-json';
import { withoutThoughts } from '@/lib/utils/thoughts';

/** Shortest time between two updates of the recommendation while it streams in. */
const DRAW_MS = 150;

export interface EvaluationTexts {
  status: string;
  recommendation: string;
}

/** The result of an evaluation. A text that did not arrive is empty. */
export interface Reading extends EvaluationTexts {
  /** Null if the answer broke off */
  evaluatedAt: Date | null;
  /** Whether the user gets no other evaluation before midnight, UTC */
  usedUp?: boolean;
}

/** The advice in a text: now and then the AI answers with JSON instead of plain words. */
const adviceIn = (text: string) => pickField(findLooseObject(text), RECOMMENDATION_FIELDS) || text;

/**
 * Reads a streamed evaluation. Its first paragraph is the status, shown as soon as it is complete; what follows
 * is the recommendation, shown as it grows.
 */
export function readEvaluation(show: (texts: Partial<EvaluationTexts>) => void) {
  let whole = '';
  let hasStatus = false;
  let meta: EvaluationMeta = {};
  let failed = false;
  let usedUp: boolean | undefined;
  let waiting = '';
  let timer: ReturnType<typeof setTimeout> | undefined;

  const showSoon = (recommendation: string) => {
    waiting = recommendation;
    timer ??= setTimeout(() => {
      timer = undefined;
      show({ recommendation: readableSoFar(waiting) });
      waiting = '';
    }, DRAW_MS);
  };
  const stopWaiting = () => {
    clearTimeout(timer);
    timer = undefined;
    const text = waiting;
    waiting = '';
    return readableReply(text);
  };

  const handlers: EvaluationHandlers = {
    onChunk(text) {
      whole += text;
      const said = withoutThoughts(whole);
      const end = said.indexOf('\n\n');
      // A text that begins with a blank line is split at the end, when it is complete.
      if (end <= 0) return;
      if (!hasStatus) show({ status: readableReply(said.slice(0, end)).slice(0, STATUS_LENGTH) });
      hasStatus = true;
      const advice = said.slice(end).trimStart();
      if (advice) showSoon(advice);
    },
    onMeta({ status, recommendation, evaluatedAt }) {
      meta = {
        status: readableReply(status ?? '') || meta.status,
        recommendation: readableReply(adviceIn(recommendation ?? '')) || meta.recommendation,
        evaluatedAt: evaluatedAt ?? meta.evaluatedAt,
      };
      hasStatus ||= Boolean(meta.status);
      if (meta.recommendation) stopWaiting();
      show({
        ...(meta.status && { status: meta.status }),
        ...(meta.recommendation && { recommendation: meta.recommendation }),
      });
    },
    onError(error) {
      failed = true;
      console.warn('[evaluation stream] error:', error);
      if (error.startsWith('auth:')) void validateSessionOrSignOut();
    },
    onUsedUp: () => void (usedUp = true),
  };

  return {
    handlers,
    /** Returns the result. Called after the end of the stream, or to give it up. */
    end(): Reading {
      const unshown = stopWaiting();
      if (failed) return { status: '', recommendation: unshown, evaluatedAt: null, usedUp };
      const parsed = parseEvaluationText(whole);
      const at = new Date(meta.evaluatedAt ?? Date.now());
      return {
        status: meta.status || readableReply(parsed.status),
        recommendation: meta.recommendation || readableReply(parsed.recommendation),
        evaluatedAt: Number.isNaN(at.getTime()) ? new Date() : at,
        usedUp,
      };
    },
  };
}
