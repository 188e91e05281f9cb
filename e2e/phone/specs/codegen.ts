/*
 * Builds one table of native modules and one of views from the spec files in the installed
 * packages. readNativeSpecs picks the folders, specsIn finds candidate files in them by name, and
 * a search of the text drops those that register nothing. The parser for the file's extension then
 * turns each remaining file into a schema, whose entries go into the shared result. Entries are
 * keyed by module or view name alone, so a later file replaces an earlier one that declares the
 * same name.
 */
import { existsSync, readdirSync, readFileSync } from 'node:fs';
import { createRequire } from 'node:module';
import path from 'node:path';

import { packages } from './packages';

/** A type as React Native's code generator describes it. */
export interface CodegenType {
  type: string;
  typeAnnotation?: CodegenType;
  elementType?: CodegenType;
  returnTypeAnnotation?: CodegenType;
  name?: string;
  options?: unknown[];
  properties?: { name: string; typeAnnotation: CodegenType }[];
  params?: { name: string; optional: boolean; typeAnnotation: CodegenType }[];
}

export interface ModuleSpec {
  methods: { name: string; typeAnnotation: CodegenType }[];
  aliases: Record<string, CodegenType>;
}

export interface NativeSpecs {
  modules: Record<string, ModuleSpec>;
  /** The types of properties, by the names of the view and the property. */
  components: Record<string, Record<string, CodegenType>>;
}

interface Parser {
  parseFile(file: string): {
    modules: Record<
      string,
      | { type: 'NativeModule'; moduleName: string; spec: ModuleSpec; aliasMap: ModuleSpec['aliases'] }
      | {
          type: 'Component';
          components: Record<string, { props: { name: string; typeAnnotation: CodegenType }[] }>;
        }
    >;
  };
}

/** Loads the code generator, which has no type declarations. */
const load = createRequire(__filename);

/**
 * Matches by file name alone: `NativeThing.ts` and `ThingNativeComponent.js` pass, `Thing.ts` and
 * `NativeThing.tsx` don't. The two extensions are also the keys of `parsers`, so each file found
 * has a parser.
 */
const SPEC = /(^|\/)(Native[^/]*|[^/]*NativeComponent)\.(js|ts)$/;
const OTHER_PLATFORM = /IOS\.js$|\.web\.|(^|\/)(__tests__|web|windows|macos)\//;

const specsIn = (folder: string) =>
  readdirSync(folder, { recursive: true, encoding: 'utf8' })
    .filter((file) => SPEC.test(file) && !OTHER_PLATFORM.test(file))
    .map((file) => path.join(folder, file));

/** Reads what native modules and views accept, in React Native and in the packages that aren't Expo's. */
export function readNativeSpecs(): NativeSpecs {
  const parserOf = (language: string, name: string) => {
    const exports = load(`@react-native/codegen/lib/parsers/${language}/parser`) as Record<
      string,
      new () => Parser
    >;
    return new exports[name]();
  };
  // The parsers are created once per call and used for all files.
  const parsers: Record<string, Parser> = {
    '.js': parserOf('flow', 'FlowParser'),
    '.ts': parserOf('typescript', 'TypeScriptParser'),
  };

  const names = readdirSync(packages).flatMap((name) =>
    name.startsWith('@') ? readdirSync(path.join(packages, name)).map((inner) => `${name}/${inner}`) : [name],
  );
  // Having both an `android` and a `src` folder marks a package with native code and specs to
  // read. React Native is left out here because its own folders are listed below.
  const others = names.filter(
    (name) =>
      !/^(react-native|expo.*|@expo\/.*|@react-native\/.*)$/.test(name) &&
      ['android', 'src'].every((folder) => existsSync(path.join(packages, name, folder))),
  );
  const folders = [
    'react-native/src/private',
    'react-native/Libraries',
    ...others.map((name) => `${name}/src`),
  ];

  const found: NativeSpecs = { modules: {}, components: {} };
  for (const file of folders.flatMap((folder) => specsIn(path.join(packages, folder)))) {
    // This is checked before parsing because a file name that fits doesn't prove that the file
    // declares a module or view.
    if (!/TurboModuleRegistry|codegenNativeComponent/.test(readFileSync(file, 'utf8'))) continue;
    let schema;
    try {
      schema = parsers[path.extname(file)].parseFile(file);
    } catch {
      // The generator can't parse some files of React Native. None of these has a native half.
      continue;
    }
    for (const module of Object.values(schema.modules)) {
      if (module.type === 'NativeModule') {
        found.modules[module.moduleName] = { methods: module.spec.methods, aliases: module.aliasMap };
        continue;
      }
      for (const [name, { props }] of Object.entries(module.components)) {
        found.components[name] = Object.fromEntries(props.map((prop) => [prop.name, prop.typeAnnotation]));
      }
    }
  }
  return found;
}
