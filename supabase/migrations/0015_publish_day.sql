-- A plain day. As a point in time it was the day before in America.
alter table public.university_articles
  alter column publish_date type date using (publish_date at time zone 'UTC')::date;
