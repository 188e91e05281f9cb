-- Targets that would do harm are replaced when a day begins. The user's own are kept beside them, and come back on the
-- first day on which they no longer would.
alter table public.daily_input add column replaced_targets jsonb;
alter table public.daily_input_history add column replaced_targets jsonb;
