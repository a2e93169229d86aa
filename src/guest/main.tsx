import { render } from 'preact';
import { Guest } from './Guest';
import { GuestPage } from './GuestPage';

/** A page of the local platform: the organiser's guest in a video room. It uses the app's own client of the rooms. */
const guest = new Guest();
render(<GuestPage guest={guest} />, document.body);
guest.tell(guest.start());
