import { QuizLayout } from '@/components/onboarding/kit';
import { OptionCards, type OptionCardsProps } from '@/components/onboarding/steps/OptionCards';
import { ScrollBelowTitle } from '@/components/onboarding/steps/page';

/** One question with its answers as cards. */
export const ChoicePage = <Key extends string>(props: OptionCardsProps<Key> & { subtitle: string }) => (
  <QuizLayout title={props.title} subtitle={props.subtitle}>
    <ScrollBelowTitle>
      <OptionCards {...props} />
    </ScrollBelowTitle>
  </QuizLayout>
);
