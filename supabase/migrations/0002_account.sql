create table public.tenants (
  id uuid primary key default gen_random_uuid(),
  slug text not null unique,
  name text not null,
  logo_url text,
  brand_color text check (brand_color ~ '^#[0-9a-fA-F]{6}$'),
  intro text,
  intro_en text,
  website_mode text,
  website text,
  address text,
  phone text,
  email text,
  learn_page_limit int,
  created_at timestamptz not null default now()
);

-- No defaults: a default would override what the user is still to answer.
create table public.profiles (
  id uuid primary key references auth.users on delete cascade,
  full_name text, slogan text, avatar_url text, gender text, activity_level text, health_goal text,
  reproductive_mode text, feeding_type text, language text, timezone text, tz_resolved text,
  glucose_unit text, height_unit text, weight_unit text, volume_unit text, time_format text,
  current_session_id text, deletion_token text,
  birthday date, due_date date, baby_birth_date date,
  height double precision, weight double precision, pre_pregnancy_weight double precision,
  body_fat_percentage double precision, -- a fraction
  ckd_egfr double precision, ckd_acr double precision,
  fetus_count int, onboarding_version int,
  focus_areas text[], health_conditions text[], dietary_restrictions text[], pregnancy_complications text[],
  reminder_settings jsonb,
  onboarding_completed_at timestamptz, welcome_shown_at timestamptz,
  deletion_requested_at timestamptz, deletion_confirmed_at timestamptz,
  tenant_id uuid references public.tenants on delete set null,
  created_at timestamptz not null default now()
);

-- Every account has its profile from the first moment; the app never makes one.
create function public.handle_new_user() returns trigger language plpgsql security definer set search_path = '' as $$
begin
  insert into public.profiles (id, full_name, avatar_url)
  values (new.id, nullif(new.raw_user_meta_data ->> 'full_name', ''), nullif(new.raw_user_meta_data ->> 'avatar_url', ''))
  on conflict do nothing;
  return new;
end $$;
revoke all on function public.handle_new_user from public;
create trigger on_auth_user_created after insert on auth.users
  for each row execute function public.handle_new_user();

-- Users write their own profile, but not who their clinic is nor how far a deletion has come.
create function public.guard_profile() returns trigger language plpgsql set search_path = '' as $$
begin
  if current_user not in ('anon', 'authenticated') then return new; end if;
  if new.tenant_id is distinct from old.tenant_id
    or new.deletion_confirmed_at is distinct from old.deletion_confirmed_at
    or (new.deletion_requested_at is distinct from old.deletion_requested_at and new.deletion_requested_at is not null)
    or (new.deletion_token is distinct from old.deletion_token and new.deletion_token is not null)
  then
    raise exception 'not allowed' using errcode = '42501';
  end if;
  return new;
end $$;
create trigger guard_profile before update on public.profiles
  for each row execute function public.guard_profile();

create table public.user_preferences (
  user_id uuid primary key references auth.users on delete cascade,
  prefs jsonb not null default '{}',
  updated_at timestamptz,
  created_at timestamptz not null default now()
);

create table public.user_activity (
  user_id uuid primary key references auth.users on delete cascade,
  current_page text, device_model text, app_version text, os_version text,
  has_lidar boolean,
  last_seen timestamptz, updated_at timestamptz,
  created_at timestamptz not null default now()
);

create table public.user_agreements (
  user_id uuid not null references auth.users on delete cascade,
  doc_type text not null,
  doc_version text not null,
  platform text,
  accepted_at timestamptz not null default now(),
  created_at timestamptz not null default now(),
  primary key (user_id, doc_type, doc_version)
);

create table public.device_push_tokens (
  user_id uuid not null references auth.users on delete cascade,
  token text not null,
  platform text not null,
  sandbox boolean not null default false,
  updated_at timestamptz not null default now(),
  created_at timestamptz not null default now(),
  primary key (user_id, token)
);

-- A phone that changed hands must not ring for its former user.
create function public.claim_push_token() returns trigger language plpgsql security definer set search_path = '' as $$
begin
  delete from public.device_push_tokens where token = new.token and user_id <> new.user_id;
  return new;
end $$;
revoke all on function public.claim_push_token from public;
create trigger claim_push_token after insert or update on public.device_push_tokens
  for each row execute function public.claim_push_token();

create table public.onboarding_events (
  id bigint generated always as identity primary key,
  device_id text, platform text, step_label text, locale text,
  step int,
  completed boolean, activated boolean,
  claimed_user uuid,
  created_at timestamptz not null default now()
);
