create table public.daily_output (
  id uuid primary key default gen_random_uuid(),
  user_id uuid not null references auth.users on delete cascade,
  date date not null,
  created_at timestamptz not null default now(),
  updated_at timestamptz default now(),
  exercise_type text,
  steps_count double precision default 0,
  exercise_calories_burned double precision default 0,
  exercise_duration_minutes double precision default 0,
  blood_glucose_avg double precision, blood_glucose_min double precision, blood_glucose_max double precision,
  blood_glucose_latest double precision, blood_glucose_readings_count double precision,
  heart_rate_avg double precision, heart_rate_latest double precision,
  heart_rate_min double precision, heart_rate_max double precision,
  resting_heart_rate double precision, hrv_avg double precision,
  blood_pressure_systolic double precision, blood_pressure_diastolic double precision,
  blood_oxygen_avg double precision, blood_oxygen_min double precision,
  sleep_total_minutes double precision, sleep_deep_minutes double precision,
  sleep_rem_minutes double precision, sleep_core_minutes double precision,
  body_weight double precision, bmi double precision, body_fat_percent double precision,
  body_temperature double precision, respiratory_rate double precision,
  bmr double precision, neat double precision, tef double precision,
  tdee_total double precision, calorie_deficit double precision,
  unique (user_id, date)
);

create table public.daily_output_history (
  like public.daily_output including defaults including constraints including indexes,
  foreign key (user_id) references auth.users on delete cascade
);

create table public.health_samples (
  user_id uuid not null references auth.users on delete cascade,
  metric text not null,
  ts timestamptz not null,
  date date not null,
  val double precision not null,
  val2 double precision,
  created_at timestamptz not null default now(),
  primary key (user_id, metric, ts)
);
create index on public.health_samples (user_id, date);
