/*
 * Draws an agenda item's tracks and keywords as small labels. The two exported components decide
 * whether an entry's own colours count, and `Chip` turns those into a style. A blank name draws
 * nothing.
 */
import { readableOn } from '../../core/theme/contrast';
import type { Agenda } from '../../data/records/agenda';

interface Colours {
  TextColor?: string | null;
  BackgroundColor?: string | null;
  Bold?: boolean | null;
}

/** What an agenda item belongs to. Tracks without colours of their own take those of the text around them. */
export function TrackChips({ item }: { item: Pick<Agenda, 'TrackName' | 'TrackHeadings'> }) {
  // An empty list of headings isn't caught here: it draws no chips, and `TrackName` isn't shown
  // either.
  if (!item.TrackHeadings) return <span class="horizontalGridItemStreched">{item.TrackName}</span>;
  return item.TrackHeadings.map((track) => (
    <Chip key={track.Track} name={track.Name} colours={track.TextColor && track.BackgroundColor ? track : undefined} />
  ));
}

/**
 * Colours count only while `EnableColorCoding` is set; a track needs both of its colours instead.
 */
export function KeywordChips({ keywords }: { keywords: NonNullable<Agenda['Keywords']> }) {
  return keywords.map(({ Id, Name, ColorCoding }) => (
    <Chip key={Id} name={Name} colours={ColorCoding?.EnableColorCoding ? ColorCoding : undefined} />
  ));
}

function Chip({ name, colours }: { name: string; colours?: Colours }) {
  if (!name?.trim()) return null;
  // Without colours this stays undefined, and the border follows the surrounding text.
  const style = colours && {
    color: readableOn(colours.BackgroundColor, colours.TextColor),
    background: colours.BackgroundColor ?? undefined,
    borderColor: colours.BackgroundColor ?? undefined,
    fontWeight: colours.Bold ? 'bold' : 'normal',
  };
  return (
    <span class="trackHeading" style={style ?? { borderColor: 'currentColor' }}>
      {name}
    </span>
  );
}
