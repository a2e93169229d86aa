import { useEffect, useState } from 'preact/hooks';
import { getMessage } from '../core/app';
import { getMobileAppPreferences } from '../core/event';
import { atRest } from '../core/moments';
import { OfflineBar } from '../core/offline/OfflineBar';
import { setDocumentProperties } from '../core/theme/setDocumentProperties';
import { afterFirstScreen } from '../core/waiting/firstScreen';
import { HomeScreenHint } from '../login/homeScreen/HomeScreenHint';
import { Icon } from '../ui/Icon';
import { plainText } from '../ui/Markup';
import { Pages } from '../ui/pages/Pages';
import { Adverts } from './bars/Adverts';
import { hideMenu, menuCovers, menuOpen } from './bars/menu';
import { PageBanner } from './bars/PageBanner';
import { MenuButton, SideMenu } from './bars/SideMenu';
import { TabBar } from './bars/TabBar';
import type { Card, CardTable } from './cards/Card';
import { CardView } from './cards/CardView';
import { hasHomeCard } from './entries/entries';
import { HomeCard } from './home/HomeCard';
import { Main, tabpanel } from './Main';
import { checkAutoNavigation } from './NavigationHelper';
import './MainView.css';

/** The event itself: its cards, and around them what the navigation style needs. */
export function MainView({ cards }: { cards: CardTable }) {
  const [main] = useState(() => new Main(cards));
  useEffect(() => {
    setDocumentProperties(getMobileAppPreferences()?.ApplicationName ?? '');
    tabpanel.value = main;
    main.start();
    checkAutoNavigation();
    afterFirstScreen().then(() => atRest.reach());
    return () => {
      tabpanel.value = null;
      main.dispose();
    };
  }, [main]);

  const preferences = getMobileAppPreferences();
  if (!preferences) return null;
  const sideMenu = preferences.NavigationOption === 'SideBar';
  const home = hasHomeCard(preferences);
  const active = main.active.value;
  return (
    <div class={sideMenu && menuOpen.value ? 'main main--aside' : 'main'}>
      {sideMenu && <SideMenu main={main} />}
      <div id="tabpanel" class="main__panel" inert={sideMenu && menuCovers.value}>
        <OfflineBar />
        <PageBanner shown={active?.pageBannerShown.value ?? true} />
        <main class={`main__cards main__cards--${main.slide.value}`}>
          {home && (
            <CardView id="home" label={getMessage('Home', 'Home')} shown={active === null} keepsFocus>
              <HomeCard main={main} />
            </CardView>
          )}
          {main.opened.value.map((card) => (
            <CardView
              key={card.id}
              id={card.id}
              label={plainText(card.component.Heading)}
              shown={card.shown.value}
              slidesIn={main.slide.value !== 'none'}
              floats={card.stack.floats}
            >
              <Pages
                stack={card.stack}
                leading={sideMenu ? <MenuButton /> : home && <HomeButton main={main} card={card} />}
                backLabel={getMessage('Back', 'Back')}
              />
            </CardView>
          ))}
        </main>
        <HomeScreenHint shown={main.isAtFirst} />
        <Adverts shown={active?.advertShown.value ?? true} />
        {!home && !sideMenu && <TabBar main={main} />}
      </div>
      {sideMenu && menuCovers.value && (
        <button type="button" class="main__shade" aria-label={getMessage('Close', 'Close')} onClick={hideMenu} />
      )}
    </div>
  );
}

function HomeButton({ main, card }: { main: Main; card: Card }) {
  const label = getMessage('Home', 'Home');
  return (
    <button type="button" class="backButton homeButton" aria-label={label} onClick={() => main.leaveToFirst(card)}>
      <Icon css="fas fa-chevron-left" />
    </button>
  );
}
