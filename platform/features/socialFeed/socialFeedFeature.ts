import type { Feature } from '../../Feature';

/** The real one fetches the posts anew. This one only marks those of the embed code as the network's. */
const WIDGET = `window.twttr = { widgets: { load(within) {
  for (const post of within.querySelectorAll('blockquote:not(.twitter-tweet-rendered)')) {
    post.classList.add('twitter-tweet-rendered');
    post.insertAdjacentHTML('afterbegin', '<i class="fab fa-twitter" style="float:right;margin-left:1em;color:#1d9bf0"></i>');
  }
} } };`;

/** Stands in for the social network's script, which draws an embedded feed. */
export const socialFeedFeature: Feature = () => ({
  areas: { socialFeed: () => new Response(WIDGET, { headers: { 'content-type': 'text/javascript' } }) },
});
