/*
 * Collects the native modules into one table and offers them to JavaScript by name. A module is
 * built when it is first asked for and then kept. Where a declaration exists, each of its methods
 * is wrapped: the wrapper checks the arguments against it, calls the implementation and, for
 * declared promises, copies the result into one.
 */
import type { App } from '../app';
import type { CodegenType, ModuleSpec } from '../specs/codegen';
import { refusedBySpec, shown } from '../specs/refusals';
import type { NativeModule } from './module';
import { network } from './network';
import { otherPackages } from './other-packages';
import { reactNative } from './react-native';
import { reactNativeViews } from './react-native-views';
import { storage } from './storage';

/** Installs all native modules but Expo's. The functions that their packages declare check their arguments. */
export function installTurboModules(app: App): void {
  const { main, phone } = app;
  const implementations: Record<string, NativeModule> = {
    ...reactNative(app),
    ...reactNativeViews(app),
    ...network(app),
    ...storage(app),
    ...otherPackages(app),
  };
  const made = new Map<string, object | null>();

  function makeFunction(
    moduleName: string,
    spec: ModuleSpec['methods'][number],
    aliases: ModuleSpec['aliases'],
  ) {
    const name = `${moduleName}.${spec.name}`;
    // Some annotations wrap the function's type in another one, so the inner type is used if there
    // is one.
    const type: CodegenType = spec.typeAnnotation.typeAnnotation ?? spec.typeAnnotation;
    // The function is taken from its module here and later called without it, so implementations
    // can't rely on `this`.
    const implementation = implementations[moduleName][spec.name] as
      ((...given: unknown[]) => unknown) | undefined;
    return (...given: unknown[]) => {
      type.params?.forEach((parameter, i) => {
        // Only undefined counts as left out. Null goes on to the check even for an optional
        // parameter.
        if (given[i] === undefined && parameter.optional) return;
        const wanted = refusedBySpec(parameter.typeAnnotation, given[i], aliases);
        if (!wanted) return;
        app.fault('refused argument', `${name}: ${parameter.name} = ${shown(given[i])}; it takes ${wanted}`);
      });
      // Reached for plain objects such as RNSModule. A quiet module gives a function that does
      // nothing for any undeclared name.
      if (!implementation) app.fault('missing on this phone', `${name}(${given.map(shown).join(', ')})`);
      // Called before the promise is made, so an error thrown at once reaches the caller directly
      // and not as a rejection.
      const result = implementation?.(...given);
      if (type.returnTypeAnnotation?.type !== 'PromiseTypeAnnotation') return result;
      return app.promise(async () => main.copy(await result));
    };
  }

  function makeModule(name: string): object | null {
    const implementation = implementations[name];
    const spec = phone.specs.modules[name];
    if (!implementation) return null;
    // C++ modules are used unchecked: they exchange functions and views, which their declarations don't describe.
    if (!spec || name.endsWith('Cxx')) return implementation;
    const module = main.make.object();
    for (const method of spec.methods) {
      // A name that is present with the value undefined, such as queueAndExecuteBatchedOperations,
      // is meant to be absent for JavaScript. A name that is merely missing still gets a wrapper,
      // which reports its use.
      const isLeftOut = method.name in implementation && !implementation[method.name];
      if (!isLeftOut) module[method.name] = makeFunction(name, method, spec.aliases);
    }
    const getConstants = implementation.getConstants as (() => object) | undefined;
    if (getConstants) module.getConstants = () => main.copy(getConstants());
    return module;
  }

  const moduleOf = (name: string) => {
    // Testing with `has` also keeps the null of an unknown module, so it isn't looked up again.
    if (!made.has(name)) made.set(name, makeModule(name));
    return made.get(name);
  };

  Object.assign(main.global, {
    __turboModuleProxy: moduleOf,
    nativeModuleProxy: new Proxy(
      {},
      { get: (_, name) => (typeof name === 'string' ? moduleOf(name) : null) },
    ),
    __nativeComponentRegistry__hasComponent: () => true,
    RN$LegacyInterop_UIManager_getConstants: () => ({ ViewManagerNames: [], LazyViewManagersEnabled: true }),
    RN$LegacyInterop_UIManager_getConstantsForViewManager: () => ({ NativeProps: {}, Commands: {} }),
  });
}
