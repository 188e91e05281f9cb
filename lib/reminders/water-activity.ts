import type { WaterSlotProgress } from '@/lib/reminders/water-slots';
import type { WaterUnit } from '@/lib/settings/units';

/** The day's water, for lock screens that can show running activities. */
export interface WaterActivityState extends WaterSlotProgress {
  currentMl: number;
  targetMl: number;
  /** HH:MM, as are the other times; empty when there is none */
  nextReminder: string;
  unit: WaterUnit;
  upcomingReminders: string[];
  lastDrinkTime: string;
  hideDynamic: boolean;
}

/** Android has no such activities. These functions mark the places where one would be updated. */
export const isWaterActivitySupported = (): boolean => false;
export const isWaterActivityModuleLoaded = (): boolean => false;
export const startWaterActivity = (_state: WaterActivityState): boolean => false;
export function startOrUpdateWaterActivity(_state: WaterActivityState): void {}
export function updateWaterActivity(_state: WaterActivityState): void {}
export function endWaterActivity(): void {}
export function endAllWaterActivities(): void {}
