-- The tables for /auth/v1. A hosted project has its own; the migrations use only auth.users. This file can run again.

create table if not exists auth.users (
  id uuid primary key default gen_random_uuid(),
  email text unique,
  encrypted_password text,
  email_confirmed_at timestamptz,
  -- Digits only, without "+".
  phone text unique,
  phone_confirmed_at timestamptz,
  -- New addresses that are not confirmed yet.
  email_change text,
  phone_change text,
  raw_user_meta_data jsonb not null default '{}',
  last_sign_in_at timestamptz,
  created_at timestamptz not null default now(),
  updated_at timestamptz not null default now()
);
-- Only this service writes raw_app_meta_data, while callers choose raw_user_meta_data.
alter table auth.users add column if not exists raw_app_meta_data jsonb;
-- When the last code was sent that can confirm the account's first address.
alter table auth.users add column if not exists confirmation_sent_at timestamptz;

create table if not exists auth.identities (
  id uuid primary key default gen_random_uuid(),
  user_id uuid not null references auth.users on delete cascade,
  provider text not null,
  provider_id text not null,
  identity_data jsonb not null default '{}',
  created_at timestamptz not null default now(),
  unique (user_id, provider),
  unique (provider, provider_id)
);

create table if not exists auth.sessions (
  id uuid primary key default gen_random_uuid(),
  user_id uuid not null references auth.users on delete cascade,
  created_at timestamptz not null default now()
);
create index if not exists sessions_user on auth.sessions (user_id);

create table if not exists auth.refresh_tokens (
  -- SHA-256 of the token, which itself is not stored.
  hash text primary key,
  session_id uuid not null references auth.sessions on delete cascade,
  used_at timestamptz,
  created_at timestamptz not null default now()
);
create index if not exists refresh_tokens_session on auth.refresh_tokens (session_id);

-- A code's digits are calculated from its id and the server's secret. Even used codes are kept for a day, since waits
-- and locks count the wrong tries of all codes.
create table if not exists auth.codes (
  id uuid primary key default gen_random_uuid(),
  -- Null for an unknown address, which gets the same waits as a known one.
  user_id uuid references auth.users on delete cascade,
  kind text not null,
  sent_to text not null,
  link_hash text unique,
  wrong_tries int not null default 0,
  tried_at timestamptz,
  calls int not null default 0,
  expires_at timestamptz not null,
  used_at timestamptz,
  created_at timestamptz not null default now()
);
drop index if exists auth.codes_sent_to;
create index if not exists codes_address on auth.codes (sent_to, kind);
-- The number of wrong tries for each user or network address, so that a stranger cannot use up the owner's tries.
alter table auth.codes add column if not exists tries_by jsonb not null default '{}';
