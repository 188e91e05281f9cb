-- As before, with two differences. Nutrients below 0 count as 0. And a past day can have totals without a single
-- record: archiving it must not take them away, as deleting its last record must.
drop function public.sync_daily_input_from_meals(uuid, date);
create function public.sync_daily_input_from_meals(p_user_id uuid, p_date date, p_archived boolean default false)
returns void language plpgsql set search_path = '' as $$
declare
  day_table text := 'daily_input';
  sets text;
  sums text;
begin
  if p_user_id is distinct from auth.uid() then raise exception 'not allowed' using errcode = '42501'; end if;
  perform 1 from public.daily_input where user_id = p_user_id and date = p_date for update;
  if not found then
    day_table := 'daily_input_history';
    perform 1 from public.daily_input_history where user_id = p_user_id and date = p_date for update;
    if not found then return; end if;
  end if;
  if p_archived
    and not exists (select from public.meal_records
      where user_id = p_user_id and date = p_date and source <> 'slow_jogging')
    and not exists (select from public.supplement_intake_log where user_id = p_user_id and date = p_date)
  then return; end if;
  select
    string_agg(format('intake_%1$s_current = round((coalesce(m.%1$s, 0) + coalesce(s.%1$s, 0))::numeric, 4)', name), ', '),
    string_agg(format('sum(greatest(%1$I, 0)) as %1$I', name), ', ')
  into sets, sums from public.nutrients where name <> 'gi';
  -- Halves of the mean go up: numeric rounds so, double precision would round to even.
  execute 'update public.' || day_table || ' d set ' || sets || ', gi_count = m.n, intake_avg_gi_current = coalesce(m.g, 0)
    from (select ' || sums || ', count(*) filter (where gi > 0) as n, round(avg(gi) filter (where gi > 0)::numeric) as g
        from public.meal_records where user_id = $1 and date = $2 and source <> ''slow_jogging'') m,
      (select ' || sums || ' from public.supplement_intake_log where user_id = $1 and date = $2) s
    where d.user_id = $1 and d.date = $2'
  using p_user_id, p_date;
end $$;
revoke all on function public.sync_daily_input_from_meals from public, anon, authenticated;
grant execute on function public.sync_daily_input_from_meals to authenticated;
