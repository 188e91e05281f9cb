/*
 * Shares one evaluation and its loading flag through a React context. A writer calls `_setLoading`
 * while a request runs and `_update` with the result, and readers get both through
 * `useEvaluationContext`.
 */
import { createContext, type ReactNode, useContext, useState } from 'react';

interface LatestEvaluation {
  status: string | null;
  recommendation: string | null;
  evaluatedAt: Date | null;
  isLoading: boolean;
}

interface EvaluationContextValue extends LatestEvaluation {
  /** Stores a finished evaluation. */
  _update: (status: string, recommendation: string, evaluatedAt: Date) => void;
  _setLoading: (isLoading: boolean) => void;
}

const NONE: LatestEvaluation = { status: null, recommendation: null, evaluatedAt: null, isLoading: false };

/**
 * Without a provider, readers get the empty evaluation and writes do nothing.
 */
const EvaluationContext = createContext<EvaluationContextValue>({
  ...NONE,
  _update: () => {},
  _setLoading: () => {},
});

/** Provides the day's latest evaluation to all tabs. The home screen updates it. */
export function EvaluationProvider({ children }: { children: ReactNode }) {
  const [latest, setLatest] = useState(NONE);
  // Created once, so both functions keep their identity and effects that depend on them do not run
  // again after each write.
  const [write] = useState(() => ({
    _update: (status: string, recommendation: string, evaluatedAt: Date) =>
      setLatest({ status, recommendation, evaluatedAt, isLoading: false }),
    // Returning the held object for an unchanged flag spares the readers a render.
    _setLoading: (isLoading: boolean) =>
      setLatest((held) => (held.isLoading === isLoading ? held : { ...held, isLoading })),
  }));
  return <EvaluationContext.Provider value={{ ...latest, ...write }}>{children}</EvaluationContext.Provider>;
}

export const useEvaluationContext = (): EvaluationContextValue => useContext(EvaluationContext);
