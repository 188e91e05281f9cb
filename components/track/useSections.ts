import { createRef, useEffect, useEffectEvent, useRef, useState } from 'react';
import type { ScrollView, View } from 'react-native';

import { followSection } from '@/components/track/follow-section';
import { useReduceMotion } from '@/hooks/useReduceMotion';
import type { VitalSection } from '@/lib/health/metric-cards';
import { kv } from '@/lib/kv';

export const PAGES = ['nutrition', 'health'] as const;
export type TrackPage = (typeof PAGES)[number];
/**
 * A section whose name is stored under this key is shown at the next visit. The app itself does not store one at
 * present.
 */
const REQUEST_KEY = 'track_navigate_section';

const ALL_OPEN: Record<VitalSection, boolean> = {
  glucose: true,
  cardiovascular: true,
  sleep: true,
  body: true,
};
const isVital = (name: string): name is VitalSection => name in ALL_OPEN;

const createLists = () => ({ nutrition: createRef<ScrollView>(), health: createRef<ScrollView>() });
/** Where the content of each page begins */
const createStarts = () => ({ nutrition: createRef<View>(), health: createRef<View>() });
const createAnchors = () => ({
  tdee: createRef<View>(),
  glucose: createRef<View>(),
  cardiovascular: createRef<View>(),
  sleep: createRef<View>(),
  body: createRef<View>(),
});

interface Props {
  /** Whether the user sees the screen. */
  focused: boolean;
  /** Whether the day is still being read. */
  loading: boolean;
}

/** The page that is shown, the sections that are open, and refs for scrolling to them. */
export function useSections({ focused, loading }: Props) {
  const [lists] = useState(createLists);
  const [page, setPage] = useState<TrackPage>('nutrition');
  const [open, setOpen] = useState(ALL_OPEN);
  const [starts] = useState(createStarts);
  const [anchors] = useState(createAnchors);
  const still = useReduceMotion();
  const unfollow = useRef(() => {});

  const answerRequest = useEffectEvent(() => {
    const name = kv.get(REQUEST_KEY);
    if (!name) return;
    kv.remove(REQUEST_KEY);
    const target = name === 'tdee' ? 'nutrition' : 'health';
    setPage(target);
    if (isVital(name)) setOpen((sections) => ({ ...sections, [name]: true }));
    else if (name !== 'tdee') return;
    const place = { list: lists[target], start: starts[target], section: anchors[name] };
    unfollow.current = followSection(place, !still);
  });
  useEffect(() => {
    if (!focused || loading) return;
    const timer = setTimeout(() => answerRequest());
    return () => {
      clearTimeout(timer);
      unfollow.current();
    };
  }, [focused, loading]);

  // Another day is shown from its top.
  useEffect(() => {
    if (loading) for (const list of Object.values(lists)) list.current?.scrollTo({ y: 0, animated: false });
  }, [loading, lists]);

  return {
    lists,
    starts,
    page,
    setPage,
    open,
    toggle: (section: VitalSection) =>
      setOpen((sections) => ({ ...sections, [section]: !sections[section] })),
    /** The views that can be scrolled to */
    anchors,
  };
}

export type Sections = ReturnType<typeof useSections>;

/** The part that a page needs. It does not change when the user turns to the other page. */
export type SectionState = Pick<Sections, 'open' | 'toggle' | 'anchors'>;
