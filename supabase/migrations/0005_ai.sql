create table public.ravo_chat_history (
  -- Rises with each message: photos are looked up among the ids just before one.
  id bigint generated always as identity primary key,
  user_id uuid not null references auth.users on delete cascade,
  role text, content text,
  session_id text not null,
  image_path text, compressed_image_path text,
  -- 0 or 1: the app filters and writes numbers.
  hidden smallint default 0,
  food_recorded smallint default 0,
  created_at timestamptz not null default now()
);
create index on public.ravo_chat_history (user_id, created_at);

create table public.ai_memories (
  id bigint generated always as identity primary key,
  user_id uuid not null references auth.users on delete cascade,
  content text, content_display text, category text,
  source text not null,
  confidence double precision default 1,
  is_active boolean not null default true,
  created_at timestamptz not null default now(),
  updated_at timestamptz not null default now()
);
create index on public.ai_memories (user_id);

-- Nothing touches updated_at by itself: the app sets it back to mark the row stale.
create table public.daily_evaluation_cache (
  user_id uuid primary key references auth.users on delete cascade,
  date date,
  locale text, status text, recommendation text,
  evaluated_at timestamptz, updated_at timestamptz,
  created_at timestamptz not null default now()
);

create table public.system_prompts (
  key text not null,
  locale text not null,
  version int not null,
  content text not null,
  updated_at timestamptz not null default now(),
  created_at timestamptz not null default now(),
  primary key (key, locale)
);

create table public.nutrition_tips (
  id int primary key,
  zh text not null,
  en text not null,
  enabled boolean not null default true,
  sort_order int not null default 0,
  created_at timestamptz not null default now()
);
create table public.ravo_topics (like public.nutrition_tips including all);

create table public.nutrition_tips_meta (id int primary key check (id = 1), version int not null);
create table public.ravo_topics_meta (like public.nutrition_tips_meta including all);
create table public.tts_meta (id int primary key check (id = 1), voices_version int not null);

create table public.tts_voices (
  id text primary key,
  name text not null,
  lang text not null,
  gender text,
  supports_emotion boolean, stream boolean,
  enabled boolean not null default true,
  sort int not null,
  created_at timestamptz not null default now()
);

create table public.app_nutrition_rules (version text not null, rules jsonb not null);
create unique index only_one_rules_record on public.app_nutrition_rules ((true));
