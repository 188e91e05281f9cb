import { TextField } from '@/components/ui/TextField';
import { useTexts } from '@/hooks/useTexts';
import { staysOnSubmit } from '@/lib/platform/keyboard';

interface Props {
  value: string;
  onChangeText: (password: string) => void;
  onSubmit: () => void;
}

/** The password field of the pages where a user who is already signed in chooses a new password. */
export function NewPasswordField({ value, onChangeText, onSubmit }: Props) {
  const t = useTexts();
  return (
    <TextField
      secureTextEntry
      autoFocus
      autoComplete="new-password"
      placeholder={t.newPasswordPlaceholder}
      value={value}
      onChangeText={onChangeText}
      {...staysOnSubmit}
      onSubmitEditing={onSubmit}
    />
  );
}
