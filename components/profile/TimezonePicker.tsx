import { useRef, useState } from 'react';
import { Pressable, type SectionList, StyleSheet, useWindowDimensions, View } from 'react-native';

import { searchTimezones, type TimezoneSection, timezoneSections } from '@/components/profile/timezone-list';
import { AppText } from '@/components/ui/AppText';
import { BottomSheet, BottomSheetSectionList } from '@/components/ui/BottomSheet';
import { Icon } from '@/components/ui/Icon';
import { ScreenHeader } from '@/components/ui/ScreenHeader';
import { SearchField } from '@/components/ui/SearchField';
import { SheetBody } from '@/components/ui/SheetBody';
import type { TimezoneCity } from '@/constants/timezones';
import { Space } from '@/constants/theme';
import { useLanguage, useTexts } from '@/hooks/useTexts';
import { useColors } from '@/hooks/useTheme';
import { dismissKeyboard } from '@/lib/platform/keyboard';

/** How much of the list is visible above the chosen city, in points. */
const ABOVE = 110;
/** More cells than the list has, including a header and a footer for each section. */
const CELLS = 250;

interface Props {
  visible: boolean;
  /** "system" or an IANA zone. */
  value: string;
  /** The phone's own zone. */
  system: string;
  onConfirm: (timezone: string) => void;
  /** The parent must hide the sheet here and in `onConfirm`, because the sheet does not do so itself. */
  onClose: () => void;
}

/** Finds a time zone by its city. */
export function TimezonePicker({ visible, value, system, onConfirm, onClose }: Props) {
  const t = useTexts();
  const locale = useLanguage();
  const { height } = useWindowDimensions();
  // The search text is kept when the sheet is closed without a choice.
  const [query, setQuery] = useState('');
  const close = () => {
    dismissKeyboard();
    onClose();
  };
  const sections = searchTimezones(timezoneSections(value, locale, system), query);
  return (
    <BottomSheet visible={visible} onClose={close} label={t.selectTimezone} dimOpacity={0.4}>
      <SheetBody style={{ height: height - 60 }}>
        <ScreenHeader title={t.selectTimezone} onClose={close} style={styles.header} />
        <SearchField
          value={query}
          onChangeText={setQuery}
          placeholder={t.searchTimezonePlaceholder}
          style={styles.search}
        />
        <Cities
          sections={sections}
          value={value}
          onPick={(timezone) => {
            dismissKeyboard();
            onConfirm(timezone);
            setQuery('');
          }}
        />
      </SheetBody>
    </BottomSheet>
  );
}

interface CitiesProps {
  sections: readonly TimezoneSection[];
  value: string;
  onPick: (timezone: string) => void;
}

/** The list of cities. It opens at the chosen one. */
function Cities({ sections, value, onPick }: CitiesProps) {
  const t = useTexts();
  const locale = useLanguage();
  const list = useRef<SectionList<TimezoneCity, TimezoneSection>>(null);
  const arrived = useRef(false);

  const showChosen = () => {
    if (arrived.current) return;
    arrived.current = true;
    const rowOf = ({ data }: TimezoneSection) => data.findIndex(({ iana }) => iana === value);
    const sectionIndex = sections.findIndex((section) => rowOf(section) >= 0);
    // The phone's own zone is in the first section, which needs no scrolling.
    if (sectionIndex <= 0) return;
    // The heading is the section's first item.
    const itemIndex = rowOf(sections[sectionIndex]) + 1;
    list.current?.scrollToLocation({ sectionIndex, itemIndex, viewOffset: ABOVE, animated: false });
  };

  return (
    <BottomSheetSectionList
      ref={list}
      role="radiogroup"
      aria-label={t.selectTimezone}
      sections={sections}
      keyExtractor={({ iana }) => iana}
      // All cells are rendered at once, because a list can only scroll to what it has laid out.
      initialNumToRender={CELLS}
      onContentSizeChange={showChosen}
      onScrollToIndexFailed={() => {
        arrived.current = false;
        requestAnimationFrame(showChosen);
      }}
      stickySectionHeadersEnabled
      keyboardShouldPersistTaps="handled"
      renderSectionHeader={({ section }) => <Heading title={section.title} />}
      renderItem={({ item }) => (
        <City
          city={item}
          name={item[locale]}
          selected={item.iana === value}
          onPress={() => onPick(item.iana)}
        />
      )}
    />
  );
}

function Heading({ title }: { title: string }) {
  const { background } = useColors();
  if (title === '') return null;
  return (
    <AppText
      role="heading"
      size="small"
      tone="muted"
      weight="semiBold"
      style={[styles.heading, { backgroundColor: background }]}
    >
      {title}
    </AppText>
  );
}

interface CityProps {
  city: TimezoneCity;
  name: string;
  selected: boolean;
  onPress: () => void;
}

function City({ city, name, selected, onPress }: CityProps) {
  const colors = useColors();
  const system = city.iana === 'system';
  return (
    <Pressable
      role="radio"
      aria-label={name}
      aria-checked={selected}
      onPress={onPress}
      style={[styles.city, system && [styles.system, { borderColor: colors.border }]]}
    >
      {system && <Icon name="globe" color={colors.icon} />}
      <View style={styles.name}>
        <AppText tone={selected ? 'accent' : 'text'} weight={selected ? 'bold' : 'regular'}>
          {name}
        </AppText>
      </View>
      {selected && <Icon name="check" color={colors.tint} />}
    </Pressable>
  );
}

const styles = StyleSheet.create({
  header: { paddingHorizontal: 0, borderBottomWidth: 0 },
  search: { marginBottom: Space.s },
  heading: { paddingTop: Space.m, paddingBottom: Space.xs },
  city: { flexDirection: 'row', alignItems: 'center', gap: Space.m, minHeight: 44 },
  system: { minHeight: 54, borderBottomWidth: StyleSheet.hairlineWidth },
  name: { flex: 1, paddingVertical: Space.s },
});
