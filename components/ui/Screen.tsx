import { useRouter } from 'expo-router';
import { BottomTabBarHeightContext } from 'expo-router/js-tabs';
import { useContext, useEffect, useRef, type ReactNode, type RefObject } from 'react';
import {
  ScrollView,
  StyleSheet,
  View,
  type ScrollViewProps,
  type StyleProp,
  type ViewStyle,
} from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import type { TextTone } from '@/components/ui/AppText';
import { RefreshResultToast, RefreshSpinner, usePullRefresh } from '@/components/ui/PullRefresh';
import { ScreenHeader } from '@/components/ui/ScreenHeader';
import { Space } from '@/constants/theme';
import { useColors } from '@/hooks/useTheme';
import { RefreshControl } from '@/lib/platform/refresh-control';
import { onScrollToTop, type ScrollableTab } from '@/lib/tab-events';

interface Props {
  /**
   * Gives the page a header, with a back button unless the page is a tab. Without a title the content starts
   * under the status bar, for pages that bring a coloured header.
   */
  title?: string;
  titleTone?: TextTone;
  /** A few buttons at the right of the header. */
  actions?: ReactNode;
  /** Called instead of returning to the previous page. */
  onBack?: () => void;
  /** False for content that scrolls itself, such as a long list. */
  scrolls?: boolean;
  /** Called when the user pulls the content down. It fails by throwing or by returning false. */
  refresh?: () => Promise<unknown>;
  /** The page's tab: pressing it again scrolls the content to the top. */
  tab?: ScrollableTab;
  scrollRef?: RefObject<ScrollView | null>;
  onScroll?: ScrollViewProps['onScroll'];
  /** Stays in view below the content. */
  footer?: ReactNode;
  children: ReactNode;
  /** Style of the content. */
  style?: StyleProp<ViewStyle>;
}

const nothing = async () => {};

/** The frame of a page, in a tab or above the tabs: background, header, safe areas, scrolling, pull-to-refresh. */
export function Screen(props: Props) {
  const { title, actions, scrolls = true, footer, children, style } = props;
  const colors = useColors();
  const router = useRouter();
  const insets = useSafeAreaInsets();
  const inTab = useContext(BottomTabBarHeightContext) !== undefined;
  // The tab bar already leaves room for the system's bar.
  const bottom = inTab ? 0 : insets.bottom;
  // A page opened from a link has no previous page.
  const goBack = props.onBack ?? (() => (router.canGoBack() ? router.back() : router.replace('/')));

  return (
    <View style={[styles.screen, { backgroundColor: colors.page }]}>
      {title !== undefined && (
        <ScreenHeader
          title={title}
          titleTone={props.titleTone}
          onBack={inTab ? props.onBack : goBack}
          actions={actions}
          style={{ marginTop: insets.top }}
        />
      )}
      {scrolls ? (
        <Scroller {...props} bottom={footer ? 0 : bottom} />
      ) : (
        <View style={[styles.rest, { paddingBottom: footer ? 0 : bottom }, style]}>{children}</View>
      )}
      {footer && <View style={{ paddingBottom: bottom }}>{footer}</View>}
    </View>
  );
}

function Scroller({
  title,
  refresh,
  tab,
  scrollRef,
  onScroll,
  children,
  style,
  bottom,
}: Props & { bottom: number }) {
  const colors = useColors();
  const { top } = useSafeAreaInsets();
  const ownRef = useRef<ScrollView>(null);
  const scroller = scrollRef ?? ownRef;
  const pull = usePullRefresh(refresh ?? nothing);
  // On a coloured header the white spinner takes over from that of the pull control.
  const ownHeader = title === undefined;

  useEffect(
    () => tab && onScrollToTop(tab, () => scroller.current?.scrollTo({ y: 0, animated: true })),
    [tab, scroller],
  );

  return (
    <>
      <ScrollView
        ref={scroller}
        style={styles.rest}
        contentContainerStyle={[
          styles.content,
          !ownHeader && styles.padded,
          { paddingBottom: bottom + Space.xl },
          style,
        ]}
        keyboardShouldPersistTaps="handled"
        keyboardDismissMode="on-drag"
        scrollEventThrottle={16}
        onScroll={onScroll}
        refreshControl={
          refresh && (
            <RefreshControl
              refreshing={pull.refreshing && !ownHeader}
              enabled={!pull.refreshing || !ownHeader}
              onRefresh={pull.onRefresh}
              tintColor={colors.tint}
              colors={[colors.tint]}
              progressViewOffset={ownHeader ? top : 0}
            />
          )
        }
      >
        {children}
      </ScrollView>
      {refresh && (
        <>
          <RefreshSpinner active={pull.refreshing && ownHeader} />
          <RefreshResultToast result={pull.refreshResult} fade={pull.refreshFade} />
        </>
      )}
    </>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1 },
  rest: { flex: 1 },
  content: { flexGrow: 1 },
  padded: { padding: Space.l, gap: Space.m },
});
