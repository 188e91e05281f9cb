import type { AppLocale } from '@/constants/i18n/locale';
import type { ChatMessage } from '@/lib/ai-service/chat';
import { sendChatMessageStream } from '@/lib/ai-service/stream';
import { readableReply, readableSoFar } from '@/lib/nutrition-parser';
import { ANSWER_FAILED } from '@/lib/ravo/turn-texts';
import { startRavoVoice } from '@/lib/ravo/voice-gateway';
import { isGatewayConfigured } from '@/lib/speech/gateway';
import { getOnlineVoiceId, isStreamVoice } from '@/lib/speech/online-voices';
import { stop } from '@/lib/speech/speaker';
import { getTtsProvider } from '@/lib/speech/speech';
import { StreamingEdgeTTS } from '@/lib/speech/streaming-reader';
import type { Result } from '@/lib/utils/result';

export interface Question {
  /** The last message holds the user's words. */
  messages: ChatMessage[];
  /** The text of the system prompt. Without it, the server takes the prompt named by `promptKey`. */
  system?: string;
  promptKey?: string;
  systemSuffix: string;
  userId: string;
  userName?: string;
  locale: AppLocale;
}

export interface Reply {
  /** The whole reply, including its JSON data */
  full: string;
  /** The part that is shown and read aloud */
  text: string;
  /** Resolves when the reply was read aloud or silenced. Null when nothing reads it yet, so the caller has to. */
  heard: Promise<void> | null;
}

interface Call {
  question: Question;
  /** Called with the text so far. */
  onText: (text: string) => void;
  isMuted: () => boolean;
  signal: AbortSignal;
}

const CAMERA = /\s*\[CAMERA\]\s*/gi;
/** The part of a reply that is shown and read aloud, even if the reply was cut off. */
export const cleanForDisplay = (text: string): string => readableReply(text.replace(CAMERA, ' '));
const cleanSoFar = (text: string): string => readableSoFar(text.replace(CAMERA, ' '));

const replyOf = (full: string, heard: Promise<void> | null): Result<Reply> => ({
  success: true,
  data: { full, text: cleanForDisplay(full), heard },
});

const FALLBACK_VOICE: Record<AppLocale, string> = { zh: 'v_edge_xx', en: 'v_edge_en_f' };

/** Reads a reply aloud, sentence by sentence, while it arrives. */
function startReader(locale: AppLocale, voice: string | undefined) {
  let reader: StreamingEdgeTTS | undefined;
  const heard = new Promise<void>((done) => {
    const language = locale === 'en' ? 'en-US' : 'zh-CN';
    reader = new StreamingEdgeTTS({ language, voice, onDone: done, onStopped: done, onError: done });
  });
  return { reader, heard };
}

/** Requests the reply as text, which the app reads aloud. */
async function askInWriting(
  { question, onText, isMuted, signal }: Call,
  voice?: string,
): Promise<Result<Reply>> {
  const { messages, system, userId, userName, locale, promptKey, systemSuffix } = question;
  let reading: ReturnType<typeof startReader> | null | undefined;
  signal.addEventListener('abort', () => reading?.reader?.stop());

  const onDelta = (text: string) => {
    if (signal.aborted) return;
    const clean = cleanSoFar(text);
    onText(clean);
    // The reader starts with the first text and not earlier, since starting it silences all other speech.
    if (reading === undefined) {
      reading = getTtsProvider() === 'edge' && !isMuted() ? startReader(locale, voice) : null;
    }
    reading?.reader?.feed(clean);
  };
  const answer = await sendChatMessageStream(
    messages,
    system,
    userId,
    userName,
    onDelta,
    locale,
    promptKey,
    systemSuffix,
    true,
  );
  if (!answer.success || !answer.message) {
    reading?.reader?.stop();
    return { success: false, error: answer.error || ANSWER_FAILED };
  }
  const reply = replyOf(answer.message, reading?.heard ?? null);
  if (reply.success) reading?.reader?.finish(reply.data.text);
  return reply;
}

/** Requests the reply as text and sound together. Null when the gateway declines. */
function askAloud({ question, onText, isMuted, signal }: Call, voice: string): Promise<Result<Reply> | null> {
  const { userId: _userId, ...request } = question;
  return new Promise((resolve) => {
    let finish = () => {};
    const heard = new Promise<void>((done) => (finish = done));
    const fail = () => resolve({ success: false, error: ANSWER_FAILED });
    const turn = startRavoVoice(
      { ...request, voice },
      {
        onText: (text) => onText(cleanSoFar(text)),
        // The user may have muted Ravo since the question. The text still arrives.
        onAudioStart: () => isMuted() && stop(),
        onFinal: (full) => resolve(replyOf(full, heard)),
        onDone() {
          finish();
          // This has no effect after `onFinal`. If no final text came, the reply broke off.
          fail();
        },
        onError: fail,
        onFallback: () => resolve(null),
      },
    );
    signal.addEventListener('abort', turn.stop);
  });
}

/**
 * Asks the AI nutritionist. Text and sound are requested together where possible, since the user then hears the first
 * words sooner.
 */
export async function askNutritionist(call: Call): Promise<Result<Reply>> {
  const { locale } = call.question;
  const voice = getOnlineVoiceId(locale);
  const aloud =
    !call.isMuted() && getTtsProvider() === 'edge' && isGatewayConfigured() && isStreamVoice(voice);
  if (!aloud) return askInWriting(call);
  return (await askAloud(call, voice)) ?? askInWriting(call, FALLBACK_VOICE[locale]);
}
