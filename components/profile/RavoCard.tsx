/*
 * Shows the rows for automatic listening, its sensitivity, the transition sound and the automatic
 * end. Each row reads its own preference, stored as a string, and writes through useSaves, which
 * also flashes the result, so the card belongs inside SaveNotices. An unset preference is shown as
 * its default, and nothing is written until the user changes something.
 */
import { useState } from 'react';

import { CardTitle } from '@/components/profile/CardTitle';
import { ChoiceRow } from '@/components/profile/ChoiceRow';
import { useSaves } from '@/components/profile/SaveNotices';
import { texts } from '@/components/profile/texts';
import { usePreference } from '@/components/profile/useProfileField';
import { Card } from '@/components/ui/Card';
import { InfoModal } from '@/components/ui/InfoModal';
import { fmt } from '@/constants/i18n';
import { useTexts } from '@/hooks/useTexts';

/** Settings for how Ravo listens. */
export function RavoCard() {
  const t = useTexts();
  // Turning this off only removes the sensitivity row. Its two preferences stay stored and show
  // again when listening is turned back on.
  const listens = usePreference('ravo_auto_listen') === 'true';
  return (
    <>
      <CardTitle title={t.ravoSettings} about={t.ravoSettingsNote} />
      <Card flush>
        <SwitchRow preference="ravo_auto_listen" label={t.ravoAutoListen} about={t.ravoAutoListenDesc} />
        {listens && <SensitivityRow />}
        <SwitchRow
          preference="ravo_transition_sound"
          label={t.ravoTransitionSound}
          about={t.ravoTransitionSoundDesc}
        />
        <AutoEndRow />
      </Card>
    </>
  );
}

interface SwitchProps {
  /** A setting that is off by default. */
  preference: 'ravo_auto_listen' | 'ravo_transition_sound';
  label: string;
  about: string;
}

/**
 * Stores the strings 'true' and 'false', not booleans. Anything other than 'true', including an
 * unset preference, is shown as off, which agrees with the standard passed to the row.
 */
function SwitchRow({ preference, label, about }: SwitchProps) {
  const t = useTexts();
  const { savePreference } = useSaves();
  return (
    <ChoiceRow
      label={label}
      info={{ title: label, body: about }}
      options={[
        { key: 'true', label: t.toggleOn },
        { key: 'false', label: t.toggleOff },
      ]}
      value={usePreference(preference) === 'true' ? 'true' : 'false'}
      standard="false"
      onChoose={(chosen) => savePreference(preference, chosen)}
    />
  );
}

/** How long the sheet takes to slide out. The dialog opens after that. */
const SHEET_GONE_MS = 280;

/**
 * Edits two preferences from one row: the sensitivity as the choice and the keep-alive as a toggle
 * in the footer. A stored sensitivity other than 'low' or 'high' is shown as 'medium'.
 */
function SensitivityRow() {
  const t = useTexts();
  const { savePreference } = useSaves();
  const stored = usePreference('ravo_silence_sensitivity');
  // On unless 'false' is stored, the reverse of SwitchRow. An unset value therefore reads as true,
  // and the first toggle writes 'false'.
  const keepAlive = usePreference('ravo_vad_keepalive') !== 'false';
  const [explained, setExplained] = useState(false);
  return (
    <>
      <ChoiceRow
        label={t.ravoSilenceSensitivity}
        info={{ title: t.ravoSilenceSensitivity, body: t.ravoSilenceSensitivityDesc }}
        options={[
          { key: 'low', label: t.ravoSensitivityLow },
          { key: 'medium', label: t.ravoSensitivityMedium },
          { key: 'high', label: t.ravoSensitivityHigh },
        ]}
        value={stored === 'low' || stored === 'high' ? stored : 'medium'}
        standard="medium"
        onChoose={(chosen) => savePreference('ravo_silence_sensitivity', chosen)}
        footerToggle={(close) => ({
          label: t.ravoVadKeepalive,
          value: keepAlive,
          onToggle: () => savePreference('ravo_vad_keepalive', String(!keepAlive)),
          // The sheet is closed first and the dialog follows after the delay. The explained flag
          // lives in this row, outside the sheet, so it can still be set once the sheet has gone.
          onInfo: () => {
            close();
            setTimeout(() => setExplained(true), SHEET_GONE_MS);
          },
        })}
      />
      {explained && (
        <InfoModal
          visible
          title={t.ravoVadKeepalive}
          body={t.ravoVadKeepaliveDesc}
          ctaLabel={t.gotIt}
          onClose={() => setExplained(false)}
        />
      )}
    </>
  );
}

/**
 * Strings, because they serve as option keys and are compared directly with the stored preference.
 */
const SECONDS = ['5', '10', '15', '20', '25', '30'];

function AutoEndRow() {
  const t = useTexts(texts);
  const { savePreference } = useSaves();
  // An empty string counts as unset too. The fallback must stay equal to the standard given to the
  // row below.
  const stored = usePreference('ravo_auto_end') || '15';
  const options = [
    { key: 'off', label: t.ravoAutoEndOff },
    ...SECONDS.map((n) => ({ key: n, label: fmt(t.seconds, { n }) })),
    { key: 'forever', label: t.ravoAutoEndForever },
  ];
  // A stored '20' finds its option and takes that label. A stored '45' matches none, so its label
  // is built from t.seconds with n as 45, while '60' reads as one minute.
  return (
    <ChoiceRow
      label={t.ravoAutoEnd}
      info={{ title: t.ravoAutoEnd, body: t.ravoAutoEndDesc }}
      options={options}
      value={stored}
      // Earlier versions offered more values, which may still be stored.
      valueLabel={
        options.find(({ key }) => key === stored)?.label ??
        (stored === '60' ? t.oneMinute : fmt(t.seconds, { n: stored }))
      }
      standard="15"
      onChoose={(chosen) => savePreference('ravo_auto_end', chosen)}
    />
  );
}
