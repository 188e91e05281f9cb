/** What the card's first picture does without: whatever moves, and the panels. One file brings it all. */
export { Chevrons, Pulse } from '@/components/home/deficit/moving';
export { DayPanels } from '@/components/home/deficit/DayPanels';
export { GoalGap } from '@/components/home/deficit/GoalGap';
export { HistoryPanel } from '@/components/home/deficit/HistoryPanel';
export { LivingFigure } from '@/components/home/deficit/LivingFigure';
export { Insights, ProjectedLabel } from '@/components/home/deficit/turning-texts';
