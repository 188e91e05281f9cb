/** The parts that the card does not need for its first rendering: animations and panels. They are loaded together. */
export { Chevrons, Pulse } from '@/components/home/deficit/moving';
export { DayPanels } from '@/components/home/deficit/DayPanels';
export { GoalGap } from '@/components/home/deficit/GoalGap';
export { HistoryPanel } from '@/components/home/deficit/HistoryPanel';
export { LivingFigure } from '@/components/home/deficit/LivingFigure';
export { Insights, ProjectedLabel } from '@/components/home/deficit/turning-texts';
