import type { Layer } from '../contract';
import { HttpError } from '../http';

export const rest: Layer = () => async () => {
  throw new HttpError(501, { message: 'tables are not built yet' });
};
