import { createRef, useEffect, useEffectEvent, useRef, useState } from 'react';
import type { LayoutChangeEvent, ScrollView } from 'react-native';

import type { VitalSection } from '@/lib/health/metric-cards';
import { kv } from '@/lib/kv';

export const PAGES = ['nutrition', 'health'] as const;
export type TrackPage = (typeof PAGES)[number];
type Section = VitalSection | 'tdee';

/** Names the section that another part of the app wants to be shown. */
const REQUEST_KEY = 'track_navigate_section';
const OPEN_MS = 100;
const SCROLL_MS = 300;

const ALL_OPEN: Record<VitalSection, boolean> = {
  glucose: true,
  cardiovascular: true,
  sleep: true,
  body: true,
};
const isVital = (name: string): name is VitalSection => name in ALL_OPEN;

const createLists = () => ({ nutrition: createRef<ScrollView>(), health: createRef<ScrollView>() });

/**
 * Which page is on show, which sections of it are open, and where they are. `ready`: the pages are there, and the user
 * looks at them.
 */
export function useSections(ready: boolean) {
  const [lists] = useState(createLists);
  const [page, setPage] = useState<TrackPage>('nutrition');
  const [open, setOpen] = useState(ALL_OPEN);
  const offsets = useRef<Partial<Record<Section, number>>>({});

  const answerRequest = useEffectEvent(() => {
    const name = kv.get(REQUEST_KEY);
    if (!name) return;
    kv.remove(REQUEST_KEY);
    const target = name === 'tdee' ? 'nutrition' : 'health';
    setPage(target);
    setTimeout(() => {
      if (isVital(name)) setOpen((sections) => ({ ...sections, [name]: true }));
      setTimeout(() => {
        const y = offsets.current[name as Section];
        if (y !== undefined) lists[target].current?.scrollTo({ y, animated: true });
      }, SCROLL_MS);
    }, OPEN_MS);
  });
  useEffect(() => {
    if (!ready) return;
    const timer = setTimeout(() => answerRequest());
    return () => clearTimeout(timer);
  }, [ready]);

  return {
    lists,
    page,
    setPage,
    open,
    toggle: (section: VitalSection) =>
      setOpen((sections) => ({ ...sections, [section]: !sections[section] })),
    noteSection:
      (section: Section) =>
      ({ nativeEvent }: LayoutChangeEvent): void => {
        offsets.current[section] = nativeEvent.layout.y;
      },
  };
}

/** What a page needs of its sections. It stays the same while the pages are turned. */
export type SectionState = Pick<ReturnType<typeof useSections>, 'open' | 'toggle' | 'noteSection'>;
export type NoteSection = SectionState['noteSection'];
