-- The water goal can be raised for a day. The usual one is kept beside it, and the next day begins with that.
alter table public.daily_input add column usual_water_target double precision;
alter table public.daily_input_history add column usual_water_target double precision;
