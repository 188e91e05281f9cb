import type { Layer } from '../contract';
import { HttpError } from '../http';

export const speech: Layer = () => async () => {
  throw new HttpError(501, { message: 'speech is not built yet' });
};
