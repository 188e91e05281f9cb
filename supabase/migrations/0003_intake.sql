-- One live row a user, dated anew each day; the days before lie in the history.
create table public.daily_input (
  id bigint generated always as identity primary key,
  user_id uuid not null references auth.users on delete cascade,
  date date not null,
  created_at timestamptz not null default now(),
  updated_at timestamptz not null default now(),
  unique (user_id, date)
);
select public.add_day_columns('public.daily_input');
create trigger touch before update on public.daily_input for each row execute function public.touch_updated_at();

-- The app posts the whole live row here: a column of one table belongs in both.
create table public.daily_input_history (
  id bigint generated always as identity primary key,
  user_id uuid not null references auth.users on delete cascade,
  date date not null,
  created_at timestamptz not null default now(),
  updated_at timestamptz not null default now(),
  original_created_at timestamptz,
  original_updated_at timestamptz,
  unique (user_id, date)
);
select public.add_day_columns('public.daily_input_history');

create table public.meal_records (
  id bigint generated always as identity primary key,
  user_id uuid not null references auth.users on delete cascade,
  date date not null,
  created_at timestamptz not null default now(),
  source text not null,
  meal_type text, food_name text, food_portion text, image_path text, meal_review text,
  ai_message_id bigint
);
select public.add_food_columns('public.meal_records');
create index on public.meal_records (user_id, date);

create table public.user_favorite_meals (
  id uuid primary key default gen_random_uuid(),
  user_id uuid not null references auth.users on delete cascade,
  food_name text not null,
  food_portion text, image_path text,
  food_data jsonb not null,
  created_at timestamptz not null default now(),
  unique (user_id, food_name)
);

create table public.user_goals (
  id uuid primary key default gen_random_uuid(),
  user_id uuid not null references auth.users on delete cascade,
  goal_type text not null,
  status text not null default 'active',
  initial_weight double precision, target_weight double precision,
  daily_cal_target double precision, daily_deficit double precision,
  target_date date, review_date date,
  fasting_protocol text, fasting_experience text, keto_type text,
  eating_start text, eating_end text, -- "12:00": a time would come back with seconds
  safety_consented_at timestamptz,
  safety_risk_conditions text[],
  created_at timestamptz not null default now()
);
create index on public.user_goals (user_id, created_at);

create table public.user_supplements (
  id uuid primary key default gen_random_uuid(),
  user_id uuid not null references auth.users on delete cascade,
  name text not null,
  dosage text, frequency text, time_of_day text, preset_id text, notes text,
  time_slots text[],
  take_with_meal boolean default false,
  active boolean not null default true,
  created_at timestamptz not null default now(),
  unique (id, user_id)
);
select public.add_food_columns('public.user_supplements');
create index on public.user_supplements (user_id);

create table public.supplement_intake_log (
  id bigint generated always as identity primary key,
  user_id uuid not null references auth.users on delete cascade,
  supplement_id uuid not null,
  date date not null,
  time_slot text not null,
  taken boolean not null default true,
  doses_taken int not null default 1,
  created_at timestamptz not null default now(),
  -- Both columns, so that nobody logs another's supplement.
  foreign key (supplement_id, user_id) references public.user_supplements (id, user_id) on delete cascade,
  unique (user_id, supplement_id, date, time_slot)
);
select public.add_food_columns('public.supplement_intake_log');
