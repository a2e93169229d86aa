/*
 * Renders the organiser's desk for the game: a table of standings, a form that gives points, one
 * that takes coins for a prize, and the list of codes. The forms post field names that the
 * organiser's handlers read back, so the two have to change together. Standings arrive as props,
 * since this code fetches nothing itself.
 */
import type { EventContent } from '../../EventContent';
import { printedCodes } from '../../event/pages/leafHunt';
import { coinsOf, type Game } from './Game';
import type { Ranked } from './Rankings';

interface Props {
  content: EventContent;
  game: Game;
  /** Left out while nobody has used the storage. */
  ranked?: Ranked[];
  /**
   * Points spent, by contact id. They lower the coins and leave the rank alone.
   */
  spent?: Map<string, number>;
}

/** The game's desk: how the attendees stand, extra points, prizes for coins, and the codes to hide. */
export function GameSection(props: Props) {
  const { content, game } = props;
  // `redeem` accepts this type of prize and refuses the others, so the list leaves them out.
  const bought = game.data.Prizes?.filter(({ PrizeType }) => PrizeType === 'Redemptions') ?? [];
  return (
    <section id="game">
      <h2>Points and prizes</h2>
      <Players {...props} />
      <form class="row" method="post" action="/organiser/givePoints">
        <Attendee label="Give" content={content} />
        <label>
          Points
          <input name="points" type="number" min={1} max={1_000_000} value={50} required />
        </label>
        <label>
          With the words
          <input name="message" value="Thank you for the best question of the day!" size={40} required />
        </label>
        <button type="submit">Give points</button>
      </form>
      <form class="row" method="post" action="/organiser/redeemPrize">
        <Attendee label="Hand to" content={content} />
        <label>
          Prize
          <select name="prizeId">
            {bought.map(({ Id, Name, PointsRequired }) => (
              <option key={Id} value={Id}>{`${Name} (${PointsRequired} coins)`}</option>
            ))}
          </select>
        </label>
        <button type="submit">Take the coins</button>
      </form>
      <Codes />
    </section>
  );
}

/**
 * The rows come from the accounts, not from the ranking, so somebody without points is listed too,
 * with a dash for a rank.
 */
function Players({ content, ranked = [], spent }: Props) {
  return (
    <table style={{ marginBottom: '1rem' }}>
      <tr>
        <th>Attendee</th>
        <th>Rank</th>
        <th>Points</th>
        <th>Coins to spend</th>
      </tr>
      {content.accounts.map(({ details: { Id, FirstName, LastName } }) => {
        // The defaults serve those who are missing from the ranking. With 55 points and 50 spent,
        // the last column shows 1 coin, because the 5 left are a started ten.
        const { Rank = '–', Points = 0 } = ranked.find(({ ContactId }) => ContactId === Id) ?? {};
        return (
          <tr key={Id}>
            <td>{`${FirstName} ${LastName}`}</td>
            <td>{Rank}</td>
            <td>{Points}</td>
            <td>{coinsOf(Points - (spent?.get(Id) ?? 0))}</td>
          </tr>
        );
      })}
    </table>
  );
}

function Attendee({ label, content }: { label: string; content: EventContent }) {
  return (
    <label>
      {label}
      <select name="contactId">
        {content.accounts.map(({ details: { Id, FirstName, LastName } }) => (
          <option key={Id} value={Id}>{`${FirstName} ${LastName}`}</option>
        ))}
      </select>
    </label>
  );
}

/** To copy, or to print. */
function Codes() {
  return (
    <details>
      <summary>Codes to find</summary>
      <table>
        {printedCodes().map(({ place, code }) => (
          <tr key={code}>
            <td>
              <a href={`/pictures/codes/${code}`}>{place}</a>
            </td>
            <td>
              <code>{code}</code>
            </td>
          </tr>
        ))}
      </table>
    </details>
  );
}
