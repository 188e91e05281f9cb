import type { ErrorBoundaryProps } from 'expo-router';
import { BottomTabBarHeightContext } from 'expo-router/js-tabs';
import { Component, type ReactNode, useContext } from 'react';

import { RetryPage } from '@/components/startup/RetryPage';
import { texts } from '@/components/startup/texts';
import { useGoBack } from '@/hooks/useGoBack';
import { useOneAtATime } from '@/hooks/useOneAtATime';
import { useTexts } from '@/hooks/useTexts';
import { reloadIfOutdated } from '@/lib/platform/outdated';

interface Props {
  children: ReactNode;
}

/** Limits an error to the page on which it happened. The tabs and the other pages keep working. */
class PageBoundary extends Component<Props, { failed: boolean }> {
  state = { failed: false };

  static getDerivedStateFromError = () => ({ failed: true });

  retry = () => this.setState({ failed: false });

  render() {
    return this.state.failed ? <PageFailed retry={this.retry} /> : this.props.children;
  }
}

/** The `screenLayout` of a navigator. It gives each screen its own `PageBoundary`. */
export const pageBoundary = ({ children }: Props) => <PageBoundary>{children}</PageBoundary>;

function PageFailed({ retry }: { retry: () => void }) {
  const goBack = useGoBack();
  const inTab = useContext(BottomTabBarHeightContext) !== undefined;
  return <Failed retry={retry} onBack={inTab ? undefined : goBack} />;
}

/** Takes the place of the whole app after an error outside the pages. */
export const AppFailed = ({ retry }: ErrorBoundaryProps) => <Failed retry={() => void retry()} />;

function Failed({ retry, onBack }: { retry: () => void; onBack?: () => void }) {
  const t = useTexts(texts);
  const { busy, run } = useOneAtATime();
  const tryAgain = async () => {
    if (!(await reloadIfOutdated())) retry();
  };
  return (
    <RetryPage
      icon="refresh"
      title={t.pageFailed}
      body={t.pageFailedHint}
      retrying={busy}
      onRetry={() => void run(tryAgain)}
      onBack={onBack}
    />
  );
}
