/*
 * Draws the game's card: a panel of tabs inside the frame with the scan button. The tabs share one
 * model, so a reward read by any of them shows in the others, and the panel's active tab is the
 * model's own signal.
 */
import { getMessage } from '../../core/app';
import type { Card } from '../../navigation/cards/Card';
import { useModel } from '../../navigation/cards/useModel';
import { plainText } from '../../ui/Markup';
import { ScrollableTabPanel } from '../../ui/tabs/ScrollableTabPanel';
import { BadgesTab } from './badges/BadgesTab';
import { GameFrame } from './GameFrame';
import { GamificationModel } from './GamificationModel';
import { GoalsTab } from './goals/GoalsTab';
import { PointsTab } from './points/PointsTab';
import { PrizesTab } from './prizes/PrizesTab';

/** The event's game: points, goals, badges and prizes. */
export function GamificationCard({ card }: { card: Card }) {
  const model = useModel(card, () => new GamificationModel(card));
  const heading = plainText(card.component.Heading);
  // An id is also the message key, the fallback title and the name under which the model counts
  // redraws, so it can't be renamed here alone. Badges and Prizes stay hidden while their lists
  // are empty.
  const tabs = [
    { id: 'Points', draw: () => <PointsTab model={model} /> },
    { id: 'Goals', draw: () => <GoalsTab model={model} /> },
    { id: 'Badges', draw: () => <BadgesTab model={model} />, hidden: model.badges.value.length === 0 },
    { id: 'Prizes', draw: () => <PrizesTab model={model} />, hidden: model.prizes.value.length === 0 },
  ].map((tab) => ({ ...tab, title: getMessage(tab.id, tab.id) }));
  return (
    <GameFrame model={model} title={heading}>
      <ScrollableTabPanel tabs={tabs} active={model.tab} label={heading} />
    </GameFrame>
  );
}
