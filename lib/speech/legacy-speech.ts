import { kv } from '@/lib/kv';
import { files } from '@/lib/platform/files';

const DONE_KEY = 'legacy_local_tts_cleaned';
const MODEL_FOLDERS = ['kokoro-tts/', 'melo-tts/', 'neural-tts/'];
const OLD_SETTINGS = ['tts_neural_speaker', 'tts_kokoro_speaker_zh', 'tts_kokoro_speaker_en'] as const;

/** Deletes the files of the on-device speech engines of former versions. Runs once on each phone. */
export function cleanupLegacyLocalTTS(): void {
  if (kv.get(DONE_KEY) === 'true') return;
  for (const folder of MODEL_FOLDERS) files.removeDocument(folder);
  if (kv.get('tts_provider') === 'neural') kv.set('tts_provider', 'system');
  for (const key of OLD_SETTINGS) kv.remove(key);
  kv.set(DONE_KEY, 'true');
}
