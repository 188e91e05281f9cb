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
  /** The user's words are the last. */
  messages: ChatMessage[];
  /** The prompt's text, or else its key for the server */
  system?: string;
  promptKey?: string;
  systemSuffix: string;
  userId: string;
  userName?: string;
  locale: AppLocale;
}

export interface Reply {
  /** With its data */
  full: string;
  /** For the eye and the ear */
  text: string;
  /** Resolves when the reply was read aloud, or silenced. Null when it is not being read. */
  heard: Promise<void> | null;
}

interface Call {
  question: Question;
  /** Gets the text so far. */
  onText: (text: string) => void;
  isMuted: () => boolean;
  signal: AbortSignal;
}

const CAMERA = /\s*\[CAMERA\]\s*/gi;
/** What people see and hear of a reply, also when it was cut off. */
export const cleanForDisplay = (text: string): string => readableReply(text.replace(CAMERA, ' '));
const cleanSoFar = (text: string): string => readableSoFar(text.replace(CAMERA, ' '));

const replyOf = (full: string, heard: Promise<void> | null): Result<Reply> => ({
  success: true,
  data: { full, text: cleanForDisplay(full), heard },
});

const FALLBACK_VOICE: Record<AppLocale, string> = { zh: 'v_edge_xx', en: 'v_edge_en_f' };

/** Reads the reply sentence by sentence while it arrives. */
function startReader(locale: AppLocale, voice: string | undefined) {
  let reader: StreamingEdgeTTS | undefined;
  const heard = new Promise<void>((done) => {
    const language = locale === 'en' ? 'en-US' : 'zh-CN';
    reader = new StreamingEdgeTTS({ language, voice, onDone: done, onStopped: done, onError: done });
  });
  return { reader, heard };
}

/** The reply comes as text, and the app reads it. */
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
    // Only now, since whoever is asked to speak silences all others.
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

/** The reply comes as text and sound together. Null when the gateway declines. */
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
        // Muted since the question: the text still arrives.
        onAudioStart: () => isMuted() && stop(),
        onFinal: (full) => resolve(replyOf(full, heard)),
        onDone() {
          finish();
          // Without a final text the reply broke off.
          fail();
        },
        onError: fail,
        onFallback: () => resolve(null),
      },
    );
    signal.addEventListener('abort', turn.stop);
  });
}

/** Asks the AI nutritionist, on the road by which its first words are heard soonest. */
export async function askNutritionist(call: Call): Promise<Result<Reply>> {
  const { locale } = call.question;
  const voice = getOnlineVoiceId(locale);
  const aloud =
    !call.isMuted() && getTtsProvider() === 'edge' && isGatewayConfigured() && isStreamVoice(voice);
  if (!aloud) return askInWriting(call);
  return (await askAloud(call, voice)) ?? askInWriting(call, FALLBACK_VOICE[locale]);
}
