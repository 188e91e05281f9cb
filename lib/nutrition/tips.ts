/*
 * Configures one versioned list for the enabled nutrition tips, in `zh` and `en`, and exports its
 * operations under names of their own. All four exports work on the same `tips` instance.
 */
import { supabase } from '@/lib/supabase';
import { createVersionedList } from '@/lib/supabase/versioned-list';

interface NutritionTip {
  zh: string;
  en: string;
}

const tips = createVersionedList<NutritionTip>({
  name: 'nutrition-tips',
  items: 'tips',
  cacheKey: 'nutrition_tips_cache',
  versionKey: 'nutrition_tips_version',
  version: { table: 'nutrition_tips_meta', column: 'version' },
  // The query returns the rows by ascending `sort_order`, without selecting that column.
  fetch: () => supabase.from('nutrition_tips').select('zh, en').eq('enabled', true).order('sort_order'),
  toItem: ({ zh, en }) => ({ zh: String(zh), en: String(en) }),
});

export const getCachedTips = tips.getCached;
export const syncNutritionTips = tips.sync;
export const getLocalTipsInfo = tips.getLocalInfo;
export const fetchServerTipsVersion = tips.fetchServerVersion;
