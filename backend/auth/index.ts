/*
 * Dispatches calls by method and path, joined with a space as in "POST token". Mail-link pages are
 * looked up first and answered as HTML; other names go to the JSON handlers, and a name in neither
 * table throws a 404. Handlers write nothing to the response themselves: what they return becomes
 * the answer.
 */
import type { Layer } from '../contract';
import { deletionPage } from '../functions/deletion';
import { sendJson } from '../http';
import { changePage } from './change-page';
import { refuse } from './errors';
import { change, signOut, whoAmI } from './own-account';
import { sendPage, type PageRoute } from './page';
import type { Route } from './route';
import { recover, resend, smsCode } from './send-code';
import { signIn } from './sign-in';
import { signUp } from './sign-up';
import { verify } from './verify';

const routes: Record<string, Route> = {
  'POST signup': signUp,
  'POST resend': resend,
  'POST recover': recover,
  'POST otp': smsCode,
  'POST verify': verify,
  'POST token': signIn,
  'GET user': whoAmI,
  'PUT user': change,
  'POST logout': signOut,
};

const pages: Record<string, PageRoute> = {
  'GET email-change': changePage,
  'POST email-change': changePage,
  'GET deletion': deletionPage,
  'POST deletion': deletionPage,
};

/** Whether the call comes from a link in a mail. Such calls have no API key. */
export const isMailLink = (method: string, path: string) => Object.hasOwn(pages, `${method} ${path}`);

/** The auth service: accounts, codes and sessions. */
export const auth: Layer = (backend) => async (call) => {
  const name = `${call.method} ${call.path}`;
  if (Object.hasOwn(pages, name)) return sendPage(call.res, await pages[name](backend, call));
  if (!Object.hasOwn(routes, name)) throw refuse(404, 'not_found', 'Unknown address of the auth service');
  const reply = await routes[name](backend, call);
  // Only undefined means "no content", as from signOut. A handler that returns an empty object,
  // such as recover, still gets a 200 with a JSON body.
  if (reply === undefined) call.res.writeHead(204).end();
  else sendJson(call.res, 200, reply);
};
