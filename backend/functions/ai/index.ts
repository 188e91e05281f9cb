import type { Registry } from '../../contract';

export const aiFunctions: Registry = () => ({});
