import { BlurView } from 'expo-blur';
import { LinearGradient } from 'expo-linear-gradient';
import { useState } from 'react';
import { ScrollView, StyleSheet, useWindowDimensions, View } from 'react-native';

import { AppText } from '@/components/ui/AppText';
import { BrandGradient } from '@/components/ui/BrandGradient';
import { Button, GradientButton } from '@/components/ui/Button';
import { Icon, type IconName } from '@/components/ui/Icon';
import { Backdrop, noFocusFrame, Overlay } from '@/components/ui/Overlay';
import { AppFonts } from '@/constants/theme';
import { useLastShown } from '@/hooks/useLastShown';
import { useColors, useColorScheme } from '@/hooks/useTheme';

interface Props {
  visible: boolean;
  /** The single button, the cancel button, a touch beside the card and the back key. The owner then hides the dialog. */
  onClose: () => void;
  title: string;
  body: string;
  /** A smaller note under the body. */
  sub?: string;
  warn?: string;
  ctaLabel?: string;
  icon?: IconName;
  /** With it the dialog asks: two buttons in place of one. */
  onConfirm?: () => void;
  confirmLabel?: string;
  cancelLabel?: string;
}

/** The app's one dialog for explanations and confirmations. */
export function InfoModal(props: Props) {
  const { visible, onClose } = props;
  const shown = useLastShown(visible, props);
  const dark = useColorScheme() === 'dark';
  return (
    <Overlay visible={visible} onClose={onClose} label={shown.title} fade>
      <BlurView intensity={30} tint={dark ? 'dark' : 'light'} style={StyleSheet.absoluteFill} />
      <Backdrop color="rgba(0,0,0,0.35)" onPress={onClose} />
      <View style={[styles.center, visible ? styles.open : styles.closing]}>
        {/* Made anew for each text, so that the hint of more to read starts afresh. */}
        <Card key={shown.body} {...shown} />
      </View>
    </Overlay>
  );
}

function Card({
  onClose,
  title,
  body,
  sub,
  warn,
  ctaLabel = 'OK',
  icon = 'info',
  onConfirm,
  confirmLabel = 'OK',
  cancelLabel = ctaLabel,
}: Props) {
  const colors = useColors();
  const dark = useColorScheme() === 'dark';
  const { height: windowHeight } = useWindowDimensions();
  const [areaHeight, setAreaHeight] = useState(0);
  const [contentHeight, setContentHeight] = useState(0);
  const [readToEnd, setReadToEnd] = useState(false);

  const surface = dark ? '#1c1c1e' : '#ffffff';
  const scrollable = areaHeight > 0 && contentHeight > areaHeight + 1;

  return (
    <View style={[styles.card, { backgroundColor: surface, maxHeight: windowHeight * 0.86 }]}>
      <BrandGradient style={styles.strip} />
      <View style={styles.shrink}>
        <ScrollView
          style={[noFocusFrame, { maxHeight: Math.max(160, windowHeight * 0.86 - 120) }]}
          contentContainerStyle={styles.content}
          showsVerticalScrollIndicator={scrollable}
          bounces={scrollable}
          overScrollMode={scrollable ? 'auto' : 'never'}
          scrollEventThrottle={32}
          onLayout={(event) => setAreaHeight(event.nativeEvent.layout.height)}
          onContentSizeChange={(_, height) => setContentHeight(height)}
          onScroll={({ nativeEvent: { contentOffset, contentSize, layoutMeasurement } }) => {
            if (contentOffset.y + layoutMeasurement.height >= contentSize.height - 8) setReadToEnd(true);
          }}
        >
          <BrandGradient diagonal style={styles.badge}>
            <Icon name={icon} size={22} color="#ffffff" />
          </BrandGradient>
          <AppText role="heading" style={[styles.title, { color: colors.text }]}>
            {title}
          </AppText>
          <View style={[styles.divider, { backgroundColor: colors.border }]} />
          <AppText style={[styles.body, { color: colors.text }]}>{body}</AppText>
          {sub ? <AppText style={[styles.sub, { color: colors.placeholder }]}>{sub}</AppText> : null}
          {warn ? (
            <View style={[styles.warn, dark && styles.warnDark]}>
              <Icon name="exclamation-triangle" size={14} color="#f59e0b" style={styles.warnIcon} />
              <AppText style={[styles.warnText, { color: dark ? '#fcd34d' : '#92400e' }]}>{warn}</AppText>
            </View>
          ) : null}
        </ScrollView>
        {scrollable && !readToEnd && (
          <LinearGradient pointerEvents="none" colors={[`${surface}00`, surface]} style={styles.more} />
        )}
      </View>
      <View style={styles.buttons}>
        {onConfirm ? (
          <>
            <Button kind="outline" label={cancelLabel} onPress={onClose} style={styles.half} />
            <GradientButton label={confirmLabel} onPress={onConfirm} style={styles.half} />
          </>
        ) : (
          <GradientButton label={ctaLabel} onPress={onClose} style={styles.half} />
        )}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  center: { flex: 1, alignItems: 'center', justifyContent: 'center', padding: 24 },
  open: { pointerEvents: 'box-none' },
  closing: { pointerEvents: 'none' },
  card: { width: '100%', maxWidth: 380, borderRadius: 20, overflow: 'hidden' },
  strip: { height: 4 },
  shrink: { flexShrink: 1 },
  content: { alignItems: 'center', paddingHorizontal: 24, paddingTop: 24, paddingBottom: 8 },
  badge: { width: 56, height: 56, borderRadius: 28, alignItems: 'center', justifyContent: 'center' },
  title: { fontSize: 18, fontFamily: AppFonts.bold, textAlign: 'center', marginTop: 14 },
  divider: { height: StyleSheet.hairlineWidth, alignSelf: 'stretch', marginVertical: 14 },
  body: { fontSize: 15, lineHeight: 23, alignSelf: 'stretch' },
  sub: { fontSize: 13, lineHeight: 19, fontStyle: 'italic', alignSelf: 'stretch', marginTop: 12 },
  warn: {
    flexDirection: 'row',
    alignSelf: 'stretch',
    gap: 8,
    marginTop: 14,
    padding: 12,
    borderRadius: 12,
    borderWidth: 1,
    borderColor: '#fcd34d',
    backgroundColor: '#fffbeb',
  },
  warnDark: { borderColor: '#92400e', backgroundColor: 'rgba(245,158,11,0.12)' },
  warnIcon: { marginTop: 3 },
  warnText: { flex: 1, fontSize: 13, lineHeight: 19 },
  more: { position: 'absolute', left: 0, right: 0, bottom: 0, height: 36 },
  buttons: { flexDirection: 'row', gap: 12, paddingHorizontal: 20, paddingTop: 12, paddingBottom: 20 },
  half: { flex: 1 },
});
