const PAGE = 'https://social.example/kerbandcanopy';

/** What the organiser copied from the social network: posts, and the script that would draw them there. */
export const STREET_TALK = `
<blockquote>
  <p>Forty saplings have arrived at Kornhallen. Each goes home with somebody: bring a bag, and a little patience.</p>
  — Kerb &amp; Canopy · <a href="${PAGE}/1">this morning</a>
</blockquote>
<blockquote>
  <p>Those who rode with us along the harbour yesterday: you were 112. The bicycle bells could be heard in Malmö.</p>
  — Kerb &amp; Canopy · <a href="${PAGE}/2">yesterday</a>
</blockquote>
<blockquote>
  <p>What does a street sound like when the cars are gone? Tell us with #kerbandcanopy.</p>
  — Kerb &amp; Canopy · <a href="${PAGE}/3">two days ago</a>
</blockquote>
<script async src="https://social.example/widgets.js" charset="utf-8"></script>`;
