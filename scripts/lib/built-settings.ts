import { readdirSync, readFileSync, writeFileSync } from 'node:fs';
import path from 'node:path';

/**
 * The app is built with these in place of the real settings, which are written into the finished script. With
 * settings that change on every run, the build could not use its cache.
 */
export const placeholders = {
  EXPO_PUBLIC_SUPABASE_URL: 'http://backend-of-this-run.invalid',
  EXPO_PUBLIC_SUPABASE_ANON_KEY: 'anon-key-of-this-run',
};

export function fillSettings(folder: string, values: Record<keyof typeof placeholders, string>): void {
  const files = readdirSync(folder, { recursive: true, encoding: 'utf8' });
  for (const name of files.filter((file) => file.endsWith('.js'))) {
    const file = path.join(folder, name);
    let code = readFileSync(file, 'utf8');
    for (const [setting, placeholder] of Object.entries(placeholders)) {
      code = code.replaceAll(placeholder, values[setting as keyof typeof placeholders]);
    }
    writeFileSync(file, code);
  }
}
