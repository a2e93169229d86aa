/*
 * Joins the navigation to the app's table of cards, which it takes as a prop.
 */
import { MainView } from '../navigation/MainView';
import { cards } from './cards';

export const Main = () => <MainView cards={cards} />;
