import { MainView } from '../navigation/MainView';
import { cards } from './cards';
import { pages } from './pages';

export const Main = () => <MainView cards={cards} pages={pages} />;
