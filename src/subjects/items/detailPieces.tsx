/*
 * Small building blocks that put a fact, a track with sponsors, or a titled text on a page, each
 * leaving out what the item lacks.
 */
import type { ComponentChildren } from 'preact';
import { getMessage } from '../../core/app';
import type { Agenda } from '../../data/records/agenda';
import { Icon } from '../../ui/Icon';
import { Markup } from '../../ui/Markup';
import { TrackChips } from '../tracks/TrackChips';

/** What the pages of agenda items are made of. */

export function Fact({ icon, children }: { icon: string; children: ComponentChildren }) {
  return (
    <p class="horizontalGrid">
      <Icon css={`${icon} bodyIcon`} />
      <span>{children}</span>
    </p>
  );
}

/**
 * Boolean() matters for the track: a bare 0 in front of && would be printed as text.
 */
export function TrackAndSponsors({ item }: { item: Agenda }) {
  return (
    <>
      {Boolean(item.Track) && (
        <Fact icon="fas fa-random">
          {getMessage('Track')}: <TrackChips item={item} />
        </Fact>
      )}
      {item.Sponsors && (
        <Fact icon="far fa-star">
          {getMessage('SponsoredBy', 'Sponsored By')}: {item.Sponsors}
        </Fact>
      )}
    </>
  );
}

export function Text({ title, html }: { title: string | null; html: string | null | undefined }) {
  // Without a text the title goes too, so that no heading stands over nothing.
  if (!html) return null;
  return (
    <section>
      <h3 class="sectionTitle">{title}</h3>
      <Markup class="font14 infoContent infoContent--ofGuests" html={html} />
    </section>
  );
}
