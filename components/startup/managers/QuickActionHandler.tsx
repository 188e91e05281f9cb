import { useRouter, useSegments, type ImperativeRouter } from 'expo-router';
import { useEffect, useEffectEvent } from 'react';

import { isInApp } from '@/components/startup/auth-route';
import { useAuthContext } from '@/hooks/useAuth';
import { useGoBack } from '@/hooks/useGoBack';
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
import { setHasScreens, setPendingTarget, takePendingTarget } from '@/lib/startup/pending-target';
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

type Router = Pick<ImperativeRouter, 'navigate'>;

const openCamera = () => void setTimeout(() => emitAppEvent(APP_EVENT_OPEN_CAMERA), TABS_MS);

function onHome(router: Router, show: () => void): void {
  emitAppEvent(APP_EVENT_CLOSE_HOME_MODALS);
  router.navigate('/(tabs)');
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

/**
 * Whether the launch was handled. The system keeps reporting what launched the app, even when this component
 * is mounted again.
 */
let launchHandled = false;

/** Handles what comes from outside the app: quick actions of its icon, links, and pictures to analyse. */
export function QuickActionHandler() {
  const router = useRouter();
  const [screen] = useSegments() as string[];
  const inApp = isInApp(useAuthContext(), screen);
  const goBack = useGoBack();
  const { quickRecognition } = useTexts();

  useEffect(() => {
    void setQuickActions([
      { id: 'quick_recognize', title: quickRecognition },
      { id: 'open_ravo', title: 'Ravo' },
    ]);
  }, [quickRecognition]);

  const openTarget = useEffectEvent(() => {
    const target = inApp ? takePendingTarget() : null;
    if (!target) return;
    if ('page' in target) return router.navigate(target.page);
    console.log('[QuickAction] handling:', target.quickAction);
    const action = QUICK_ACTIONS[target.quickAction];
    if (action) act(router, action);
  });

  const handleQuickAction = useEffectEvent((id: string) => {
    setPendingTarget({ quickAction: id });
    // A link to the privacy policy may have started the app, without the tabs that the action needs.
    if (screen === 'privacy-policy') goBack();
    else openTarget();
  });

  // This component is mounted together with the screens.
  useEffect(() => {
    setHasScreens(true);
    return () => setHasScreens(false);
  }, []);

  useEffect(() => {
    if (!launchHandled) {
      const launchedBy = getLaunchQuickAction();
      if (launchedBy) setPendingTarget({ quickAction: launchedBy });
      // The link's action waits for the subscription below.
      const link = getLaunchLink();
      if (link) redirectSystemPath({ path: link, initial: true });
    }
    launchHandled = true;

    const subscriptions = [
      onQuickAction((id) => handleQuickAction(id)),
      subscribeAppIntents(({ image }) => {
        if (!image) return;
        setPendingAnalyzeImage(image);
        setTimeout(() => emitAppEventWithPayload(APP_EVENT_ANALYZE_IMAGE, { uri: image }), TABS_MS);
      }),
    ];
    return () => subscriptions.forEach((unsubscribe) => unsubscribe());
  }, []);

  useEffect(() => {
    if (!inApp) return;
    openTarget();
    return subscribeLiveActivityActions((action) => {
      console.log('[AppIntent] handling:', action);
      // Delayed, because the router opens the link's own page next, which would close the action's page.
      setTimeout(() => act(router, action));
    });
  }, [inApp, router]);
  return null;
}
