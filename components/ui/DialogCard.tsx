import { BlurView } from 'expo-blur';
import { LinearGradient } from 'expo-linear-gradient';
import { useState, type ReactElement, type ReactNode } from 'react';
import { ScrollView, StyleSheet, useWindowDimensions, View } from 'react-native';

import { AppText } from '@/components/ui/AppText';
import { BrandGradient } from '@/components/ui/BrandGradient';
import { Button } from '@/components/ui/Button';
import { Icon, type IconName } from '@/components/ui/Icon';
import { IconButton } from '@/components/ui/IconButton';
import { Backdrop, Overlay } from '@/components/ui/Overlay';
import { fade, Radius, Space } from '@/constants/theme';
import { useKeyboardCover } from '@/hooks/useKeyboardCover';
import { useTexts } from '@/hooks/useTexts';
import { useColors, useColorScheme } from '@/hooks/useTheme';
import { unitLength } from '@/lib/utils/text-width';

export interface DialogAction {
  label: string;
  onPress: () => void;
  /** `main` is the suggested step. An action without a kind is one of several equal choices. */
  kind?: 'main' | 'danger' | 'cancel';
  busy?: boolean;
  disabled?: boolean;
}

interface Props {
  visible: boolean;
  /** Called by the back key and by a press beside the card. The parent then hides the dialog. */
  onClose: () => void;
  title: string;
  /** A short line between the icon and the title that says what kind of text this is. */
  eyebrow?: string;
  /** Shown above the title. An icon name is drawn on a round badge. */
  icon?: IconName | ReactElement;
  actions: readonly DialogAction[];
  /** The dialog needs an answer, so a press beside the card does not close it. */
  asks?: boolean;
  /** Adds a close button, for a dialog in which every other button is an answer. */
  cross?: boolean;
  /** A text field. Unlike the children it does not scroll, and stays in view above the keyboard. */
  field?: ReactNode;
  children?: ReactNode;
}

/** The frame of all dialogs: a card over the blurred screen. Its content scrolls, its buttons stay in view. */
export function DialogCard({ visible, onClose, asks = false, cross = false, ...content }: Props) {
  const dark = useColorScheme() === 'dark';
  return (
    <Overlay visible={visible} onClose={onClose} label={content.title} fade dialog>
      <BlurView intensity={30} tint={dark ? 'dark' : 'light'} style={StyleSheet.absoluteFill} />
      <Backdrop color="rgba(0,0,0,0.35)" onPress={asks ? undefined : onClose} />
      <Middle>
        <Content {...content} onCross={cross ? onClose : undefined} />
      </Middle>
    </Overlay>
  );
}

function Middle({ children }: { children: ReactNode }) {
  return <View style={[styles.center, { marginBottom: useKeyboardCover() }]}>{children}</View>;
}

interface ContentProps extends Omit<Props, 'visible' | 'onClose' | 'asks' | 'cross'> {
  onCross?: () => void;
}

function Content({ title, eyebrow, icon, actions, field, onCross, children }: ContentProps) {
  const t = useTexts();
  const colors = useColors();
  const most = useWindowDimensions().height * 0.86;
  const { stacked, inContent, below } = arrange(actions);
  const [areaHeight, setAreaHeight] = useState(0);
  const [contentHeight, setContentHeight] = useState(0);
  const [readToEnd, setReadToEnd] = useState(false);
  const scrollable = areaHeight > 0 && contentHeight > areaHeight + 1;

  return (
    <View style={[styles.card, { backgroundColor: colors.card, maxHeight: most }]}>
      <BrandGradient style={styles.strip} />
      <View style={styles.shrink}>
        <ScrollView
          style={{ maxHeight: Math.max(160, most - 120) }}
          contentContainerStyle={styles.content}
          keyboardShouldPersistTaps="handled"
          showsVerticalScrollIndicator={scrollable}
          bounces={scrollable}
          tabIndex={scrollable ? 0 : undefined}
          overScrollMode={scrollable ? 'auto' : 'never'}
          scrollEventThrottle={32}
          onLayout={(event) => setAreaHeight(event.nativeEvent.layout.height)}
          onContentSizeChange={(_, height) => {
            setContentHeight(height);
            setReadToEnd(false);
          }}
          onScroll={({ nativeEvent: { contentOffset, contentSize, layoutMeasurement } }) => {
            if (contentOffset.y + layoutMeasurement.height >= contentSize.height - 8) setReadToEnd(true);
          }}
        >
          {typeof icon === 'string' ? (
            <BrandGradient diagonal style={styles.badge}>
              <Icon name={icon} size={22} color={colors.onAccent} />
            </BrandGradient>
          ) : (
            icon
          )}
          {eyebrow && (
            <AppText size="caption" weight="semiBold" tone="accent">
              {eyebrow}
            </AppText>
          )}
          <AppText role="heading" size="title" balanced style={styles.title}>
            {title}
          </AppText>
          {icon && <View style={[styles.divider, { backgroundColor: colors.border }]} />}
          {children}
          {inContent.map((action, index) => (
            <Action key={index} {...action} />
          ))}
        </ScrollView>
        {scrollable && !readToEnd && (
          <LinearGradient
            pointerEvents="none"
            colors={[fade(colors.card, 0), colors.card, colors.card]}
            style={styles.more}
          >
            <Icon name="angle-down" size={20} color={colors.icon} />
          </LinearGradient>
        )}
      </View>
      {onCross && <IconButton icon="times" label={t.close} onPress={onCross} style={styles.cross} />}
      <View style={styles.below}>
        {field}
        <View style={[styles.buttons, !stacked && styles.row]}>
          {below.map((action, index) => (
            <Action key={index} {...action} share={!stacked} />
          ))}
        </View>
      </View>
    </View>
  );
}

/** Two short buttons share a row, others are stacked. Long lists scroll with the content; only "cancel" stays in view. */
function arrange(actions: readonly DialogAction[]) {
  const stacked = actions.length > 2 || (actions.length === 2 && actions.some(isLong));
  if (!stacked) return { stacked, inContent: [], below: actions };
  const cancel = actions.filter((action) => action.kind === 'cancel');
  const others = actions.filter((action) => action.kind !== 'cancel');
  return actions.length > MOST_IN_VIEW
    ? { stacked, inContent: others, below: cancel }
    : { stacked, inContent: [], below: [...others, ...cancel] };
}

const MOST_IN_VIEW = 3;
const isLong = ({ label }: DialogAction) => unitLength(label) > 12;

function Action({ kind, share = false, ...button }: DialogAction & { share?: boolean }) {
  const look = kind === 'main' || kind === 'danger' ? kind : 'outline';
  return <Button {...button} kind={look} style={share ? styles.share : styles.full} />;
}

const styles = StyleSheet.create({
  center: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    padding: Space.xl,
    pointerEvents: 'box-none',
  },
  card: { width: '100%', maxWidth: 380, flexShrink: 1, borderRadius: Radius.dialog, overflow: 'hidden' },
  strip: { height: 4 },
  shrink: { flexShrink: 1 },
  content: {
    alignItems: 'center',
    gap: Space.m,
    paddingHorizontal: 20,
    paddingTop: 20,
    paddingBottom: Space.s,
  },
  badge: { width: 56, height: 56, borderRadius: 28, alignItems: 'center', justifyContent: 'center' },
  title: { textAlign: 'center' },
  cross: { position: 'absolute', top: Space.l, right: Space.m, width: 24, height: 24 },
  divider: { height: StyleSheet.hairlineWidth, alignSelf: 'stretch' },
  more: {
    position: 'absolute',
    left: 0,
    right: 0,
    bottom: 0,
    height: 40,
    alignItems: 'center',
    justifyContent: 'flex-end',
  },
  below: { gap: Space.l, paddingHorizontal: 20, paddingTop: Space.m, paddingBottom: 20 },
  buttons: { gap: Space.m },
  row: { flexDirection: 'row' },
  share: { flex: 1, paddingHorizontal: Space.s },
  full: { alignSelf: 'stretch' },
});
