/*
 * Renders a bottom sheet that either lists the stored pregnancy or breastfeeding details or, when
 * no mode is set, invites the user to set one up. Hooks supply the profile and the current day,
 * and pregnancyDetails turns both into pairs of label and value. Nothing is saved here: the main
 * button hands over to onRequestEdit, and the parent decides through visible whether the sheet is
 * shown.
 */
import { StyleSheet, View } from 'react-native';

import { pregnancyDetails } from '@/components/profile/pregnancy-details';
import { texts } from '@/components/profile/texts';
import { usePregnancy, useThisDay } from '@/components/profile/usePregnancy';
import { AppText } from '@/components/ui/AppText';
import { BottomSheet, BottomSheetScrollView } from '@/components/ui/BottomSheet';
import { Button } from '@/components/ui/Button';
import { Icon } from '@/components/ui/Icon';
import { SheetBody } from '@/components/ui/SheetBody';
import { Radius, Space } from '@/constants/theme';
import { useTexts } from '@/hooks/useTexts';
import { useColors } from '@/hooks/useTheme';

interface Props {
  visible: boolean;
  /**
   * Called for a dismissal and by the plain button. The parent has to set visible to false in
   * response.
   */
  onClose: () => void;
  /**
   * The main button calls this alone, without onClose, so the parent must also hide the sheet, as
   * PregnancySection does before it passes the request on.
   */
  onRequestEdit: () => void;
}

/**
 * Shows the details of a pregnancy or of breastfeeding. They are changed in the set-up, which also renews the
 * targets.
 */
export function PregnancySheet({ visible, onClose, onRequestEdit }: Props) {
  const t = useTexts(texts);
  const colors = useColors();
  const profile = usePregnancy();
  const now = useThisDay();
  // A null or missing mode counts as 'none', so such a profile gets the set-up wording instead of
  // a table of dashes.
  const none = (profile.reproductive_mode ?? 'none') === 'none';
  // Any mode but 'pregnant' gives the nursing title here, even null. That is why the title tests
  // none first: for null, ofMode is the nursing title but the sheet shows t.setUpPregnancy.
  const ofMode = profile.reproductive_mode === 'pregnant' ? t.pregnancyDetails : t.nursingDetails;
  const title = none ? t.setUpPregnancy : ofMode;
  return (
    <BottomSheet visible={visible} onClose={onClose} label={title}>
      <SheetBody title={title}>
        <BottomSheetScrollView style={styles.scroll} contentContainerStyle={styles.content}>
          {!none && (
            <View style={[styles.details, { backgroundColor: colors.inputBackground }]}>
              {pregnancyDetails(profile, now, t).map(({ label, value }) => (
                <View key={label} style={[styles.detail, { borderColor: colors.border }]}>
                  <AppText size="small" tone="muted" style={styles.label}>
                    {label}
                  </AppText>
                  <AppText size="small" weight="medium" style={styles.value}>
                    {value ?? '—'}
                  </AppText>
                </View>
              ))}
            </View>
          )}
          <View style={styles.note}>
            <Icon name="info-circle" size={15} color={PINK} style={styles.noteIcon} />
            <AppText size="small" tone={none ? 'text' : 'muted'} style={styles.noteText}>
              {none ? t.setUpNote : t.editNote}
            </AppText>
          </View>
        </BottomSheetScrollView>
        <Button icon="refresh" label={none ? t.setUp : t.resetGoals} onPress={onRequestEdit} />
        <Button kind="plain" color={colors.icon} label={none ? t.cancel : t.understood} onPress={onClose} />
      </SheetBody>
    </BottomSheet>
  );
}

const PINK = '#e879a0';

/**
 * The scroll area takes the height of its content but may shrink, which leaves room for the
 * buttons under a long list. Each detail row is pulled up by the width of its top border. The
 * first row's border thus falls outside the box, where overflow: 'hidden' clips it, and lines
 * remain only between rows.
 */
const styles = StyleSheet.create({
  scroll: { flexGrow: 0, flexShrink: 1 },
  content: { gap: Space.l, paddingBottom: Space.l },
  details: { borderRadius: Radius.row, overflow: 'hidden' },
  detail: {
    flexDirection: 'row',
    justifyContent: 'space-between',
    gap: Space.l,
    padding: Space.m,
    marginTop: -StyleSheet.hairlineWidth,
    borderTopWidth: StyleSheet.hairlineWidth,
  },
  label: { flexShrink: 0, maxWidth: '46%' },
  value: { flexShrink: 1, textAlign: 'right' },
  note: { flexDirection: 'row', gap: Space.s },
  noteIcon: { marginTop: 2 },
  noteText: { flex: 1 },
});
