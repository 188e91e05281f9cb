/*
 * Builds the card with name, slogan, gender, sign-in addresses and, for some users, pregnancy. The
 * rows read their stored values with `useProfileField` and write changes through `save` from
 * `useSaves`. They skip the save when the choice equals what is stored.
 */
import { useState } from 'react';

import { AddressRows } from '@/components/profile/AddressRows';
import { ChoiceRow } from '@/components/profile/ChoiceRow';
import { PregnancySection } from '@/components/profile/PregnancySection';
import { useSaves } from '@/components/profile/SaveNotices';
import { texts } from '@/components/profile/texts';
import { useProfileField } from '@/components/profile/useProfileField';
import { Card } from '@/components/ui/Card';
import { ListRow } from '@/components/ui/ListRow';
import { SectionTitle } from '@/components/ui/SectionTitle';
import { TextInputSheet } from '@/components/ui/TextInputSheet';
import { useSetUp } from '@/components/ui/useSetUp';
import { useTexts } from '@/hooks/useTexts';
import { genderChange } from '@/lib/profile/gender';
import { clampUnits, NAME_MAX_UNITS, SLOGAN_MAX_UNITS } from '@/lib/utils/text-width';

export function BasicInfoCard() {
  const t = useTexts();
  return (
    <>
      <SectionTitle>{t.basicInfo}</SectionTitle>
      <Card flush>
        <TextRow
          column="full_name"
          label={t.nickname}
          placeholder={t.nicknamePlaceholder}
          maxUnits={NAME_MAX_UNITS}
        />
        <TextRow column="slogan" label={t.bio} placeholder={t.bioPlaceholder} maxUnits={SLOGAN_MAX_UNITS} />
        <GenderRow />
        <AddressRows />
        <Pregnancy />
      </Card>
    </>
  );
}

interface TextRowProps {
  /**
   * The same name is used to read the profile field and as the key of the saved change.
   */
  column: 'full_name' | 'slogan';
  label: string;
  placeholder: string;
  maxUnits: number;
}

function TextRow({ column, label, placeholder, maxUnits }: TextRowProps) {
  const t = useTexts();
  const { save } = useSaves();
  // An empty text counts as null, as it does in `confirm`, so clearing a field that is already
  // empty is no change.
  const stored = useProfileField(column) || null;
  const [open, setOpen] = useState(false);
  /** A text that could not be saved. The sheet opens with it the next time. */
  const [refused, setRefused] = useState<string | null>(null);
  // Unchanged text counts as saved without a call of `save`. If "Ann" is stored and saving "Anna"
  // fails, the row still says "Ann", but the sheet opens with "Anna" next time. A later success
  // clears `refused`, so that the stored text is used again.
  const confirm = async (typed: string) => {
    const text = clampUnits(typed, maxUnits) || null;
    const saved = text === stored || (await save({ [column]: text }));
    setRefused(saved ? null : text);
  };
  return (
    <>
      <ListRow label={label} value={stored ?? placeholder} onPress={() => setOpen(true)} />
      <TextInputSheet
        visible={open}
        title={label}
        initialValue={refused ?? stored ?? ''}
        placeholder={placeholder}
        confirmLabel={t.save}
        maxUnits={maxUnits}
        onConfirm={(typed) => void confirm(typed)}
        onClose={() => setOpen(false)}
      />
    </>
  );
}

/**
 * Without a stored gender the value is an empty string, which matches none of the options, and the
 * row shows the "not set" text instead.
 */
function GenderRow() {
  const t = useTexts(texts);
  const { save } = useSaves();
  const gender = useProfileField('gender');
  return (
    <ChoiceRow
      label={t.gender}
      options={[
        { key: 'male', label: t.male },
        { key: 'female', label: t.female },
        { key: 'other', label: t.otherGender },
      ]}
      value={gender ?? ''}
      valueLabel={gender ? undefined : t.notSet}
      onChoose={(chosen) => {
        // `genderChange` builds the change to save from the chosen key.
        if (chosen !== gender) void save(genderChange(chosen));
      }}
    />
  );
}

function Pregnancy() {
  const { save } = useSaves();
  const { open } = useSetUp();
  const woman = useProfileField('gender') === 'female';
  // The section is read-only here: a request to edit goes to `open` from `useSetUp`. For any other
  // gender, or none, the result is false, which React renders as nothing.
  return woman && <PregnancySection inline readOnly onUpdate={save} onRequestEdit={open} />;
}
