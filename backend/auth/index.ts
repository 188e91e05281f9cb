import type { Layer } from '../contract';
import { HttpError } from '../http';

/** Calls that come from a link in a mail and carry no key. */
export const isMailLink = (method: string, path: string) => method === 'GET' && path === 'verify';

export const auth: Layer = () => async () => {
  throw new HttpError(501, { message: 'accounts are not built yet' });
};
