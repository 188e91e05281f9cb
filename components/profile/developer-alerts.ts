/*
 * Gathers developer information and shows it in alerts: the switch for the developer options, the
 * state of two speech engines, and a comparison of local and server versions. Each exported
 * function reads the state at the moment of the call, builds plain text from it and opens the
 * alert without waiting for it to be closed.
 */
import { texts } from '@/components/profile/developer-texts';
import { type AppLocale, fmt } from '@/constants/i18n';
import { textsIn, type Texts } from '@/hooks/useTexts';
import { kv } from '@/lib/kv';
import { alert } from '@/lib/platform/dialog';
import { setDeveloperUnlocked } from '@/lib/profile/developer';
import { getSherpaStatus } from '@/lib/sherpa-service';
import { getWhisperStatus } from '@/lib/whisper-service';

type DeveloperTexts = Texts<typeof texts>;

/**
 * The fields that both engine statuses share. Typing is structural, so either status object can be
 * passed as it is.
 */
interface Engine {
  initStarted: boolean;
  initDone: boolean;
  initOk: boolean;
  initError: string | null;
  everInitOk: boolean;
  loadedModelKey: string | null;
  lastResult: string | null;
}

/**
 * The order of the tests matters. Success wins over all else, and `initDone` without `initOk`
 * means failure, with '?' if no error was kept. Only an engine with no attempt under way or
 * finished reaches the last line, where `everInitOk` separates "unloaded" from "not loaded".
 */
function stateOf(engine: Engine, t: DeveloperTexts): string {
  if (engine.initOk) return t.loaded;
  if (engine.initStarted && !engine.initDone) return t.loadingEngine;
  if (engine.initDone) return fmt(t.failed, { error: engine.initError ?? '?' });
  return engine.everInitOk ? t.unloaded : t.notLoaded;
}

/**
 * Evens out the different field names of the two engines, such as `recognizeCount` and
 * `transcribeCount`.
 */
interface Use {
  count: number;
  ms: number | null;
  result: string;
}

function describe(title: string, engine: Engine, { count, ms, result }: Use, t: DeveloperTexts): string {
  const model = engine.loadedModelKey ? ` · ${engine.loadedModelKey}` : '';
  // With a count of 0 the time and the result are ignored. A missing time shows as a dash.
  const use = count > 0 ? `${fmt(t.total, { count, ms: ms ?? '—' })}\n${result}` : t.neverUsed;
  return `${title}\n${stateOf(engine, t)}${model}\n${use}`;
}

/** Shows the developer options, or hides them again. */
export function toggleDeveloper(locale: AppLocale): void {
  const t = textsIn(locale, texts);
  // An unset flag counts as locked. It is read before it is changed, so `unlock` is the new state
  // and also picks the matching alert.
  const unlock = kv.get('dev_unlocked') !== 'true';
  setDeveloperUnlocked(unlock);
  void (unlock ? alert(t.unlocked, t.whereToFind) : alert(t.locked, t.exited));
}

/** Shows the state of the speech recognisers on this phone. */
export function showSttDiagnostics(t: DeveloperTexts): void {
  const sherpa = getSherpaStatus();
  const whisper = getWhisperStatus();
  const chinese = describe(
    t.chineseEngine,
    sherpa,
    {
      count: sherpa.recognizeCount,
      ms: sherpa.lastMs,
      result: fmt(t.result, { text: sherpa.lastResult || t.empty }),
    },
    t,
  );
  const english = describe(
    t.englishEngine,
    whisper,
    {
      count: whisper.transcribeCount,
      ms: whisper.lastTranscribeMs,
      result: fmt(t.whisperResult, { text: whisper.lastResult || t.empty }),
    },
    t,
  );
  void alert(t.stt, `${chinese}\n\n${english}`);
}

export interface Versions {
  title: string;
  unit: string;
  /** Text for the case that the server has another version. */
  update: string;
  local: { version: number | null; count: number };
  /**
   * Null means that the version could not be fetched.
   */
  fetchServer: () => Promise<number | null>;
}

/** Shows the versions on this phone and on the server. Resolves to whether they differ. */
export async function showVersions(versions: Versions, t: DeveloperTexts): Promise<boolean> {
  const { title, unit, update, local } = versions;
  const server = await versions.fetchServer();
  const here = `${t.here}: v${local.version ?? '—'} · ${local.count} ${unit}`;
  const there = `${t.server}: ${server === null ? t.fetchFailed : `v${server}`}`;
  // A failed fetch never counts as a difference. Otherwise any inequality does: local null against
  // 3 gives true, and so does local 5 against 4.
  const differ = server !== null && server !== local.version;
  const tail = server === null ? '' : `\n\n${differ ? update : t.upToDate}`;
  void alert(title, `${here}\n${there}${tail}`);
  return differ;
}
