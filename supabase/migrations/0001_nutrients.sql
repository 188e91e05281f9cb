-- A hosted project grants everything on new tables. Here nothing is open until a migration opens it.
alter default privileges in schema public revoke all on tables from anon, authenticated;
alter default privileges in schema public revoke all on sequences from anon, authenticated;
alter default privileges in schema public revoke all on functions from anon, authenticated;

-- The 49 nutrients in their order, each with the default target of a day.
create table public.nutrients (
  name text primary key,
  place int not null unique,
  default_target double precision not null
);

insert into public.nutrients (place, name, default_target)
select row_number() over (), n, t from (values
  ('calories', 2000), ('protein', 60), ('carbs', 250), ('fat', 65), ('fiber', 25), ('water', 2000), ('gi', 55),
  ('vitamin_b1', 1.2), ('vitamin_b2', 1.3), ('vitamin_b6', 1.5), ('vitamin_c', 90), ('vitamin_d2', 15),
  ('vitamin_k2', 120), ('calcium', 1000), ('folic_acid', 400), ('cholesterol', 300), ('purine', 400), ('iron', 18),
  ('dha', 250), ('vitamin_b12', 2.4), ('vitamin_d3', 15), ('magnesium', 400), ('zinc', 10), ('potassium', 3500),
  ('selenium', 55), ('coq10', 100), ('sodium', 2300), ('phosphorus', 700), ('copper', 900), ('iodine', 150),
  ('manganese', 2.3), ('chromium', 35), ('molybdenum', 45), ('chloride', 2300), ('vitamin_a', 700),
  ('vitamin_e', 15), ('vitamin_k1', 90), ('vitamin_b3', 16), ('vitamin_b5', 5), ('vitamin_b7', 30),
  ('saturated_fat', 20), ('monounsaturated_fat', 25), ('polyunsaturated_fat', 15), ('trans_fat', 2), ('sugars', 50),
  ('added_sugars', 25), ('sugar_alcohols', 30), ('caffeine', 400), ('alcohol', 0)
) v(n, t);

-- Gives a table of foods one column for each nutrient.
create function public.add_food_columns(food_table regclass) returns void language plpgsql set search_path = '' as $$
declare n record;
begin
  for n in select name from public.nutrients order by place loop
    execute format('alter table %s add column %I double precision default 0', food_table, n.name);
  end loop;
end $$;

-- Gives a table of days what was taken in and what is aimed at. The glycaemic index is a mean, not a sum.
create function public.add_day_columns(day_table regclass) returns void language plpgsql set search_path = '' as $$
declare n record;
begin
  for n in select name, default_target from public.nutrients where name <> 'gi' order by place loop
    execute format(
      'alter table %s add column %I double precision default 0, add column %I double precision default %s',
      day_table, 'intake_' || n.name || '_current', 'intake_' || n.name || '_target', n.default_target);
  end loop;
  execute format(
    'alter table %s add column intake_avg_gi_current double precision default 0,
       add column intake_avg_gi_target double precision default 55, add column gi_count int default 0', day_table);
end $$;

revoke all on function public.add_food_columns, public.add_day_columns from public;

create function public.touch_updated_at() returns trigger language plpgsql set search_path = '' as $$
begin
  new.updated_at := now();
  return new;
end $$;
