import { lazy, Suspense, type ComponentType } from 'react';

/**
 * A view that the first screen does not need: its code is loaded when it is first drawn. `Meanwhile` stands in
 * for it until then.
 */
export function lazyView<Props extends object>(
  load: () => Promise<ComponentType<Props>>,
  Meanwhile: ComponentType<Props> = () => null,
): ComponentType<Props> {
  const View = lazy(async () => {
    try {
      return { default: await load() };
    } catch (error) {
      // Only in a browser, whose connection may be gone by now: the rest of the app goes on.
      console.warn('[lazyView] a view could not be loaded:', error);
      return { default: Meanwhile };
    }
  });
  return function LazyView(props: Props) {
    return (
      <Suspense fallback={<Meanwhile {...props} />}>
        <View {...props} />
      </Suspense>
    );
  };
}
