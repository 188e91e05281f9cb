import type { Registry } from '../contract';

export const authControl: Registry = () => ({});
