/**
 * The nutrient views in one file. Screens that load them later call `import()` on this file: a module that two lazy
 * imports share would otherwise be loaded at each start of the app.
 */
export { FocusRing } from '@/components/nutrients/FocusRing';
export { KeyTargets } from '@/components/nutrients/KeyTargets';
export { NutrientBarRow } from '@/components/nutrients/NutrientBarRow';
export { NutrientDetailModal } from '@/components/nutrients/NutrientDetailModal';
export { IntakeDetailsCard } from '@/components/track/IntakeDetailsCard';
