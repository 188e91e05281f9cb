import { Colors } from '@/constants/theme';
import { WEB_ADDRESS } from '@/lib/config';
import { supabase } from '@/lib/supabase';

/** A clinic as it is presented to a user whom it invites. */
export interface Tenant {
  name: string;
  logo_url: string | null;
  brand_color: string | null;
  intro: string | null;
  intro_en: string | null;
}

export interface StaffMember {
  name: string;
  title: string | null;
  is_admin: boolean;
  bio: string | null;
  /** One certificate per line */
  certs: string | null;
  phone: string | null;
  ext: string | null;
  email: string | null;
}

/** The clinic that looks after the user, with its team. */
export interface TenantCard extends Tenant {
  slug: string;
  /** "custom": the clinic has a web site of its own. */
  website_mode: string;
  website: string | null;
  address: string | null;
  phone: string | null;
  email: string | null;
  staff: StaffMember[];
}

/** Users without a clinic belong to the product's own organisation, for which no card is shown. */
const OWN_SLUG = 'zuruvuz';

export async function loadTenantCard(): Promise<TenantCard | null> {
  const { data } = await supabase.rpc('get_my_tenant_card');
  const card: TenantCard | null = data;
  return card && card.slug !== OWN_SLUG ? card : null;
}

/** The colour that a clinic has chosen, or the app's own. */
export const brandColor = (chosen: string | null): string =>
  chosen && /^#[0-9a-f]{6}$/i.test(chosen) ? chosen : Colors.light.tint;

/** The clinic's page on the product's web site. */
export const clinicPage = ({ slug }: TenantCard): string =>
  `https://${WEB_ADDRESS}/teams/${encodeURIComponent(slug)}`;

export const certificatesOf = ({ certs }: StaffMember): string[] =>
  (certs ?? '').split('\n').flatMap((line) => line.trim() || []);

/** "+1 202-555-0118 #101 · lin@greenleaf.example" */
export function contactOf({ phone, ext, email }: StaffMember): string {
  const call = phone && ext ? `${phone} #${ext}` : phone;
  return [call, email].filter(Boolean).join(' · ');
}

/** The introduction in the user's language, or in the other one if that is missing. */
export function pickIntro(
  locale: string,
  intro: string | null | undefined,
  intro_en: string | null | undefined,
): string | null {
  const [zh, en] = [intro?.trim(), intro_en?.trim()];
  return (locale === 'en' ? en || zh : zh || en) || null;
}
