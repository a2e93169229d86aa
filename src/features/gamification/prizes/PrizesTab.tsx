/*
 * Renders the prizes of a game in groups, above them circles for the attendee's tickets and
 * spendable coins, and opens a page of details when a prize is tapped. The prizes and the points
 * come from signals in the shared model, and the sums behind the circles are done in
 * `standing/progress`. List row and detail page use the same picture and the same price line, with
 * differently written words.
 */
import { getMessage } from '../../../core/app';
import type { GamificationPrize } from '../../../data/records/gamification';
import { Icon } from '../../../ui/Icon';
import { Markup, plainText } from '../../../ui/Markup';
import { Description, GameFrame, type GameProps, PulledTab } from '../GameFrame';
import { ProgressCircle } from '../progress/ProgressCircle';
import { coinsProgress, isBought, isDrawn, ticketsProgress } from '../standing/progress';
import { prizeGroups } from './prizeGroups';
import './PrizesTab.css';

type Props = { prize: GamificationPrize };

/**
 * The box of circles is keyed by `model.redraws.value.Prizes`: when that value changes, Preact
 * builds the box anew and the circles grow from nothing again, even if the points are the same. A
 * circle needs at least one prize of its kind. A prize that is neither drawn nor bought still gets
 * its row, but brings no circle.
 */
export function PrizesTab({ model }: GameProps) {
  const prizes = model.prizes.value;
  return (
    <PulledTab model={model}>
      {prizes.some((prize) => isDrawn(prize) || isBought(prize)) && (
        <div key={model.redraws.value.Prizes} class="myScore">
          <div class="myScore__circles">
            {prizes.some(isDrawn) && <Tickets model={model} />}
            {prizes.some(isBought) && <CoinsBalance model={model} />}
          </div>
        </div>
      )}
      {prizeGroups(prizes).map(({ heading, items }) => (
        <section key={heading} class="gamificationPrize autoWidthListHeader">
          {heading && <h2 class="listGroupHeader">{heading}</h2>}
          {items.map((prize) => (
            <button
              key={prize.Id}
              type="button"
              class="gamificationPrizeItem liveQuestionVoteItemSeparator"
              onClick={() => model.card.stack.push(() => <PrizePage model={model} prize={prize} />)}
            >
              <GamificationPrizeListDisplay prize={prize} />
            </button>
          ))}
        </section>
      ))}
      {prizes.length === 0 && <p class="list__empty">No matching records found</p>}
    </PulledTab>
  );
}

/**
 * Null points mean "not read yet" and must stay apart from 0, which is a real result. The leader's
 * points, in contrast, are 0 until they are known, so the circle may first show the number of
 * tickets with an empty ring and grow once the leader board is there.
 */
function Tickets({ model: { standing, prizes } }: GameProps) {
  const points = standing.currentPoints.value;
  const progress = points === null ? null : ticketsProgress(prizes.value, points, standing.currentLeader.value);
  const label = getMessage('Tickets')?.toUpperCase() ?? null;
  return (
    <div id="ticketsContainer">
      <ProgressCircle id="tickets" progress={progress} label={label} colour="#61C2CD" />
      <p id="ticketsLabel" class="progressBottomLabel">
        {label}
      </p>
    </div>
  );
}

/**
 * Waits for both readings, because points without the redemptions would show coins that are
 * already spent. The part of the ring left in the trail colour is the spent share: with 95 points
 * and 5 redeemed, 90/95 of the ring is filled.
 */
function CoinsBalance({ model: { standing } }: GameProps) {
  const points = standing.currentPoints.value;
  const redeemed = standing.pointsRedeemed.value;
  const progress = points === null || redeemed === null ? null : coinsProgress(points, redeemed);
  const label = getMessage('ToSpendCaps', 'TO SPEND');
  return (
    <div id="coinsToSpendContainer">
      <ProgressCircle id="coinsToSpend" progress={progress} label={label} colour="#3B8883" trail="#E67C5E" />
      <p id="coinsLabel" class="progressBottomLabel">
        {getMessage('Coins', 'Coins').toUpperCase()}
      </p>
    </div>
  );
}

/**
 * The row is a single button, so the description is reduced to plain text here, while the page
 * hands it on unreduced.
 */
function GamificationPrizeListDisplay({ prize }: Props) {
  return (
    <>
      <PrizePicture prize={prize} />
      <span class="gamificationPrizeItem__text">
        <b dir="auto">{prize.Name}</b>
        <span class="greyFont" dir="auto">
          {plainText(prize.Description ?? '')}
        </span>
        <span class="gameCaption">{priceOf(prize, 'Points Per Ticket', 'Coins')}</span>
      </span>
      <Icon css="fas fa-angle-right rightArrow" />
    </>
  );
}

/**
 * The function on the card's stack holds on to the prize of the tapped row, so an open page keeps
 * that record when the list is read again.
 */
function PrizePage({ model, prize }: GameProps & Props) {
  return (
    <GameFrame model={model}>
      <article class="prizeInfo">
        <PrizePicture prize={prize} />
        <div class="gameDetail">
          <header>
            <h2 class="gameDetail__name defaultColor" dir="auto">
              {prize.Name}
            </h2>
            <p class="gameCaption">{priceOf(prize, 'POINTS PER TICKET', 'COINS')}</p>
          </header>
          <Description text={prize.Description} />
          {prize.AdditionalInformation && <Markup class="infoContent greyFont" html={prize.AdditionalInformation} />}
        </div>
      </article>
    </GameFrame>
  );
}

/**
 * A missing or empty address gives no element at all, so no broken image takes up room.
 */
function PrizePicture({ prize: { CustomIconCdnUri } }: Props) {
  if (!CustomIconCdnUri) return null;
  return <img class="prizePicture" src={CustomIconCdnUri} alt={getMessage('Prize', 'Prize')} loading="lazy" />;
}

/**
 * Whatever is not drawn is priced in coins, including types other than 'Redemptions'. A missing
 * amount is shown as 0.
 */
const priceOf = (prize: GamificationPrize, perTicket: string, coins: string) =>
  isDrawn(prize)
    ? `${prize.PointsRequiredToReceiveTicket ?? 0} ${getMessage('PointsPerTicket', perTicket)}`
    : `${prize.PointsRequired ?? 0} ${getMessage('CoinsCaps', coins)}`;
