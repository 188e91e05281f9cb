import type { Layer } from './contract';
import { HttpError } from './http';

export const storage: Layer = () => async () => {
  throw new HttpError(501, { message: 'storage is not built yet' });
};
