create table public.app_config (
  id int primary key check (id = 1),
  maintenance_enabled boolean not null default false,
  maintenance_title_zh text, maintenance_title_en text, maintenance_body_zh text, maintenance_body_en text,
  update_mode text, -- off, remind, force
  update_min_version_ios text, update_min_version_android text,
  update_message_zh text, update_message_en text,
  update_ios_url text, update_android_url text,
  updated_at timestamptz not null default now(),
  created_at timestamptz not null default now()
);
create trigger touch before update on public.app_config for each row execute function public.touch_updated_at();

create table public.app_legal_versions (
  doc_type text primary key, -- terms, privacy
  version text not null,
  title_zh text, title_en text, content_zh text, content_en text, change_summary_zh text, change_summary_en text,
  disagree_action text, -- block, limited
  created_at timestamptz not null default now()
);

create table public.sms_countries (
  country_iso text primary key,
  dialing_code text not null,
  from_number text,
  enabled boolean not null,
  created_at timestamptz not null default now()
);
create view public.v_enabled_sms_countries as
  select country_iso, dialing_code, from_number from public.sms_countries where enabled;

create table public.tenant_staff (
  id uuid primary key default gen_random_uuid(),
  tenant_id uuid not null references public.tenants on delete cascade,
  name text not null,
  title text, bio text,
  certs text, -- one a line
  phone text, ext text, email text,
  is_admin boolean not null default false,
  sort_order int,
  created_at timestamptz not null default now()
);

create table public.clinic_messages (
  id bigint generated always as identity primary key,
  user_id uuid not null references auth.users on delete cascade,
  sender_name text, title text, locale text, reply_text text,
  kind text not null default 'message', -- release and claim are notices
  body text not null,
  status text not null default 'sent',
  created_at timestamptz not null default now(),
  read_at timestamptz, responded_at timestamptz,
  meal_record_id bigint references public.meal_records on delete set null
);
create index on public.clinic_messages (user_id);

create table public.clinic_claim_requests (
  id uuid primary key default gen_random_uuid(),
  user_id uuid not null references auth.users on delete cascade,
  tenant_id uuid not null references public.tenants on delete cascade,
  status text not null default 'pending',
  message text,
  created_at timestamptz not null default now(),
  responded_at timestamptz
);
create unique index one_pending_claim on public.clinic_claim_requests (user_id, tenant_id) where status = 'pending';

create table public.university_categories (
  id bigint generated always as identity primary key,
  name text not null,
  name_en text,
  slug text unique,
  icon text,
  color text check (color ~ '^#[0-9a-fA-F]{6}$'),
  sort_order int not null,
  created_at timestamptz not null default now()
);

create table public.university_articles (
  id bigint generated always as identity primary key,
  title text not null,
  title_en text, summary text, summary_en text, content text, content_en text,
  youtube_id text, icon text, author text, read_time text, translated_from text,
  category_id bigint references public.university_categories on delete set null,
  is_published boolean not null default false,
  is_hidden boolean not null default false,
  is_featured boolean not null default false,
  is_new boolean not null default false,
  is_hot boolean not null default false,
  views_count int not null default 0,
  likes_count int not null default 0,
  sort_order int not null default 0,
  publish_date timestamptz,
  created_at timestamptz not null default now()
);

create table public.university_comments (
  id bigint generated always as identity primary key,
  article_id bigint not null references public.university_articles on delete cascade,
  user_id uuid references auth.users on delete set null,
  content text not null check (char_length(content) between 1 and 500),
  language text not null,
  rating int check (rating between 1 and 5),
  moderation_status text not null default 'pending',
  is_pinned boolean not null default false,
  likes_count int not null default 0,
  created_at timestamptz not null default now()
);
create index on public.university_comments (article_id);

-- Name and picture of people who have spoken in public, and nothing else of them.
create view public.public_profiles as
  select id, full_name, avatar_url from public.profiles p
  where exists (select from public.university_comments c where c.user_id = p.id);

do $$ begin
  if not exists (select from pg_publication where pubname = 'supabase_realtime') then
    create publication supabase_realtime;
  end if;
end $$;
alter publication supabase_realtime add table public.profiles, public.app_config;
