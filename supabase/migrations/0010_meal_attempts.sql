-- The attempt that stored a meal. When its answer was lost and the app sends it again, it finds its own meal here
-- and makes no second one. Meals of older apps have none.
alter table public.meal_records add column attempt_id uuid;
create unique index one_meal_an_attempt on public.meal_records (user_id, attempt_id);
