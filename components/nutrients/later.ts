/**
 * The nutrient views in one file of their own. Screens that are loaded later take them from here by `import()`:
 * what two of them import by themselves would come with each start of the app.
 */
export { FocusRing } from '@/components/nutrients/FocusRing';
export { KeyTargets } from '@/components/nutrients/KeyTargets';
export { NutrientBarRow } from '@/components/nutrients/NutrientBarRow';
export { NutrientDetailModal } from '@/components/nutrients/NutrientDetailModal';
export { IntakeDetailsCard } from '@/components/track/IntakeDetailsCard';
