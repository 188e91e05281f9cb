import type { WaterSlotProgress } from '@/lib/reminders/water-slots';
import type { WaterUnit } from '@/lib/settings/units';

/** What a lock screen that can show running activities would show of the day's water. */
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

/** Android has no such activities: these calls keep the places where one would be told. */
export const isWaterActivitySupported = (): boolean => false;
export const isWaterActivityModuleLoaded = (): boolean => false;
export const startWaterActivity = (_state: WaterActivityState): boolean => false;
export function startOrUpdateWaterActivity(_state: WaterActivityState): void {}
export function updateWaterActivity(_state: WaterActivityState): void {}
export function endWaterActivity(): void {}
export function endAllWaterActivities(): void {}
