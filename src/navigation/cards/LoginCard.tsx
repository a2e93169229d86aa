/*
 * Shows the login view as a card's page, and tells it whether that card is on screen.
 */
import { LoginView } from '../../login/LoginView';
import { plainText } from '../../ui/Markup';
import { Page } from '../../ui/pages/Pages';
import type { Card } from './Card';

export function LoginCard({ card }: { card: Card }) {
  return (
    <Page title={plainText(card.component.Heading)}>
      <LoginView isShown={card.shown.value} />
    </Page>
  );
}
