-- Deleting a meal looks for the messages about it and for attempts that are a day old. An account of three years has
-- 9,000 meals.
create index on public.clinic_messages (meal_record_id);
create index on public.deleted_meal_attempts (deleted_at);
-- The doses of a day are read after each check-in. With the date in front they lie side by side.
alter table public.supplement_intake_log
  add unique (user_id, date, supplement_id, time_slot),
  drop constraint supplement_intake_log_user_id_supplement_id_date_time_slot_key;

-- The last days for which the caller has records, newest first. The app asks for the year before today.
create or replace function public.user_backfill_dates() returns json language sql stable set search_path = '' as $$
  select json_build_object(
    'meal_dates', coalesce((select json_agg(date) from (select distinct date from public.meal_records
      where user_id = auth.uid() order by date desc limit 366) d), '[]'),
    'output_dates', coalesce((select json_agg(date) from (select distinct date from public.daily_output_history
      where user_id = auth.uid() order by date desc limit 366) d), '[]'),
    'sample_dates', coalesce((select json_agg(date) from (select distinct date from public.health_samples
      where user_id = auth.uid() order by date desc limit 366) d), '[]'))
$$;

-- A host stops a statement that takes minutes, and then nothing of it counts: what this run has no time for is left to
-- the next one. Photos are found by the beginning of their name, which a hosted project has an index for.
create or replace function public.purge_deleted_accounts() returns void
language plpgsql security definer set search_path = '' as $$
declare gone uuid;
begin
  -- A hosted project lets SQL delete from its storage tables only with this switch on.
  perform set_config('storage.allow_delete_query', 'true', true);
  for gone in
    select id from public.profiles where deletion_confirmed_at < now() - interval '14 days' order by deletion_confirmed_at
  loop
    delete from storage.objects where bucket_id = 'food-images' and name like gone || '/%';
    delete from auth.users where id = gone;
    exit when clock_timestamp() > now() + interval '30 seconds';
  end loop;
end $$;
