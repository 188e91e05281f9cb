/*
 * Builds the tab bar and everything that lives around it. Four plain tabs come from two lists,
 * with the centre button between them, which opens the camera or Ravo instead of a page. Taps
 * leave here as app events: a double tap asks a tab to scroll to its top, and the camera is opened
 * through an event as well. The layout also keeps the AI's static memory in step with the
 * signed-in user.
 */
import { useRouter } from 'expo-router';
import { Tabs } from 'expo-router/js-tabs';
import { useEffect } from 'react';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { EvaluationProvider } from '@/components/evaluation/EvaluationContext';
import { ClinicHost } from '@/components/clinic/ClinicHost';
import { pageBoundary } from '@/components/startup/PageBoundary';
import { CameraHost } from '@/components/tabs/CameraHost';
import { CenterTabButton } from '@/components/tabs/CenterTabButton';
import { InertBehind } from '@/components/tabs/InertBehind';
import { HomeTourHost } from '@/components/tabs/HomeTourHost';
import { TabButton } from '@/components/tabs/TabButton';
import { createDoubleTap } from '@/components/tabs/double-tap';
import { useDayClock } from '@/components/tabs/useDayClock';
import { useDayElsewhere } from '@/components/tabs/useDayElsewhere';
import { Icon, type IconName } from '@/components/ui/Icon';
import type { I18nTable } from '@/constants/i18n';
import { AppFonts } from '@/constants/theme';
import { useAuthContext, useUserLocale } from '@/hooks/useAuth';
import { useCenterTabMode } from '@/hooks/useCenterTabMode';
import { useTexts } from '@/hooks/useTexts';
import { useColors } from '@/hooks/useTheme';
import { haptic } from '@/lib/platform/haptics';
import { scheduleStartupTask } from '@/lib/startup/startup-queue';
import { APP_EVENT_OPEN_CAMERA, emitAppEvent, emitScrollToTop, type ScrollableTab } from '@/lib/tab-events';

/**
 * The template type admits only text keys that begin with `tab`, so a wrong title fails to
 * compile.
 */
type Tab = { title: keyof I18nTable & `tab${string}`; icon: IconName };

/**
 * The names must match the route files, and their order is the order in the bar.
 */
const LEFT: [ScrollableTab, Tab][] = [
  ['index', { title: 'tabHome', icon: 'home' }],
  ['track', { title: 'tabTrack', icon: 'bar-chart' }],
];
const RIGHT: [ScrollableTab, Tab][] = [
  ['university', { title: 'tabUniversity', icon: 'graduation-cap' }],
  ['profile', { title: 'tabProfile', icon: 'user' }],
];

/**
 * The height without the safe area. With a bottom inset of 34 the bar is 92 high.
 */
const BAR_HEIGHT = 58;

/**
 * Created once for the module, so renders do not reset what it remembers between two taps.
 */
const isDoubleTap = createDoubleTap();

/**
 * Imported on demand, so this module is not loaded together with the tabs.
 */
const goalMemory = () => import('@/lib/ai-context/goal-memory');

/**
 * Runs on every tap of a plain tab and does not prevent the default, so a single tap still just
 * switches tabs.
 */
function pressed(tab: ScrollableTab) {
  if (!isDoubleTap(tab, Date.now())) return;
  emitScrollToTop(tab);
  haptic('medium');
}

const openCamera = () => emitAppEvent(APP_EVENT_OPEN_CAMERA);

/** The five tabs, with the camera and the tour above them. */
export function TabLayout() {
  const colors = useColors();
  const t = useTexts();
  const router = useRouter();
  const insets = useSafeAreaInsets();
  const mode = useCenterTabMode();
  const openRavo = () => router.navigate('/ravo');

  useDayClock();
  useDayElsewhere();
  useStaticMemory();

  // A function that returns a screen, not a component, because `Tabs` has to find `Tabs.Screen`
  // elements among its children.
  const plainTab = ([name, { title, icon }]: [ScrollableTab, Tab]) => (
    <Tabs.Screen
      key={name}
      name={name}
      options={{
        title: t[title],
        tabBarIcon: ({ color }) => <Icon name={icon} size={24} color={color} />,
        tabBarButton: TabButton,
      }}
      listeners={{ tabPress: () => pressed(name) }}
    />
  );

  // The camera and the clinic stand outside `HomeTourHost`, so they are not made inert with the
  // tabs. All of them share the evaluation context.
  return (
    <EvaluationProvider>
      <HomeTourHost>
        <Tabs
          screenLayout={({ children }) => <InertBehind>{pageBoundary({ children })}</InertBehind>}
          screenOptions={{
            headerShown: false,
            tabBarActiveTintColor: colors.tabIconSelected,
            tabBarInactiveTintColor: colors.tabIconDefault,
            tabBarLabelPosition: 'below-icon',
            tabBarLabelStyle: { fontFamily: AppFonts.medium, fontSize: 11 },
            tabBarAllowFontScaling: false,
            // The overflow is visible, because the centre button rises above the bar.
            tabBarStyle: {
              height: BAR_HEIGHT + insets.bottom,
              backgroundColor: colors.background,
              borderTopColor: colors.border,
              overflow: 'visible',
            },
          }}
        >
          {LEFT.map(plainTab)}
          <Tabs.Screen
            name="center"
            options={{
              title: mode === 'camera' ? t.quickRecognition : 'Ravo',
              // Takes none of the tab bar's props, so a tap does not select the `center` route. In
              // camera mode a tap opens the camera and a long press opens Ravo; in the other mode
              // it is the reverse.
              tabBarButton: () => (
                <CenterTabButton
                  mode={mode}
                  onPress={mode === 'camera' ? openCamera : openRavo}
                  onLongPress={mode === 'camera' ? openRavo : openCamera}
                />
              ),
            }}
          />
          {RIGHT.map(plainTab)}
        </Tabs>
      </HomeTourHost>
      <CameraHost />
      <ClinicHost />
    </EvaluationProvider>
  );
}

/** Updates the AI's memory of the user's profile and goal when the profile or the language changes. */
function useStaticMemory() {
  const { user, profile } = useAuthContext();
  const locale = useUserLocale();
  // The effect depends on the id, so a new user object for the same account does not start another
  // sync.
  const userId = user?.id;
  useEffect(() => {
    if (!userId || !profile) return;
    // The task may wait in the queue while the profile changes or the user signs out. The flag
    // makes it do nothing then, and a newer effect run brings its own task. A sync that has
    // already begun is not stopped.
    let outdated = false;
    scheduleStartupTask(async () => {
      if (outdated) return;
      const { syncStaticMemory } = await goalMemory();
      await syncStaticMemory(userId, profile, locale);
    }, 'static-memory');
    return () => {
      outdated = true;
    };
  }, [userId, profile, locale]);
}
