import { round } from '@/lib/utils/round';

/** 12,345 */
export const groupedNumber = (value: number): string => String(round(value)).replace(/\B(?=(\d{3})+$)/g, ',');
