-- Whom a day's targets were made for: the next day takes them over as long as the user is still that person.
--
-- It makes `replaced_targets` superfluous. That column stays, also in the history: earlier builds of the app, which are
-- still in use, copy whole rows from one table to the other, and so does `archive_stale_days`.
alter table public.daily_input add column targets_for jsonb;
alter table public.daily_input_history add column targets_for jsonb;
