import type { SocialMediaLink } from '../../data/records/people';

/** A handle is kept as the search for it. */
const HANDLE_SEARCH = 'twitter.com/search?q=';

/** The attendee's own links: short in their fields, whole in their record. A name alone stands for a `profile`. */
export const NETWORKS = [
  { word: 'twitter', name: 'Twitter', icon: 'fab fa-twitter-square', profile: `${HANDLE_SEARCH}@` },
  { word: 'facebook', name: 'Facebook', icon: 'fab fa-facebook-square', profile: 'www.facebook.com/' },
  { word: 'linkedin', name: 'LinkedIn', icon: 'fab fa-linkedin', profile: 'www.linkedin.com/in/' },
  { word: 'youtube', name: 'YouTube', icon: 'fab fa-youtube-square', profile: 'www.youtube.com/@' },
  { word: 'pinterest', name: 'Pinterest', icon: 'fab fa-pinterest-square', profile: 'www.pinterest.com/' },
  { word: 'instagram', name: 'Instagram', icon: 'fab fa-instagram', profile: 'www.instagram.com/' },
] as const;

type Network = (typeof NETWORKS)[number]['word'];

const networkOf = ({ Font }: Pick<SocialMediaLink, 'Font'>) => NETWORKS.find(({ word }) => Font?.includes(word));

/** For links that other attendees have written: their own style classes could draw anything. */
export const iconOf = (entry: Pick<SocialMediaLink, 'Font'>) => networkOf(entry)?.icon ?? 'fas fa-globe';

/** The whole address of a link as people type it: often without a scheme, or as a bare name. Empty for none. */
export function addressOf(entry: SocialMediaLink) {
  const link = entry.Link?.trim() ?? '';
  if (!link || /^[a-z][a-z+-]*:/i.test(link)) return link;
  const network = networkOf(entry);
  const name = network && nameIn(link, network.word);
  return `https://${name ? network.profile + name : link}`;
}

/** Where names are full of dots. */
const DOTTED: Network[] = ['facebook', 'instagram'];

/** "@greta.trees" or "greta". Without the "@" a dot makes it an address on the other networks. */
function nameIn(link: string, network: Network) {
  const [, at, name] = /^(@?)(?!www\.)([\p{L}\p{N}_.-]+)$/iu.exec(link) ?? [];
  return at || DOTTED.includes(network) || !name?.includes('.') ? name : undefined;
}

/** What stands in the fields. */
export type Links = Record<Network, string>;

type Entries = readonly SocialMediaLink[] | null | undefined;

const entryOf = (entries: Entries, word: Network) => entries?.find(({ Font }) => Font?.includes(word));

function getSocialMediaLink(entries: Entries, word: Network) {
  const link = entryOf(entries, word)?.Link ?? '';
  return link.replace(HANDLE_SEARCH, '').replace('https://', '').replace('http://', '');
}

export const linksShown = (entries: Entries): Links => ({
  twitter: getSocialMediaLink(entries, 'twitter'),
  facebook: getSocialMediaLink(entries, 'facebook'),
  linkedin: getSocialMediaLink(entries, 'linkedin'),
  youtube: getSocialMediaLink(entries, 'youtube'),
  pinterest: getSocialMediaLink(entries, 'pinterest'),
  instagram: getSocialMediaLink(entries, 'instagram'),
});

/** The entries after a save. A field that wasn't touched leaves its entry as it is; an emptied one removes it. */
export function withLinks(entries: Entries, links: Links) {
  let changed = [...(entries ?? [])];
  for (const { word, icon } of NETWORKS) {
    if (links[word] === getSocialMediaLink(entries, word)) continue;
    const before = entryOf(entries, word);
    const typed = { Font: icon, ...before, Link: links[word] };
    const Link = addressOf(typed);
    const after = Link ? [{ ...typed, Link }] : [];
    changed = before ? changed.flatMap((entry) => (entry === before ? after : entry)) : [...changed, ...after];
  }
  return changed;
}
