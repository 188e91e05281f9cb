import { useRouter, type ImperativeRouter } from 'expo-router';
import { useEffect } from 'react';

import { useTexts } from '@/hooks/useTexts';
import {
  redirectSystemPath,
  setPendingAnalyzeImage,
  subscribeAppIntents,
  subscribeLiveActivityActions,
  type LiveActivityAction,
} from '@/lib/app-intents';
import { getLaunchLink } from '@/lib/platform/links';
import { getLaunchQuickAction, onQuickAction, setQuickActions } from '@/lib/platform/quick-actions';
import { whenHomeReady } from '@/lib/startup/home-ready';
import { resetTo } from '@/lib/startup/reset-to';
import {
  APP_EVENT_ANALYZE_IMAGE,
  APP_EVENT_CLOSE_HOME_MODALS,
  APP_EVENT_FOCUS_KEY_TARGETS,
  APP_EVENT_OPEN_CAMERA,
  APP_EVENT_REMINDER_TAP,
  emitAppEvent,
  emitAppEventWithPayload,
} from '@/lib/tab-events';

/** Gives the tabs time to be mounted and to subscribe to the event. */
const TABS_MS = 250;

type Router = Pick<ImperativeRouter, 'navigate' | 'replace' | 'canDismiss' | 'dismissAll'>;

const openCamera = () => void setTimeout(() => emitAppEvent(APP_EVENT_OPEN_CAMERA), TABS_MS);

function onHome(router: Router, show: () => void): void {
  emitAppEvent(APP_EVENT_CLOSE_HOME_MODALS);
  resetTo(router, '/(tabs)');
  whenHomeReady(show);
}

/** Does what a link or a quick action asks for. */
function act(router: Router, action: LiveActivityAction): void {
  switch (action) {
    case 'recognize':
      return openCamera();
    case 'ravo':
      return router.navigate('/ravo');
    case 'water':
      return router.navigate('/water');
    case 'coffee':
      return onHome(router, () =>
        emitAppEventWithPayload(APP_EVENT_REMINDER_TAP, { reminderType: 'coffee' }),
      );
    case 'targets':
      return onHome(router, () => emitAppEvent(APP_EVENT_FOCUS_KEY_TARGETS));
  }
}

/** The quick actions of the app's icon, by id. */
const QUICK_ACTIONS: Record<string, LiveActivityAction | undefined> = {
  quick_recognize: 'recognize',
  open_ravo: 'ravo',
};

/** The system goes on reporting what launched the app, also when this component is mounted again. */
let launchHandled = false;

/** Handles what comes from outside the app: quick actions of its icon, links, and pictures to analyse. */
export function QuickActionHandler() {
  const router = useRouter();
  const { quickRecognition } = useTexts();

  useEffect(() => {
    void setQuickActions([
      { id: 'quick_recognize', title: quickRecognition },
      { id: 'open_ravo', title: 'Ravo' },
    ]);
  }, [quickRecognition]);

  useEffect(() => {
    const quickAction = (id: string) => {
      console.log('[QuickAction] handling:', id);
      const action = QUICK_ACTIONS[id];
      if (action) act(router, action);
    };
    if (!launchHandled) {
      const launchedBy = getLaunchQuickAction();
      if (launchedBy) quickAction(launchedBy);
      // Its action waits for the subscription below.
      const link = getLaunchLink();
      if (link) redirectSystemPath({ path: link, initial: true });
    }
    launchHandled = true;

    const subscriptions = [
      onQuickAction(quickAction),
      subscribeLiveActivityActions((action) => {
        console.log('[AppIntent] handling:', action);
        // The router opens the link, too: from a page over the tabs it would put a second set of tabs on top.
        resetTo(router, '/(tabs)');
        act(router, action);
      }),
      subscribeAppIntents(({ image }) => {
        if (!image) return;
        setPendingAnalyzeImage(image);
        setTimeout(() => emitAppEventWithPayload(APP_EVENT_ANALYZE_IMAGE, { uri: image }), TABS_MS);
      }),
    ];
    return () => subscriptions.forEach((unsubscribe) => unsubscribe());
  }, [router]);
  return null;
}
