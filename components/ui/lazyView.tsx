import { useEffect, useState, type ComponentType } from 'react';

import { triggerToast } from '@/lib/http/fetch-json';
import { wait } from '@/lib/utils/wait';

const Nothing = () => null;

const FIRST_PAUSE_MS = 1_000;
const LONGEST_PAUSE_MS = 30_000;

/**
 * A view that the first picture does not need: its code is loaded once the view is mounted. `Meanwhile` is shown
 * until then.
 *
 * It does without `Suspense`, which would hold back a loaded view for up to 0.3 s.
 */
export function lazyView<Props extends object>(
  load: () => Promise<ComponentType<Props>>,
  Meanwhile: ComponentType<Props> = Nothing,
): ComponentType<Props> {
  let loaded: ComponentType<Props> | null = null;
  return function LazyView(props: Props) {
    const [View, setView] = useState(() => loaded ?? Meanwhile);
    useEffect(() => {
      let wanted = true;
      const attempt = async (pause: number) => {
        try {
          const view = await load();
          loaded = view;
          setView(() => view);
        } catch (error) {
          // Only in a browser, whose connection may be gone by now.
          console.warn('[lazyView] a view could not be loaded:', error);
          // The user may have pressed something that opens the view.
          if (pause === FIRST_PAUSE_MS) triggerToast('network');
          await wait(pause);
          if (wanted) await attempt(Math.min(2 * pause, LONGEST_PAUSE_MS));
        }
      };
      void attempt(FIRST_PAUSE_MS);
      return () => {
        wanted = false;
      };
    }, []);
    return <View {...props} />;
  };
}
