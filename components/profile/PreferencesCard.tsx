import { ChoiceRow } from '@/components/profile/ChoiceRow';
import { UnitRow } from '@/components/profile/UnitRow';
import { useProfileField } from '@/components/profile/useProfileField';
import { Card } from '@/components/ui/Card';
import { SectionTitle } from '@/components/ui/SectionTitle';
import { useTexts } from '@/hooks/useTexts';
import { useThemeMode } from '@/hooks/useTheme';
import { alert } from '@/lib/platform/dialog';
import { saveProfileFields } from '@/lib/profile/fields';
import { timeFormat } from '@/lib/profile/units';

export function PreferencesCard() {
  const t = useTexts();
  return (
    <>
      <SectionTitle>{t.preferences}</SectionTitle>
      <Card flush>
        <LanguageRow />
        <AppearanceRow />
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
      </Card>
    </>
  );
}

function LanguageRow() {
  const t = useTexts();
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
        // The page's new language tells that it was saved.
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
