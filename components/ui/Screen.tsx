import { BottomTabBarHeightContext } from 'expo-router/js-tabs';
import {
  useContext,
  useDeferredValue,
  useEffect,
  useRef,
  useState,
  type ReactNode,
  type RefObject,
} from 'react';
import {
  ScrollView,
  StyleSheet,
  View,
  type ScrollViewProps,
  type StyleProp,
  type ViewStyle,
} from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { AboveKeyboard } from '@/components/ui/AboveKeyboard';
import type { TextTone } from '@/components/ui/AppText';
import { BrandGradient } from '@/components/ui/BrandGradient';
import { notePageMove } from '@/components/ui/page-moving';
import { RefreshResultToast, RefreshSpinner, usePullRefresh } from '@/components/ui/PullRefresh';
import { ScreenHeader } from '@/components/ui/ScreenHeader';
import { BRAND, Space } from '@/constants/theme';
import { useGoBack } from '@/hooks/useGoBack';
import { useRoomBelowField } from '@/hooks/useRoomBelowField';
import { useColors } from '@/hooks/useTheme';
import { hidesKeyboardOnDrag } from '@/lib/platform/keyboard';
import { RefreshControl } from '@/lib/platform/refresh-control';
import { onScrollToTop, type ScrollableTab } from '@/lib/tab-events';

interface FrameProps {
  /**
   * Gives the page a header, with a back button unless the page is a tab. Without a title the page begins at the top
   * edge, behind the status bar.
   */
  title?: string;
  titleTone?: TextTone;
  /** A few `HeaderButton`s at the right of the title. */
  actions?: ReactNode;
  /** Called instead of returning to the previous page. */
  onBack?: () => void;
  /** False if the children scroll by themselves, as a long list or several `ScreenBody`s side by side do. */
  scrolls?: boolean;
  /** Stays in view below the content. */
  footer?: ReactNode;
}

interface BodyProps {
  /** A header in the colours of the brand that reaches up to the top edge and scrolls away with the content. */
  header?: ReactNode;
  /** Called when the user pulls the content down. It fails by throwing or by returning false. */
  refresh?: () => Promise<unknown>;
  /** The page's tab: pressing it again scrolls the content to the top. */
  tab?: ScrollableTab;
  scrollRef?: RefObject<ScrollView | null>;
  onScroll?: ScrollViewProps['onScroll'];
  children: ReactNode;
  /** Style of the content below the header. */
  style?: StyleProp<ViewStyle>;
}

/** The frame of a page, in a tab or above the tabs: background, header, safe areas and scrolling content. */
export function Screen({
  title,
  titleTone,
  actions,
  onBack,
  scrolls = true,
  footer,
  ...body
}: FrameProps & BodyProps) {
  const colors = useColors();
  const goBack = useGoBack();
  const { top, bottom } = useSafeAreaInsets();
  const tabBar = useContext(BottomTabBarHeightContext);
  const inTab = tabBar !== undefined;
  // A page above the tabs first renders only its header and then the rest at a lower priority, so that it opens at
  // once.
  const whole = useDeferredValue(true, inTab);
  return (
    // The tab bar already leaves room for the system's bar.
    <AboveKeyboard bottom={inTab ? 0 : bottom} below={tabBar} style={{ backgroundColor: colors.page }}>
      {title !== undefined && (
        <ScreenHeader
          title={title}
          titleTone={titleTone}
          onBack={onBack ?? (inTab ? undefined : goBack)}
          actions={actions}
          style={{ marginTop: top }}
        />
      )}
      {whole && (
        <>
          {scrolls ? <ScreenBody {...body} /> : body.children}
          {footer}
        </>
      )}
    </AboveKeyboard>
  );
}

const nothing = async () => {};

/** The scrolling content of a page. */
export function ScreenBody({ header, refresh, tab, scrollRef, onScroll, children, style }: BodyProps) {
  const colors = useColors();
  const { top } = useSafeAreaInsets();
  const ownRef = useRef<ScrollView>(null);
  const scroller = scrollRef ?? ownRef;
  const pull = usePullRefresh(refresh ?? nothing);
  const { onLayout, ...room } = useRoomBelowField(scroller);
  const [headerHeight, setHeaderHeight] = useState(0);
  /** What has scrolled behind the status bar. Null at the top of the page, and always if there is no `header`. */
  const [beneathBar, setBeneathBar] = useState<'header' | 'content' | null>(null);

  useEffect(
    () => tab && onScrollToTop(tab, () => scroller.current?.scrollTo({ y: 0, animated: true })),
    [tab, scroller],
  );

  return (
    <>
      <ScrollView
        ref={scroller}
        style={styles.fill}
        contentContainerStyle={styles.content}
        keyboardShouldPersistTaps="handled"
        {...hidesKeyboardOnDrag}
        showsVerticalScrollIndicator={!header}
        scrollEventThrottle={16}
        onScroll={(event) => {
          notePageMove();
          const { y } = event.nativeEvent.contentOffset;
          if (header) setBeneathBar(y <= 0 ? null : y > headerHeight - top ? 'content' : 'header');
          onScroll?.(event);
        }}
        {...room}
        onLayout={(event) => {
          notePageMove();
          onLayout(event);
        }}
        onContentSizeChange={notePageMove}
        refreshControl={
          refresh && (
            <RefreshControl
              // On a coloured header the white `RefreshSpinner` is shown instead.
              refreshing={pull.refreshing && !header}
              onRefresh={pull.onRefresh}
              tintColor={colors.tint}
              colors={[colors.tint]}
              progressViewOffset={header ? top : 0}
            />
          )
        }
      >
        {header && (
          <View onLayout={({ nativeEvent }) => setHeaderHeight(nativeEvent.layout.height)}>{header}</View>
        )}
        <View style={[styles.body, style]}>{children}</View>
      </ScrollView>
      {beneathBar && (
        <View style={[styles.bar, { height: top, backgroundColor: colors.page }]}>
          {beneathBar === 'header' && (
            <BrandGradient diagonal colors={BRAND} style={{ height: headerHeight }} />
          )}
        </View>
      )}
      {refresh && (
        <>
          {header && <RefreshSpinner active={pull.refreshing} />}
          <RefreshResultToast result={pull.refreshResult} fade={pull.refreshFade} />
        </>
      )}
    </>
  );
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
  content: { flexGrow: 1 },
  bar: { position: 'absolute', top: 0, left: 0, right: 0, overflow: 'hidden', pointerEvents: 'none' },
  body: { flexGrow: 1, padding: Space.l, paddingBottom: Space.xl, gap: Space.m },
});
