/*
 * Picks the page of follow-up questions that fits the chosen goal and hands it the remaining
 * props.
 */
import { FastingPlan, type FastingProps } from '@/components/onboarding/steps/FastingPlan';
import { FocusAreas } from '@/components/onboarding/steps/FocusAreas';
import {
  GoalDetailsFlexibleLoss,
  type FlexibleLossProps,
} from '@/components/onboarding/steps/GoalDetailsFlexibleLoss';
import type { GoalMode } from '@/lib/tables/profile-row';

/**
 * Joins the props of all three pages, so the caller passes everything whichever page is shown.
 */
interface Props extends FlexibleLossProps, FastingProps {
  goalMode: GoalMode | null;
  focusAreas: string[];
  setFocusAreas: (areas: string[]) => void;
}

/** Each goal has questions of its own. */
export function StepGoalDetails({ goalMode, ...props }: Props) {
  // The order matters only for the last line: whatever is not matched by the two tests, null
  // included, gets the fasting page.
  if (goalMode === 'maintain') return <FocusAreas {...props} />;
  if (goalMode === 'flexible_loss') return <GoalDetailsFlexibleLoss {...props} />;
  return <FastingPlan {...props} />;
}
