import type { Registry } from '../contract';
import { sendJson } from '../http';
import { clearAnswers, scriptAnswer } from '../functions/ai/requests/scripted-answers';

/** Sets the AI's next answers: busy, over quota, broken off, or with a given text. */
export const aiCommands: Registry = (backend) => ({
  'POST ai': async (call) => {
    const wrong = scriptAnswer(backend, await call.json());
    sendJson(call.res, wrong ? 400 : 200, wrong ? { message: wrong } : { ok: true });
  },
  'DELETE ai': async (call) => {
    clearAnswers(backend);
    sendJson(call.res, 200, { ok: true });
  },
});
