import { readdirSync, readFileSync, writeFileSync } from 'node:fs';
import path from 'node:path';

/**
 * The app is built with these placeholders. `fillSettings` writes the real settings into the finished scripts. The real
 * ones change on every run, and with them the build could not use its cache.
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
