/*
 * Answers a request for a supplement review with one JSON message. The sign-in check and a test's
 * script come first; otherwise `reviewSupplements` writes the message from the list and the health
 * texts in the body.
 */
import type { Layer } from '@/backend/contract';
import { sendJson } from '@/backend/http';
import { localeOf } from '../locale';
import { reviewSupplements } from '../reviews/supplement-review';
import { answeredByScript, scriptFor } from './scripted-answers';

export const supplementRecommendation: Layer = (backend) => async (call) => {
  const body = await call.json();
  const script = scriptFor(backend, call, 'supplement_review');
  if (!script || (await answeredByScript(call, script, 'supplement_rec'))) return;
  const health = [body.profileCtx, body.healthCtx, body.memoryCtx].filter(Boolean).join('\n');
  // Only a text can be left here, since `answeredByScript` has already sent a reply that is an
  // object.
  const message =
    typeof script.reply === 'string'
      ? script.reply
      : reviewSupplements(String(body.suppList ?? ''), health, localeOf(body.locale));
  sendJson(call.res, 200, { success: true, message });
};
