/*
 * Gives attendees a storage token for the `fav` table and relays `favoriteItemsUpdated` through
 * the portal hub.
 */
import type { Feature } from '../../Feature';
import { PORTAL_HUB } from '../../hub/Hub';

export const starsFeature: Feature = ({ hub, tokens }) => ({
  hubs: { [PORTAL_HUB]: hub.relaying('favoriteItemsUpdated') },
  personalGroups: ['favoriteItems'],
  attendeeStorage: { FavoritesTableSasToken: tokens.ownTable('fav') },
});
