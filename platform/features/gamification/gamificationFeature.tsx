/*
 * Joins the game to an event: builds `Game` and `Rankings`, offers the app its calls and storage
 * keys, and gives the organiser a section and two forms. The ranking is also fed to the leader
 * board, and published again before the ranking table is read.
 */
import type { Feature } from '../../Feature';
import { READ } from '../../storage/sharedAccess';
import { leaderBoardFeature } from '../leaderBoard/leaderBoardFeature';
import { phonesFeature } from '../phones/phonesFeature';
import { Game } from './Game';
import { GameSection } from './GameSection';
import { Rankings } from './Rankings';

/**
 * A parameter that is left out becomes an empty string, which `addPoints` refuses as an unknown
 * goal or attendee.
 */
const textsOf = (parameters: URLSearchParams) => (name: string) => parameters.get(name) ?? '';

export const gamificationFeature: Feature<{ game: Game; rankings: Rankings }> = (event) => {
  const { tokens, storage, content } = event;
  const game = new Game(event, event.stateOf(phonesFeature));
  const rankings = new Rankings(event, game);
  event.stateOf(leaderBoardFeature).sources.push(() => rankings.boards());
  storage.beforeReading('grl', () => rankings.publish());

  return {
    state: { game, rankings },
    rest: {
      'GET Component/AddPoints': ({ account, parameters }) => {
        const text = textsOf(parameters);
        // The giver comes from the signed-in account and not from the parameters, so that nobody
        // gives in another's name.
        return game.addPoints(text('goalId'), text('contactId'), account.details.Id);
      },
      'GET Component/SendPushNotification': ({ account, parameters }) => {
        const text = textsOf(parameters);
        game.push(account.details.Id, text('itemId'), text('message'), text('componentId'));
      },
    },
    attendeeStorage: { GamificationSasToken: tokens.shared('gr', 'written') },
    componentStorage: {
      Gamification: {
        tableStorageUri: tokens.tableUri,
        gamificationSasToken: tokens.table('gr', READ),
        gamificationRankingSasToken: tokens.table('grl', READ),
        gamificationRedemptionSasToken: tokens.table('gpr', READ),
        gamificationLeaderBoardSasToken: tokens.table('swlb', READ),
      },
    },
    async section() {
      if (!game.component) return null;
      // Without a running storage the empty array leaves both undefined, and the section shows
      // dashes and zeros.
      const [ranked, spent] = storage.running ? await Promise.all([rankings.all(), game.pointsIn('gpr')]) : [];
      return <GameSection content={content} game={game} ranked={ranked} spent={spent} />;
    },
    forms: {
      givePoints(form) {
        const text = textsOf(form);
        // Text that is no number becomes NaN, and an empty field 0; `givePoints` refuses both.
        return game.givePoints(text('contactId'), Number(text('points')), text('message'));
      },
      redeemPrize: (form) => game.redeem(form.get('contactId') ?? '', form.get('prizeId') ?? ''),
    },
  };
};
