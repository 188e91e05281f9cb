// @vitest-environment jsdom
import { cleanup, fireEvent, render, screen } from '@testing-library/react';
import { afterEach, expect, it, vi } from 'vitest';

import { StepSafety } from '@/components/onboarding/steps/StepSafety';

// The icon's font can only be loaded by the bundler.
vi.mock('@/components/ui/Icon', () => ({ Icon: () => null }));

// Takes the rendered page out of the document, so that queries of a later test cannot find its
// elements.
afterEach(cleanup);

/**
 * All three consents start as false and the setters are mocks that store nothing, so a box stays
 * unticked after a click.
 */
const consents = {
  ...{ consent1: false, consent2: false, consent3: false },
  ...{ setConsent1: vi.fn(), setConsent2: vi.fn(), setConsent3: vi.fn() },
};

it('stops by the conditions alone, and else asks for the consents', () => {
  const switchMode = vi.fn();
  const page = (conditions: string[]) => (
    <StepSafety {...consents} conditions={conditions} onSwitchMode={switchMode} />
  );
  // One stopping condition is enough, even beside gout, which does not stop by itself.
  const { rerender } = render(page(['gout', 'eating_disorder_history']));
  expect(screen.queryAllByRole('checkbox')).toHaveLength(0);
  fireEvent.click(screen.getByRole('button'));
  expect(switchMode).toHaveBeenCalledTimes(1);

  rerender(page(['gout']));
  const boxes = screen.getAllByRole('checkbox');
  expect(boxes).toHaveLength(3);
  // Index 1 is the second box. Its value is false, so the click must ask for true.
  fireEvent.click(boxes[1]);
  expect(consents.setConsent2).toHaveBeenCalledWith(true);
});
