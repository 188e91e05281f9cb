import { setTimeout as sleep } from 'node:timers/promises';
import type { Backend, Call, Layer } from '../contract';
import { converse } from '../functions/ai/conversation/conversation';
import { turnsOf } from '../functions/ai/conversation/turns';
import { localeOf } from '../functions/ai/locale';
import { nextAnswer, putBack } from '../functions/ai/requests/scripted-answers';
import { sendEvents, toEvents, type Event } from '../functions/ai/requests/stream';
import { sendJson } from '../http';
import { SAMPLE_RATE, wav } from './audio';
import { spokenSentences, synthesize } from './synthesis';

const LONGEST_TEXT = 5_000;
/** Half a second of sound, in bytes. The number must be even, since a sample has two bytes. */
const PIECE_BYTES = SAMPLE_RATE;

const soundOf = (pcm: Buffer): Event[] =>
  Array.from({ length: Math.ceil(pcm.length / PIECE_BYTES) }, (_, index) => ({
    pcm: pcm.subarray(index * PIECE_BYTES, (index + 1) * PIECE_BYTES).toString('base64'),
  }));

async function textIn(call: Call): Promise<string | null> {
  const { text } = await call.json();
  if (typeof text === 'string' && text.trim() && text.length <= LONGEST_TEXT) return text;
  sendJson(call.res, 400, { error: `"text" holds 1 to ${LONGEST_TEXT} characters` });
  return null;
}

async function speakFile(call: Call) {
  const text = await textIn(call);
  if (text === null) return;
  const file = wav(await synthesize(text));
  call.res.writeHead(200, {
    'Content-Type': 'audio/wav',
    'Content-Length': file.length,
    'Cache-Control': 'no-store',
  });
  call.res.end(file);
}

async function speakStream(call: Call) {
  const text = await textIn(call);
  if (text !== null) await sendEvents(call, soundOf(await synthesize(text)), { chunkMs: 0 });
}

/** A spoken reply: for each sentence the text up to its end, its sound and an end mark, and finally the whole reply. */
async function* spokenTurn(reply: string): AsyncGenerator<Event> {
  const block = reply.indexOf('\n\n```');
  const prose = block < 0 ? reply : reply.slice(0, block);
  let said = 0;
  for (const sentence of spokenSentences(prose)) {
    said = prose.indexOf(sentence, said) + sentence.length;
    yield { text: prose.slice(0, said) };
    yield* soundOf(await synthesize(sentence));
    yield { seos: true };
  }
  yield { final: reply };
}

async function talk(backend: Backend, call: Call) {
  const { userId } = call.caller;
  if (!userId) return sendEvents(call, [{ error: 'Please sign in first' }], {}, 401);
  const body = await call.json();
  const script = nextAnswer(backend, 'voice', userId);
  if (script.delayMs) await sleep(script.delayMs);
  // The app then asks the chat function, which gives the same refusal with its message.
  const refusal = script.busyMs !== undefined || script.quota || script.status;
  if (refusal) putBack(backend, { ...script, delayMs: 0 });
  if (refusal || script.fallback) {
    const reason = typeof script.fallback === 'string' ? script.fallback : 'unavailable';
    return sendEvents(call, [{ fallback: reason }]);
  }
  const context = String(body.systemSuffix ?? '');
  const reply =
    typeof script.reply === 'string'
      ? script.reply
      : converse(turnsOf(body.messages), context, localeOf(body.locale));
  const events = script.chunks ? toEvents(script.chunks, 'text') : spokenTurn(reply);
  await sendEvents(call, events, { chunkMs: 0, ...script });
}

/** The speech gateway: texts as whole sound files or as streams, and spoken replies of the AI. */
export const speech: Layer = (backend) => async (call) => {
  if (call.method === 'POST' && call.path === 'tts') return speakFile(call);
  if (call.method === 'POST' && call.path === 'tts/stream') return speakStream(call);
  if (call.method === 'POST' && call.path === 'ravo/voice') return talk(backend, call);
  sendJson(call.res, 404, { error: 'not found' });
};
