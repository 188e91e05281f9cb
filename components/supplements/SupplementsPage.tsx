/*
 * Joins the supplement list, the label scan, the choice of a plan and the AI review on one page. A
 * scan starts with the consent for photos, then opens the modal, and its result takes one of two
 * ways: a new supplement goes through the plan chooser before it is stored, while a rescan updates
 * the existing one at once. `target` decides between them and also controls whether the modal is
 * mounted. List and review are looked at again whenever the page gains focus.
 */
import { useRouter } from 'expo-router';
import { useEffect, useState } from 'react';
import { StyleSheet } from 'react-native';

import { PlanChooser } from '@/components/supplements/PlanChooser';
import { ReviewCard } from '@/components/supplements/ReviewCard';
import { SupplementList } from '@/components/supplements/SupplementList';
import { SupplementScanModal } from '@/components/supplements/SupplementScanModal';
import { texts } from '@/components/supplements/texts';
import { AppText } from '@/components/ui/AppText';
import { Button } from '@/components/ui/Button';
import { Screen } from '@/components/ui/Screen';
import { fmt } from '@/constants/i18n';
import { useAuthContext } from '@/hooks/useAuth';
import { useExercise } from '@/hooks/useExercise';
import { useFocused } from '@/hooks/useFocused';
import { useSupplements } from '@/hooks/useSupplements';
import { useLanguage, useTexts } from '@/hooks/useTexts';
import { useUnstored } from '@/hooks/useUnstored';
import type { SupplementDosePlan, SupplementLabelScan } from '@/lib/ai-service/supplement-label';
import { hasPhotoAIConsent, requestPhotoAIConsent } from '@/lib/food-recognition/photo-ai-consent';
import { leaveForRavo } from '@/lib/home/evaluation';
import { NetToast } from '@/lib/net-toast';
import { alert } from '@/lib/platform/dialog';
import { uuid } from '@/lib/platform/random';
import { frequencyLabel } from '@/lib/supplements/labels';
import { reviewOf } from '@/lib/supplements/review';
import { discussionText } from '@/lib/supplements/review-text';
import { planFrom } from '@/lib/supplements/scan';
import { useStore } from '@/lib/utils/store';

/** What is scanned: a new supplement, or the label of one that is already in the list. */
type ScanTarget = { kind: 'add' } | { kind: 'retrofill'; suppId: string };

/** The user's supplements, the scan that adds them, and the AI's review. */
export function SupplementsPage() {
  const t = useTexts(texts);
  const language = useLanguage();
  const router = useRouter();
  const { user, profile } = useAuthContext();
  const list = useSupplements(user?.id);
  // Taken out of `list` so that the effect below can depend on this function alone and not on the
  // whole list object.
  const { loadSupplements } = list;
  const { outputData, healthContext } = useExercise(user?.id, profile);
  const { store, lookAgain, refresh } = reviewOf(user?.id ?? '');
  const { review, askedAt } = useStore(store);

  const focused = useFocused();
  useEffect(() => {
    if (!focused) return;
    void loadSupplements();
    lookAgain();
  }, [focused, loadSupplements, lookAgain]);

  const [target, setTarget] = useState<ScanTarget | null>(null);
  /** Id of the supplement whose new label is being stored. */
  const [refilled, setRefilled] = useState<string | null>(null);
  // Stays set after the chooser closes, since `choosing` alone controls visibility. The chooser
  // therefore remains mounted and keeps its content while it is hidden.
  const [scanned, setScanned] = useState<{ id: string; scan: SupplementLabelScan } | null>(null);
  const [choosing, setChoosing] = useState(false);
  useUnstored(choosing || refilled !== null);

  const scan = async (next: ScanTarget) => {
    // Stored consent skips the question. If the user refuses, `target` stays null and the camera
    // never opens.
    if (hasPhotoAIConsent() || (await requestPhotoAIConsent())) setTarget(next);
  };

  // Stores a new label for an existing supplement. The plan recommended by the AI is taken over
  // without asking, and the name isn't part of the update, so the user's own stays.
  const refill = async (id: string, { aiRecommended: plan, nutrition }: SupplementLabelScan) => {
    // Runs before the first wait, in the same call that cleared `target`. The id passed as
    // `rescanned` thus moves from one state to the other without a gap, and the row keeps its
    // spinner.
    setRefilled(id);
    const stored = await list.updateSupplement(id, { ...planFrom(plan), nutrition });
    setRefilled(null);
    if (!stored.success) return void alert(t.updateFailed, t.updateFailedHint);
    // Counts only nutrients with an amount: 0, 5 and 12 give 2.
    const found = Object.values(nutrition).filter((amount) => amount > 0).length;
    const changes = [
      fmt(t.updated, { n: found }),
      frequencyLabel(plan.frequency, language),
      plan.timeSlots.join('+'),
      ...(plan.takeWithMeal ? [t.updatedWithMeal] : []),
    ];
    void alert(t.recognized, changes.join(' · '));
  };

  const onScanned = (scan: SupplementLabelScan) => {
    // Closes the modal. The `target` read in the next line is the value from this render, so it
    // still tells which kind of scan this was.
    setTarget(null);
    if (target?.kind === 'retrofill') return void refill(target.suppId, scan);
    // The id is made once per scan and not per attempt, so trying again after a failed save sends
    // the same id.
    setScanned({ id: uuid(), scan });
    setChoosing(true);
  };

  // Stores the scanned supplement with the plan picked in the chooser. The chooser closes only on
  // success; after a failure it stays open with a message, so the scan isn't lost and the user can
  // choose again.
  const add = async (id: string, { name, nutrition }: SupplementLabelScan, plan: SupplementDosePlan) => {
    const added = await list.addSupplement({ id, name, nutrition, ...planFrom(plan) });
    if (added.success) setChoosing(false);
    else NetToast.error(t.saveFailed);
  };

  const discuss = () => {
    const text = discussionText(list.supplements, review, language);
    // The text is handed over before the navigation, so that it is already there when the other
    // page opens.
    leaveForRavo({ status: 'supplement_review', recommendation: text });
    router.push('/ravo');
  };

  return (
    <>
      <Screen title={t.title}>
        <SupplementList
          list={list}
          onScan={(id) => void scan(id ? { kind: 'retrofill', suppId: id } : { kind: 'add' })}
          rescanned={target?.kind === 'retrofill' ? target.suppId : refilled}
        />
        <ReviewCard
          {...{ review, askedAt }}
          onRefresh={() =>
            void refresh({
              locale: language,
              profile,
              // Without a text, the health data are read from the server.
              healthContext: outputData ? healthContext : undefined,
            })
          }
        />
        <AppText size="caption" tone="muted" balanced italic style={styles.note}>
          {t.ravoDisclaimer}
        </AppText>
        <Button icon="comment" label={t.ravoDeepAnalysis} onPress={discuss} />
      </Screen>
      {target && (
        <SupplementScanModal userId={user?.id} onScanned={onScanned} onClose={() => setTarget(null)} />
      )}
      {scanned && (
        <PlanChooser
          visible={choosing}
          scan={scanned.scan}
          onChoose={(plan) => add(scanned.id, scanned.scan, plan)}
          onClose={() => setChoosing(false)}
        />
      )}
    </>
  );
}

const styles = StyleSheet.create({ note: { textAlign: 'center' } });
