/*
 * Shows the guide in a full-height sheet with a fixed header above scrolling sections. The parent
 * owns the visibility, and both the sheet and its header ask to close through the same onClose.
 * The title and the sections follow the app's language.
 */
import { StyleSheet, View } from 'react-native';

import { getGuide } from '@/components/jogging/guide-content';
import { texts } from '@/components/jogging/texts';
import { AppText } from '@/components/ui/AppText';
import { BottomSheet, BottomSheetScrollView } from '@/components/ui/BottomSheet';
import { ScreenHeader } from '@/components/ui/ScreenHeader';
import { Radius, Space } from '@/constants/theme';
import { useLanguage, useTexts } from '@/hooks/useTexts';

/** Presents the research on the exercise, with its sources. */
export function GuideModal({ visible, onClose }: { visible: boolean; onClose: () => void }) {
  const t = useTexts(texts);
  // The guide comes in two versions, so any language other than Chinese gets the second one.
  // Section titles serve as React keys below and must differ within a version.
  const zh = useLanguage() === 'zh';
  return (
    <BottomSheet visible={visible} onClose={onClose} label={t.guideTitle} fullHeight>
      <View style={styles.sheet}>
        <ScreenHeader title={t.guideTitle} onClose={onClose} />
        <BottomSheetScrollView contentContainerStyle={styles.content}>
          {getGuide(zh).map(({ title, body }) => (
            <View key={title} style={styles.section}>
              <AppText role="heading" aria-level={2} size="label" weight="bold">
                {title}
              </AppText>
              <AppText size="body">{body}</AppText>
            </View>
          ))}
        </BottomSheetScrollView>
      </View>
    </BottomSheet>
  );
}

/**
 * The sheet clips its content, since the header and the scrolling text would otherwise paint over
 * the rounded corners.
 */
const styles = StyleSheet.create({
  sheet: {
    flex: 1,
    overflow: 'hidden',
    borderTopLeftRadius: Radius.sheet,
    borderTopRightRadius: Radius.sheet,
    backgroundColor: '#ffffff',
  },
  content: { gap: Space.xl, padding: 20, paddingBottom: Space.xxl },
  section: { gap: 6 },
});
