/*
 * Draws the organiser's view of the wall from what `Moderation.overview` answers. It has no script
 * of its own: each action is a plain form that posts to an address under `/organiser/`, and the
 * name of the pressed button tells the handler what to do. Waiting and published rows share one
 * component, which differs in its buttons.
 */
import { textOf } from '../../../src/core/outsideData';
import { shorten } from '../../../src/core/shorten';
import type { TableRow } from '../../storage/EventStorage';
import { wordsOf } from './content';

interface Props {
  isOn: boolean;
  /**
   * Oldest first, so that whoever has waited longest is dealt with first.
   */
  waiting: TableRow[];
  /**
   * Newest first, and at most eight.
   */
  latest: TableRow[];
  /** Where attendees' photos and videos lie. */
  media: string;
}

/**
 * Longer names are shortened, so that one cannot fill the desk.
 */
const LONGEST_NAME = 100;

/** The moderator's desk. */
export function WallSection({ isOn, waiting, latest, media }: Props) {
  // The button's name is the whole message: `wallModeration` looks for `on` and takes its absence
  // as off.
  return (
    <section id="wall">
      <h2>The wall</h2>
      <form class="row" method="post" action="/organiser/wallModeration">
        <p style="flex: 1">
          {isOn ? 'Posts and comments wait here for your approval.' : 'Posts and comments appear at once.'}
        </p>
        <button type="submit" name={isOn ? 'off' : 'on'}>
          {isOn ? 'Stop moderating' : 'Moderate the wall'}
        </button>
      </form>
      {waiting.length > 0 && <h3>Waiting for you</h3>}
      {waiting.map((written) => (
        <Written key={written.row.RowKey} {...written} media={media} isWaiting />
      ))}
      {latest.length > 0 && (
        <details>
          <summary>The latest on the wall</summary>
          {latest.map((written) => (
            <Written key={written.row.RowKey} {...written} media={media} />
          ))}
        </details>
      )}
      <form class="row" method="post" action="/organiser/wallPost" style="margin-top: 1rem">
        <textarea name="text" required rows={2} placeholder="Tell everybody" aria-label="Your post" />
        <button type="submit">Post to the wall</button>
      </form>
    </section>
  );
}

/**
 * One row as a form. The hidden fields say which row is meant, and a browser sends only the
 * pressed button's name, so `remove` is there just when that button was used. Posts have their
 * words in `Content`, comments in `Comment`; both are printed, as the other is missing.
 */
function Written({ prefix, row, media, isWaiting }: TableRow & { media: string; isWaiting?: boolean }) {
  // Encoding keeps a name within one part of the path: "a/b" becomes "a%2Fb".
  const address = (name: unknown) => `${media}/${encodeURIComponent(textOf(name))}`;
  // These two types have photos that lie elsewhere, such as a full address in the demo rows, which
  // would break behind `media`.
  const hasOwnMedia = row.PostType !== 'SocialMedia' && row.PostType !== 'Advertisement';
  return (
    <form class="row" method="post" action="/organiser/wallReview" style="align-items: center">
      <input type="hidden" name="table" value={prefix} />
      <input type="hidden" name="PartitionKey" value={row.PartitionKey} />
      <input type="hidden" name="RowKey" value={row.RowKey} />
      <p style="flex: 1 1 14rem; margin: 0; max-height: 9rem; overflow: auto; overflow-wrap: anywhere">
        <strong>{shorten(textOf(row.ContactName), LONGEST_NAME)}</strong>{' '}
        {prefix.startsWith('swc') ? 'comments' : 'posts'}
        <br />
        {wordsOf(row.Content)} {wordsOf(row.Comment)}
      </p>
      {hasOwnMedia && textOf(row.Photo) && <img src={address(row.Photo)} alt="Attached" height={120} loading="lazy" />}
      {textOf(row.Video) && (
        <video src={address(row.Video)} poster={address(row.VideoPoster)} height={120} preload="none" controls muted />
      )}
      {isWaiting && <button type="submit">Approve</button>}
      <button type="submit" name="remove">
        {isWaiting ? 'Reject' : 'Remove'}
      </button>
    </form>
  );
}
