/*
 * Sends chats, photos and meal reviews to the `chat` function and passes the reply on while it
 * grows. The senders build the request body, `streamChat` sees to the access token, and
 * `streamSSE` reads the events, removes the model's thoughts and reports the remaining text
 * through `onDelta`. When the stream is over, its outcome is returned as one `ChatReply`,
 * including time limits and network errors.
 */
import type { ChatMessage, ChatReply } from '@/lib/ai-service/chat';
import { ensureAccessToken } from '@/lib/ai-service/session';
import { aiHeaders, errorText, functionUrl, getModelBusyMessage } from '@/lib/ai-service/transport';
import { createEventReader, postStream, type EventFraming } from '@/lib/http/event-stream';
import { triggerToast } from '@/lib/http/fetch-json';
import { failed } from '@/lib/http/table';
import { notifyIfQuotaExceeded } from '@/lib/net-toast';
import { getQuickLocale } from '@/lib/settings/locale';
import { isRecord, parseJson } from '@/lib/utils/json';
import { pickField } from '@/lib/utils/json-finder';
import { withoutThoughts } from '@/lib/utils/thoughts';

const STREAM_MS = 90_000;

const PREFIX = 'data: ';
/**
 * The blank after the colon is part of the prefix, so `data:{"t":"A"}` is skipped here, although
 * the daily evaluation accepts it.
 */
const CHAT_EVENTS: EventFraming = {
  end: '\n',
  // Trimming removes the `\r` of a CRLF line end. Blank lines and notes such as `: note` give
  // null.
  dataOf(line) {
    const event = line.trim();
    return event.startsWith(PREFIX) ? event.slice(PREFIX.length) : null;
  },
};

/** Called with the whole reply so far, not with the new piece. */
export type OnDelta = (text: string) => void;

/** Reads an answer that has no events: a used-up allowance, a busy AI, an error, or nothing useful. */
function readPlainAnswer(answer: string): ChatReply {
  const text = answer.trim();
  // Anything that does not begin with `{`, such as an HTML error page, is not parsed and ends as
  // an empty answer.
  const reply = text.startsWith('{') ? parseJson(text) : undefined;
  if (isRecord(reply)) {
    if (reply.quota_exceeded) {
      notifyIfQuotaExceeded(reply);
      // The user's language comes first, then Chinese, then English, then the bare code.
      const error =
        pickField(reply, [`message_${getQuickLocale()}`, 'message_zh', 'message_en']) || 'quota_exceeded';
      // The server's fields are spread last, so the caller also gets `limit` and the like, and an
      // `error` among them would replace the text chosen above.
      return { success: false, error, ...reply };
    }
    if (reply.model_busy) return { success: false, error: getModelBusyMessage(), model_busy: true };
    if (typeof reply.error === 'string') return { success: false, error: reply.error };
  }
  console.log('[streamSSE] empty response, first 200 chars:', text.slice(0, 200));
  return failed({ zh: '流式响应为空', en: 'The answer was empty' });
}

/** Calls a streaming AI function. Always resolves, either to the whole reply or to the reason why there is none. */
export async function streamSSE(url: string, body: object, onDelta: OnDelta): Promise<ChatReply> {
  // The raw pieces are kept because an answer without events can be told apart only at the end,
  // and `readPlainAnswer` needs its full text.
  const received: string[] = [];
  let written = '';
  let message = '';
  let failure: ChatReply | null = null;

  const events = createEventReader(CHAT_EVENTS, (data) => {
    // After an error event the rest of the stream is ignored. For the events A, error, B, the
    // caller hears only A.
    const event = failure ? null : parseJson(data);
    if (!isRecord(event)) return;
    if (event.error) {
      failure = { success: false, error: errorText(event.error) };
    } else if (typeof event.t === 'string' && event.t) {
      written += event.t;
      // Thoughts are removed from the whole text each time, because a tag may be split, as in
      // `<th` and `ink>`. While nothing visible is left, `onDelta` is not called.
      message = withoutThoughts(written);
      if (message) onDelta(message);
    }
  });

  const { reason, status } = await postStream({
    url,
    headers: aiHeaders(),
    body,
    timeoutMs: STREAM_MS,
    onText(piece) {
      received.push(piece);
      events.push(piece);
    },
  });

  // The result holds no partial text. What has arrived was already given to `onDelta`.
  if (reason === 'timeout') {
    console.log(`[streamSSE] ontimeout after ${STREAM_MS}ms`);
    triggerToast('timeout');
    return failed({ zh: '请求超时，请稍后重试', en: 'Request timed out, please try again later' });
  }
  if (reason !== 'complete') {
    console.log(`[streamSSE] onerror: status=${status}`);
    triggerToast('network');
    // The empty text makes `failed` use its general network message.
    return failed('');
  }
  const answer = received.join('');
  console.log(
    `[streamSSE] onload: status=${status}, responseLen=${answer.length}, progressCount=${received.length}, fullTextLen=${message.length}`,
  );
  // The HTTP status does not decide here: a 429 that arrives completely is judged by its body. An
  // error event outranks text that came before it, and a reply made up of thoughts alone is read
  // as a plain answer.
  return failure ?? (message ? { success: true, message } : readPlainAnswer(answer));
}

/**
 * The token is renewed before `streamSSE` builds the headers, so the request carries the new one.
 * The empty default lets `streamSSE` call `onDelta` without a check.
 */
async function streamChat(body: object, onDelta: OnDelta = () => {}): Promise<ChatReply> {
  await ensureAccessToken();
  return streamSSE(functionUrl('chat'), body, onDelta);
}

/**
 * Sends a conversation and streams the AI's reply. Without `system` the server uses its own prompt, named by
 * `promptKey`.
 */
export const sendChatMessageStream = (
  messages: ChatMessage[],
  system: string | undefined,
  userId: string,
  userName: string | undefined,
  onDelta?: OnDelta,
  locale?: string,
  promptKey?: string,
  systemSuffix?: string,
  isRavo?: boolean,
): Promise<ChatReply> =>
  streamChat(
    {
      messages,
      system,
      userId,
      userName,
      stream: true,
      locale,
      promptKey,
      systemSuffix,
      ravo: isRavo ? true : undefined,
    },
    onDelta,
  );

/**
 * The photo travels inside the JSON body as base64 under `image`, with `mediaType` telling its
 * format. Optional values left undefined do not appear in the JSON.
 */
export const sendChatWithImageStream = (
  messages: ChatMessage[],
  imageBase64: string,
  mediaType = 'image/jpeg',
  userId?: string,
  userName?: string,
  system?: string,
  recognitionData?: string,
  lookupSummary?: string,
  modelNutritionSummary?: string,
  onDelta?: OnDelta,
  locale?: string,
): Promise<ChatReply> =>
  streamChat(
    {
      messages,
      image: imageBase64,
      mediaType,
      system,
      userId,
      userName,
      recognitionData,
      lookupSummary,
      modelNutritionSummary,
      stream: true,
      locale,
    },
    onDelta,
  );

/** Requests a short review of a meal. `mealFood` is the food as JSON text, `mealContext` describes the user's day. */
export const sendMealReviewStream = (
  mealFood: string,
  mealContext: string,
  locale: string,
  userId: string,
  onDelta?: OnDelta,
): Promise<ChatReply> =>
  streamChat({ meal_review: true, stream: true, mealFood, mealContext, locale, userId }, onDelta);
