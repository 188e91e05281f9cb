import { useEffect, useEffectEvent, useState, type ComponentType } from 'react';

import { triggerToast } from '@/lib/http/fetch-json';
import { reloadIfOutdated } from '@/lib/platform/outdated';
import { wait } from '@/lib/utils/wait';

const Nothing = () => null;

const FIRST_PAUSE_MS = 1_000;
const LONGEST_PAUSE_MS = 30_000;

/** Props of a sheet that stays mounted while it is closed. */
interface Sheet {
  visible?: boolean;
  onClose?: () => void;
}

/**
 * A view that the first screen does not need: its code is loaded once the view is mounted. `Meanwhile` is shown until
 * then.
 *
 * A sheet whose code cannot be loaded closes. Otherwise it would open later, over whatever the user does by then. The
 * next press tries again.
 *
 * This works without `Suspense`, which would hold back a loaded view for up to 0.3 s.
 */
export function lazyView<Props extends object>(
  load: () => Promise<ComponentType<Props>>,
  Meanwhile: ComponentType<Props> = Nothing,
): ComponentType<Props> {
  let loaded: ComponentType<Props> | null = null;
  return function LazyView(props: Props) {
    const [View, setView] = useState(() => loaded ?? Meanwhile);
    const { visible, onClose }: Sheet = props;
    const close = useEffectEvent(() => onClose?.());
    useEffect(() => {
      if (visible === false) return;
      let wanted = true;
      const attempt = async (pause: number) => {
        try {
          const view = await load();
          loaded = view;
          setView(() => view);
        } catch (error) {
          // Happens only in a browser, whose connection may have been lost.
          console.warn('[lazyView] a view could not be loaded:', error);
          if (visible && (await reloadIfOutdated())) return;
          // The user may be waiting for the view after a press. Only the first failed attempt shows the message.
          if (pause === FIRST_PAUSE_MS) triggerToast('network');
          if (visible) return close();
          await wait(pause);
          if (wanted) await attempt(Math.min(2 * pause, LONGEST_PAUSE_MS));
        }
      };
      void attempt(FIRST_PAUSE_MS);
      return () => {
        wanted = false;
      };
    }, [visible]);
    return <View {...props} />;
  };
}
