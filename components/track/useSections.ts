import { createRef, useEffect, useEffectEvent, useState } from 'react';
import type { ScrollView, View } from 'react-native';

import type { VitalSection } from '@/lib/health/metric-cards';
import { kv } from '@/lib/kv';

export const PAGES = ['nutrition', 'health'] as const;
export type TrackPage = (typeof PAGES)[number];
/** Names the section that another part of the app wants to be shown. */
const REQUEST_KEY = 'track_navigate_section';
const OPEN_MS = 100;
/** What lies around the section may still be loading the first time. */
const SCROLL_MS = [400, 1200];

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

  const scrollTo = (target: TrackPage, section: VitalSection | 'tdee') => {
    const show = () =>
      starts[target].current?.measureInWindow((_left, top) =>
        anchors[section].current?.measureInWindow((_x, y) =>
          lists[target].current?.scrollTo({ y: y - top, animated: true }),
        ),
      );
    for (const ms of SCROLL_MS) setTimeout(show, ms);
  };

  const answerRequest = useEffectEvent(() => {
    const name = kv.get(REQUEST_KEY);
    if (!name) return;
    kv.remove(REQUEST_KEY);
    const target = name === 'tdee' ? 'nutrition' : 'health';
    setPage(target);
    if (isVital(name)) setTimeout(() => setOpen((sections) => ({ ...sections, [name]: true })), OPEN_MS);
    if (isVital(name) || name === 'tdee') scrollTo(target, name);
  });
  useEffect(() => {
    if (!ready) return;
    const timer = setTimeout(() => answerRequest());
    return () => clearTimeout(timer);
  }, [ready]);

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

/** What a page needs of its sections. It stays the same while the pages are turned. */
export type SectionState = Pick<Sections, 'open' | 'toggle' | 'anchors'>;
