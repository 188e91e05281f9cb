import { useEffect, useState, type ComponentType } from 'react';

const Nothing = () => null;

/**
 * A view that the first picture does not need: its code is loaded once the view is mounted. `Meanwhile` is shown
 * until then, and for good when the code cannot be loaded.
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
      load().then(
        (view) => {
          loaded = view;
          setView(() => view);
        },
        // Only in a browser, whose connection may be gone by now: the rest of the app goes on.
        (error) => console.warn('[lazyView] a view could not be loaded:', error),
      );
    }, []);
    return <View {...props} />;
  };
}
