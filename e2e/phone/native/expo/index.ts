import { randomUUID } from 'node:crypto';
import { pathToFileURL } from 'node:url';

import type { App } from '@/e2e/phone/app';
import type { ExpoDefinition } from '@/e2e/phone/specs/kotlin';
import { refusedByKotlin, shown } from '@/e2e/phone/specs/refusals';
import type { Data } from '@/e2e/phone/views/tree';

import type { NativeFunction, NativeModule } from '../module';
import { device } from './device';
import { fetching } from './fetch';
import { files } from './files';
import { notifications } from './notifications';
import { pictures } from './pictures';
import { makeSharedObjects, type SharedObjects } from './shared-objects';
import { sound } from './sound';

/** What a native module of Expo does when the app uses it. */
export interface Implementation {
  constants?: Data;
  functions?: NativeModule;
  classes?: Record<string, new (...given: never[]) => object>;
  /** Functions of the module's views. */
  viewFunctions?: NativeModule;
}

export type MakeModules = (app: App, shared: SharedObjects) => Record<string, Implementation>;

/** The events of the camera's view. Its Kotlin source names them by a constant that `readExpoSpecs` doesn't resolve. */
const CAMERA_EVENTS = ['onCameraReady', 'onMountError', 'onBarcodeScanned', 'onPictureSaved'];

/** Installs Expo's native modules. They have the functions of their Kotlin sources, which check their arguments. */
export function installExpoModules(app: App): void {
  const { main, phone } = app;
  const { expoModules: definitions } = phone.specs;
  const shared = makeSharedObjects(app);
  const modules: Record<string, Data & InstanceType<SharedObjects['NativeModule']>> = {};
  const implementations: Record<string, Implementation> = Object.assign(
    {},
    ...[device, fetching, files, notifications, pictures, sound].map((make) => make(app, shared)),
  );

  /** Passes shared objects and bytes to the app as they are, and other data as a copy. */
  const toApp = (value: unknown) =>
    value instanceof shared.EventEmitter || ArrayBuffer.isView(value) ? value : main.copy(value);

  function refusal(types: string[], given: unknown[]): string | null {
    const least = types.findLastIndex((type) => !type.endsWith('?')) + 1;
    if (types.length && (given.length > types.length || given.length < least)) {
      return `it got ${given.length} arguments and takes ${types.length}`;
    }
    for (const [i, value] of given.entries()) {
      const wanted = refusedByKotlin(types[i], value, phone.specs);
      if (wanted) return `argument ${i + 1} is ${shown(value)}; it takes ${wanted}`;
    }
    return null;
  }

  function makeFunction(
    name: string,
    { isAsync, parameters }: ExpoDefinition['functions'][string],
    implementation?: NativeFunction,
  ) {
    const types = parameters.filter((type) => !type.includes('Promise'));
    const perform = (given: unknown[]): unknown => {
      const problem = refusal(types, given);
      if (problem) {
        app.fault('refused argument', `${name}: ${problem}`);
        throw new Error(`Call to function '${name}' has been rejected: ${problem}`);
      }
      if (!implementation) app.fault('missing on this phone', name);
      return implementation?.(...(given as never[]));
    };
    return isAsync
      ? (...given: unknown[]) => app.promise(async () => toApp(await perform(given)))
      : (...given: unknown[]) => app.attempt(() => toApp(perform(given)));
  }

  for (const [name, { functions, classes, views }] of Object.entries(definitions)) {
    const own = implementations[name] ?? {};
    const module = Object.assign(new shared.NativeModule(), main.copy(own.constants), own.functions);
    Object.defineProperty(module, '__expo_module_name__', { value: name });
    modules[name] = module as (typeof modules)[string];
    for (const [key, definition] of Object.entries(functions)) {
      modules[name][key] = makeFunction(`${name}.${key}`, definition, own.functions?.[key]);
    }
    for (const key of classes)
      modules[name][key] = own.classes?.[key] ?? class extends shared.SharedObject {};
    const prototypes = views.flatMap((view) => {
      const entries = Object.entries(view.functions).map(([key, definition]) => [
        key,
        makeFunction(
          `${name}'s view: ${key}`,
          // The first parameter is the view itself.
          { ...definition, parameters: definition.parameters.slice(1) },
          own.viewFunctions?.[key],
        ),
      ]);
      return [name, `${name}_${view.name}`].map((key) => [key, Object.fromEntries(entries)]);
    });
    modules[name].ViewPrototypes = Object.fromEntries(prototypes);
  }

  function getViewConfig(moduleName: string, viewName?: string) {
    const view = definitions[moduleName]?.views.find(({ name }) => !viewName || name === viewName);
    if (!view) return null;
    const events = view.events.flatMap((name) => (name === 'cameraEvents' ? CAMERA_EVENTS : [name]));
    return main.copy({
      validAttributes: Object.fromEntries(Object.keys(view.props).map((name) => [name, true])),
      directEventTypes: Object.fromEntries(
        events.map((name) => [name.replace(/^on/, 'top'), { registrationName: name }]),
      ),
    });
  }

  const folder = `${pathToFileURL(phone.disk)}/`;
  main.global.expo = {
    ...shared,
    modules,
    getViewConfig,
    uuidv4: randomUUID,
    installOnUIRuntime() {},
    expoModulesCoreVersion: { version: '56.0.0', major: 56, minor: 0, patch: 0 },
    cacheDir: folder,
    documentsDir: folder,
  };
}
