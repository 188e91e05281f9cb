import { createContext, useContext, useEffect, useState, type ReactElement } from 'react';
import {
  FlatList,
  ScrollView,
  SectionList,
  type FlatListProps,
  type NativeScrollEvent,
  type NativeSyntheticEvent,
  type ScrollViewProps,
  type SectionListProps,
} from 'react-native';
import { Gesture, GestureDetector, type PanGesture } from 'react-native-gesture-handler';
import type { SharedValue } from 'react-native-reanimated';

import { pullableAtTop } from '@/lib/platform/drag';

/** What a sheet shares with the lists inside it. */
export const SheetContext = createContext<{ pan: PanGesture; atTop: SharedValue<boolean> } | null>(null);

type ScrollProps = Pick<ScrollViewProps, 'onScroll' | 'contentContainerStyle'>;

/** Tells the sheet whether the list rests at its top: only then does a downward drag move the sheet. */
function useSheetScroll({ onScroll, contentContainerStyle }: ScrollProps) {
  const sheetAtTop = useContext(SheetContext)?.atTop;
  const [atTop, setAtTop] = useState(true);

  useEffect(() => {
    sheetAtTop?.set(true);
    // The content that replaces the list may have no list of its own.
    return () => sheetAtTop?.set(true);
  }, [sheetAtTop]);

  return {
    scrollEventThrottle: 16,
    contentContainerStyle: [contentContainerStyle, sheetAtTop && atTop && pullableAtTop],
    onScroll: (event: NativeSyntheticEvent<NativeScrollEvent>) => {
      const top = event.nativeEvent.contentOffset.y <= 0;
      sheetAtTop?.set(top);
      setAtTop(top);
      onScroll?.(event);
    },
  };
}

/** Lets the list scroll and the sheet follow the finger in one and the same drag. */
function AlongWithSheet({ children }: { children: ReactElement }) {
  const sheet = useContext(SheetContext);
  if (!sheet) return children;
  return (
    <GestureDetector gesture={Gesture.Native().simultaneousWithExternalGesture(sheet.pan)}>
      {children}
    </GestureDetector>
  );
}

/** The lists for use inside a sheet. Outside of one they are plain lists. */
export function BottomSheetScrollView(props: ScrollViewProps & { ref?: React.Ref<ScrollView> }) {
  const scroll = useSheetScroll(props);
  return (
    <AlongWithSheet>
      <ScrollView {...props} {...scroll} />
    </AlongWithSheet>
  );
}

export function BottomSheetFlatList<Item>(props: FlatListProps<Item> & { ref?: React.Ref<FlatList<Item>> }) {
  const scroll = useSheetScroll(props);
  return (
    <AlongWithSheet>
      <FlatList {...props} {...scroll} />
    </AlongWithSheet>
  );
}

export function BottomSheetSectionList<Item, Section>(
  props: SectionListProps<Item, Section> & { ref?: React.Ref<SectionList<Item, Section>> },
) {
  const scroll = useSheetScroll(props);
  return (
    <AlongWithSheet>
      <SectionList {...props} {...scroll} />
    </AlongWithSheet>
  );
}
