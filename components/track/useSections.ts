import { createRef, useEffect, useEffectEvent, useState } from 'react';
import type { ScrollView, View } from 'react-native';

import { useReduceMotion } from '@/hooks/useReduceMotion';
import type { VitalSection } from '@/lib/health/metric-cards';
import { kv } from '@/lib/kv';

export const PAGES = ['nutrition', 'health'] as const;
export type TrackPage = (typeof PAGES)[number];
type SectionName = VitalSection | 'tdee';
/** Names the section that another part of the app wants to be shown. */
const REQUEST_KEY = 'track_navigate_section';
const LOOK_MS = 100;
/** After so many looks at the same place the section stays there. */
const STEADY_LOOKS = 10;
/** Without a value there is no such section. */
const MOST_LOOKS = 200;

const ALL_OPEN: Record<VitalSection, boolean> = {
  glucose: true,
  cardiovascular: true,
  sleep: true,
  body: true,
};
const isVital = (name: string): name is VitalSection => name in ALL_OPEN;

const pageOf = (section: string): TrackPage => (section === 'tdee' ? 'nutrition' : 'health');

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

/**
 * Which page is on show, which sections of it are open, and where they are. `ready`: the pages are there, and the user
 * looks at them.
 */
export function useSections(ready: boolean) {
  const [lists] = useState(createLists);
  const [page, setPage] = useState<TrackPage>('nutrition');
  const [open, setOpen] = useState(ALL_OPEN);
  const [starts] = useState(createStarts);
  const [anchors] = useState(createAnchors);

  /** The section that is being scrolled to */
  const [wanted, setWanted] = useState<SectionName | null>(null);
  const still = useReduceMotion();

  const answerRequest = useEffectEvent(() => {
    const name = kv.get(REQUEST_KEY);
    if (!name) return;
    kv.remove(REQUEST_KEY);
    setPage(pageOf(name));
    if (isVital(name)) setOpen((sections) => ({ ...sections, [name]: true }));
    if (isVital(name) || name === 'tdee') setWanted(name);
  });
  useEffect(() => {
    if (!ready) return;
    const timer = setTimeout(() => answerRequest());
    return () => clearTimeout(timer);
  }, [ready]);

  // What lies around the section may still be loading: whenever it has moved or grown it is scrolled to again.
  useEffect(() => {
    if (!wanted || !ready) return;
    const target = pageOf(wanted);
    let place = '';
    let steady = 0;
    let looks = 0;
    const timer = setInterval(() => {
      looks += 1;
      if (steady === STEADY_LOOKS || looks === MOST_LOOKS) return setWanted(null);
      const start = starts[target].current;
      if (!start) return;
      anchors[wanted].current?.measureLayout(start, (_x, y, _width, height) => {
        const now = `${y} ${height}`;
        steady = now === place ? steady + 1 : 0;
        if (now !== place) lists[target].current?.scrollTo({ y, animated: !still });
        place = now;
      });
    }, LOOK_MS);
    return () => clearInterval(timer);
  }, [wanted, ready, still, lists, starts, anchors]);

  return {
    lists,
    starts,
    page,
    setPage: (next: TrackPage) => {
      setWanted(null);
      setPage(next);
    },
    open,
    toggle: (section: VitalSection) =>
      setOpen((sections) => ({ ...sections, [section]: !sections[section] })),
    /** The views that can be scrolled to */
    anchors,
  };
}

export type Sections = ReturnType<typeof useSections>;

/** What a page needs of its sections. It stays the same while the pages are turned. */
export type SectionState = Pick<Sections, 'open' | 'toggle' | 'anchors'>;
