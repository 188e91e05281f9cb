import { checkPhone } from '@/components/auth/login/login-state';
import type { Login } from '@/components/auth/login/useLogin';
import { alert } from '@/lib/platform/dialog';

/** The number a code may go to; without one the user is told what is missing. */
export function phoneOrTell(
  { t, form, auth }: Login,
  text: string,
  invalidIn: 'banner' | 'alert',
): string | null {
  const check = checkPhone(form.selectedIso, text);
  if ('e164' in check) return check.e164;
  if (check.problem === 'invalid' && invalidIn === 'banner') auth.setAuthError(t.loginInvalidPhone);
  else {
    const texts = { noRegion: t.loginSelectRegion, blank: t.enterPhoneNumber, invalid: t.loginInvalidPhone };
    void alert(t.alertHint, texts[check.problem]);
  }
  return null;
}
