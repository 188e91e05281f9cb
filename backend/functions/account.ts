import type { Registry } from '../contract';

export const accountFunctions: Registry = () => ({});
