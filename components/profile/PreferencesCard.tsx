/*
 * Shows the general settings as rows of one card: language, appearance, time zone, time format and
 * the centre button. The rows defined here read their value from a hook and keep no copy of it in
 * state, so what they show follows the saved setting. Short lists of options use `ChoiceRow` or
 * `UnitRow`. The time zone and the centre button have sheets of their own, which are mounted at
 * the first opening and then stay.
 */
import { useState } from 'react';

import { ChoiceRow } from '@/components/profile/ChoiceRow';
import { OnceOpened } from '@/components/profile/OnceOpened';
import { useSaves } from '@/components/profile/SaveNotices';
import { getTimezoneCityName } from '@/components/profile/timezone-list';
import { UnitRow } from '@/components/profile/UnitRow';
import { usePreference, useProfileField } from '@/components/profile/useProfileField';
import { Card } from '@/components/ui/Card';
import { lazyView } from '@/components/ui/lazyView';
import { ListRow } from '@/components/ui/ListRow';
import { SectionTitle } from '@/components/ui/SectionTitle';
import { useFocused } from '@/hooks/useFocused';
import { useLive } from '@/hooks/useLive';
import { useLanguage, useTexts } from '@/hooks/useTexts';
import { useThemeMode } from '@/hooks/useTheme';
import { getSystemTimezone } from '@/lib/dates/timezone';
import { alert } from '@/lib/platform/dialog';
import { saveProfileFields } from '@/lib/profile/fields';
import { timeFormat } from '@/lib/profile/units';

/**
 * The import inside the function keeps the picker out of this module's own imports. The lazy
 * components are made once, at module level: made during a render, they would be new types each
 * time and React would remount the sheet.
 */
const TimezonePicker = lazyView(
  async () => (await import('@/components/profile/TimezonePicker')).TimezonePicker,
);
const CenterButtonSheet = lazyView(
  async () => (await import('@/components/profile/CenterButtonSheet')).CenterButtonSheet,
);

export function PreferencesCard() {
  const t = useTexts();
  return (
    <>
      <SectionTitle>{t.preferences}</SectionTitle>
      <Card flush>
        <LanguageRow />
        <AppearanceRow />
        <TimezoneRow />
        <UnitRow
          label={t.timeFormatLabel}
          setting={timeFormat}
          options={[
            { key: 'auto', label: t.timeFormatAuto },
            { key: '12h', label: t.timeFormat12h },
            { key: '24h', label: t.timeFormat24h },
          ]}
          standard="auto"
        />
        <CenterButtonRow />
      </Card>
    </>
  );
}

function LanguageRow() {
  const t = useTexts();
  // The two languages are listed under their own names, whatever the language of the page, so that
  // people can find theirs. A profile without a language shows "system", which is also the text
  // that is saved when that option is chosen.
  const language = useProfileField('language');
  return (
    <ChoiceRow
      label={t.languageLabel}
      options={[
        { key: 'zh', label: '简体中文' },
        { key: 'en', label: 'English' },
        { key: 'system', label: t.followSystem },
      ]}
      value={language ?? 'system'}
      standard="system"
      onChoose={async (chosen) => {
        // A success needs no notice, because the page changes its language.
        if (!(await saveProfileFields({ language: chosen })))
          void alert(t.saveFailed, t.languageUpdateFailed);
      }}
    />
  );
}

function AppearanceRow() {
  const t = useTexts();
  const { mode, setMode } = useThemeMode();
  return (
    <ChoiceRow
      label={t.themeLabel}
      options={[
        { key: 'light', label: t.themeLight },
        { key: 'dark', label: t.themeDark },
        { key: 'system', label: t.themeSystem },
      ]}
      value={mode}
      standard="system"
      onChoose={setMode}
    />
  );
}

function TimezoneRow() {
  const t = useTexts();
  const locale = useLanguage();
  const { save } = useSaves();
  // `||` turns an empty text into 'system' as well, which `??` would not.
  const timezone = useProfileField('timezone') || 'system';
  // The row and the picker get the same value, so they agree on the zone that 'system' stands for.
  const system = useLive(getSystemTimezone, useFocused());
  const [open, setOpen] = useState(false);
  const close = () => setOpen(false);
  return (
    <>
      <ListRow
        label={t.timezoneLabel}
        value={getTimezoneCityName(timezone, locale, system)}
        onPress={() => setOpen(true)}
      />
      <OnceOpened open={open}>
        <TimezonePicker
          visible={open}
          value={timezone}
          system={system}
          onClose={close}
          onConfirm={(chosen) => {
            // The sheet closes without waiting for the save. Closing it in another way calls only
            // `close`, and the zone stays as it was.
            close();
            void save({ timezone: chosen });
          }}
        />
      </OnceOpened>
    </>
  );
}

function CenterButtonRow() {
  const t = useTexts();
  const { savePreference } = useSaves();
  // Any value other than 'camera', or none, counts as 'ravo'. The comparison also narrows the
  // stored text to the two modes that the sheet accepts.
  const mode = usePreference('center_tab_mode') === 'camera' ? 'camera' : 'ravo';
  const [open, setOpen] = useState(false);
  const close = () => setOpen(false);
  return (
    <>
      <ListRow
        label={t.centerTabMode}
        info={{ title: t.centerTabMode, body: t.centerTabModeDesc }}
        value={mode === 'ravo' ? t.centerTabRavo : t.centerTabCamera}
        onPress={() => setOpen(true)}
      />
      <OnceOpened open={open}>
        <CenterButtonSheet
          visible={open}
          mode={mode}
          onClose={close}
          onChoose={(chosen) => {
            // The sheet leaves closing to its parent. Choosing the mode already in force closes
            // it, too, and saves the same value again.
            close();
            savePreference('center_tab_mode', chosen);
          }}
        />
      </OnceOpened>
    </>
  );
}
