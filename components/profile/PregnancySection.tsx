import { useState } from 'react';

import { CardTitle } from '@/components/profile/CardTitle';
import { OnceOpened } from '@/components/profile/OnceOpened';
import { statusOf } from '@/components/profile/pregnancy-details';
import { texts } from '@/components/profile/texts';
import { usePregnancy } from '@/components/profile/usePregnancy';
import { Card } from '@/components/ui/Card';
import { lazyView } from '@/components/ui/lazyView';
import { ListRow } from '@/components/ui/ListRow';
import { useTexts } from '@/hooks/useTexts';
import type { ProfileRow } from '@/lib/tables/profile-row';

const PregnancySheet = lazyView(
  async () => (await import('@/components/profile/PregnancySheet')).PregnancySheet,
);
const PregnancyForm = lazyView(
  async () => (await import('@/components/profile/PregnancyForm')).PregnancyForm,
);

interface Props {
  /** Writes these columns of the profile. */
  onUpdate: (patch: Partial<ProfileRow>) => Promise<unknown>;
  /** Returns the rows without a card, for a card of the parent. */
  inline?: boolean;
  /** Shows one row that opens the details, instead of the form. */
  readOnly?: boolean;
  /** Opens the screen on which the details are changed. */
  onRequestEdit?: () => void;
}

/** Shows whether the user is pregnant or breastfeeding, with the details. */
export function PregnancySection({ onUpdate, inline, readOnly, onRequestEdit }: Props) {
  const t = useTexts();
  const content = readOnly ? (
    <Summary onRequestEdit={onRequestEdit} />
  ) : (
    <PregnancyForm onUpdate={onUpdate} />
  );
  if (inline) return content;
  return (
    <>
      <CardTitle title={t.reproductiveSection} about={t.reproductiveSectionNote} />
      <Card flush>{content}</Card>
    </>
  );
}

function Summary({ onRequestEdit }: Pick<Props, 'onRequestEdit'>) {
  const t = useTexts(texts);
  const profile = usePregnancy();
  const [open, setOpen] = useState(false);
  return (
    <>
      <ListRow
        label={t.reproductiveMode}
        value={statusOf(profile, t)}
        valueLines={2}
        onPress={() => setOpen(true)}
      />
      <OnceOpened open={open}>
        <PregnancySheet
          visible={open}
          onClose={() => setOpen(false)}
          onRequestEdit={() => {
            setOpen(false);
            onRequestEdit?.();
          }}
        />
      </OnceOpened>
    </>
  );
}
