/**
 * Names that the icon font changed after its fourth version, in which platforms still configure icons:
 * the old name, then ">" and the new one unless only the style changed. From the font's own v4-shims.
 */
const CHANGED = {
  fa: `
  area-chart>chart-area arrows-alt>expand-arrows-alt arrows-h>arrows-alt-h arrows-v>arrows-alt-v arrows>arrows-alt
  asl-interpreting>american-sign-language-interpreting automobile>car bank>university bathtub>bath
  battery-0>battery-empty battery-1>battery-quarter battery-2>battery-half battery-3>battery-three-quarters
  battery-4>battery-full battery>battery-full cab>taxi calendar>calendar-alt chain-broken>unlink chain>link
  circle-o-notch>circle-notch close>times cloud-download>cloud-download-alt cloud-upload>cloud-upload-alt cny>yen-sign
  code-fork>code-branch commenting>comment-dots compress>compress-alt credit-card-alt>credit-card cutlery>utensils
  dashboard>tachometer-alt deafness>deaf dedent>outdent dollar>dollar-sign drivers-license>id-card eur>euro-sign
  euro>euro-sign exchange>exchange-alt expand>expand-alt external-link-square>external-link-square-alt
  external-link>external-link-alt eyedropper>eye-dropper feed>rss file-text>file-alt flash>bolt gbp>pound-sign
  gear>cog gears>cogs glass>glass-martini group>users hard-of-hearing>deaf header>heading hotel>bed
  hourglass-1>hourglass-start hourglass-2>hourglass-half hourglass-3>hourglass-end ils>shekel-sign inr>rupee-sign
  institution>university intersex>transgender jpy>yen-sign krw>won-sign legal>gavel level-down>level-down-alt
  level-up>level-up-alt line-chart>chart-line long-arrow-down>long-arrow-alt-down long-arrow-left>long-arrow-alt-left
  long-arrow-right>long-arrow-alt-right long-arrow-up>long-arrow-alt-up mail-forward>share mail-reply-all>reply-all
  mail-reply>reply map-marker>map-marker-alt mobile-phone>mobile-alt mobile>mobile-alt mortar-board>graduation-cap
  navicon>bars pencil-square>pen-square pencil>pencil-alt pie-chart>chart-pie refresh>sync remove>times reorder>bars
  repeat>redo rmb>yen-sign rotate-left>undo rotate-right>redo rouble>ruble-sign rub>ruble-sign ruble>ruble-sign
  rupee>rupee-sign s15>bath scissors>cut send>paper-plane shekel>shekel-sign sheqel>shekel-sign shield>shield-alt
  sign-in>sign-in-alt sign-out>sign-out-alt signing>sign-language sliders>sliders-h sort-alpha-asc>sort-alpha-down
  sort-alpha-desc>sort-alpha-down-alt sort-amount-asc>sort-amount-down sort-amount-desc>sort-amount-down-alt
  sort-asc>sort-up sort-desc>sort-down sort-numeric-asc>sort-numeric-down sort-numeric-desc>sort-numeric-down-alt
  spoon>utensil-spoon tablet>tablet-alt tachometer>tachometer-alt television>tv thermometer-0>thermometer-empty
  thermometer-1>thermometer-quarter thermometer-2>thermometer-half thermometer-3>thermometer-three-quarters
  thermometer-4>thermometer-full thermometer>thermometer-full thumb-tack>thumbtack ticket>ticket-alt
  times-rectangle>window-close trash>trash-alt try>lira-sign turkish-lira>lira-sign unsorted>sort usd>dollar-sign
  vcard>address-card video-camera>video volume-control-phone>phone-volume warning>exclamation-triangle won>won-sign
  yen>yen-sign`,
  far: `
  address-book-o>address-book address-card-o>address-card arrow-circle-o-down>arrow-alt-circle-down
  arrow-circle-o-left>arrow-alt-circle-left arrow-circle-o-right>arrow-alt-circle-right
  arrow-circle-o-up>arrow-alt-circle-up bar-chart-o>chart-bar bar-chart>chart-bar bell-o>bell bell-slash-o>bell-slash
  bookmark-o>bookmark building-o>building calendar-check-o>calendar-check calendar-minus-o>calendar-minus
  calendar-o>calendar calendar-plus-o>calendar-plus calendar-times-o>calendar-times
  caret-square-o-down>caret-square-down caret-square-o-left>caret-square-left caret-square-o-right>caret-square-right
  caret-square-o-up>caret-square-up cc>closed-captioning check-circle-o>check-circle check-square-o>check-square
  circle-o>circle circle-thin>circle clipboard clock-o>clock clone comment-o>comment commenting-o>comment-dots
  comments-o>comments compass copyright credit-card diamond>gem dot-circle-o>dot-circle drivers-license-o>id-card
  envelope-o>envelope envelope-open-o>envelope-open eye eye-slash file-archive-o>file-archive file-audio-o>file-audio
  file-code-o>file-code file-excel-o>file-excel file-image-o>file-image file-movie-o>file-video file-o>file
  file-pdf-o>file-pdf file-photo-o>file-image file-picture-o>file-image file-powerpoint-o>file-powerpoint
  file-sound-o>file-audio file-text-o>file-alt file-video-o>file-video file-word-o>file-word file-zip-o>file-archive
  files-o>copy flag-o>flag floppy-o>save folder-o>folder folder-open-o>folder-open frown-o>frown futbol-o>futbol
  hand-grab-o>hand-rock hand-lizard-o>hand-lizard hand-o-down>hand-point-down hand-o-left>hand-point-left
  hand-o-right>hand-point-right hand-o-up>hand-point-up hand-paper-o>hand-paper hand-peace-o>hand-peace
  hand-pointer-o>hand-pointer hand-rock-o>hand-rock hand-scissors-o>hand-scissors hand-spock-o>hand-spock
  hand-stop-o>hand-paper handshake-o>handshake hdd-o>hdd heart-o>heart hospital-o>hospital hourglass-o>hourglass
  id-badge id-card-o>id-card image>image keyboard-o>keyboard lemon-o>lemon life-bouy>life-ring life-buoy>life-ring
  life-ring life-saver>life-ring lightbulb-o>lightbulb list-alt map-o>map meh-o>meh minus-square-o>minus-square
  money>money-bill-alt moon-o>moon newspaper-o>newspaper object-group object-ungroup paper-plane-o>paper-plane
  paste>clipboard pause-circle-o>pause-circle pencil-square-o>edit photo>image picture-o>image
  play-circle-o>play-circle plus-square-o>plus-square question-circle-o>question-circle registered send-o>paper-plane
  share-square-o>share-square smile-o>smile snowflake-o>snowflake soccer-ball-o>futbol square-o>square
  star-half-empty>star-half star-half-full>star-half star-half-o>star-half star-o>star sticky-note-o>sticky-note
  stop-circle-o>stop-circle sun-o>sun support>life-ring thumbs-o-down>thumbs-down thumbs-o-up>thumbs-up
  times-circle-o>times-circle times-rectangle-o>window-close toggle-down>caret-square-down
  toggle-left>caret-square-left toggle-right>caret-square-right toggle-up>caret-square-up trash-o>trash-alt
  user-circle-o>user-circle user-o>user vcard-o>address-card window-close-o>window-close window-maximize
  window-restore`,
  fab: `
  500px adn amazon android angellist apple bandcamp behance behance-square bitbucket bitbucket-square>bitbucket
  bitcoin>btc black-tie bluetooth bluetooth-b btc buysellads cc-amex cc-diners-club cc-discover cc-jcb cc-mastercard
  cc-paypal cc-stripe cc-visa chrome codepen codiepie connectdevelop contao creative-commons css3 dashcube delicious
  deviantart digg dribbble dropbox drupal edge eercast>sellcast empire envira etsy expeditedssl fa>font-awesome
  facebook-f>facebook-f facebook-official>facebook facebook-square facebook>facebook-f firefox first-order flickr
  font-awesome fonticons fort-awesome forumbee foursquare free-code-camp ge>empire get-pocket gg gg-circle git
  git-square github github-alt github-square gitlab gittip>gratipay glide glide-g google
  google-plus-circle>google-plus google-plus-official>google-plus google-plus-square google-plus>google-plus-g
  google-wallet gratipay grav hacker-news houzz html5 imdb instagram internet-explorer ioxhost joomla jsfiddle lastfm
  lastfm-square leanpub linkedin-square>linkedin linkedin>linkedin-in linode linux maxcdn meanpath>font-awesome medium
  meetup mixcloud modx odnoklassniki odnoklassniki-square opencart openid opera optin-monster pagelines paypal
  pied-piper pied-piper-alt pied-piper-pp pinterest pinterest-p pinterest-square product-hunt qq quora ra>rebel
  ravelry rebel reddit reddit-alien reddit-square renren resistance>rebel safari scribd sellsy shirtsinbulk
  simplybuilt skyatlas skype slack slideshare snapchat snapchat-ghost snapchat-square soundcloud spotify
  stack-exchange stack-overflow steam steam-square stumbleupon stumbleupon-circle superpowers telegram tencent-weibo
  themeisle trello tripadvisor tumblr tumblr-square twitch twitter twitter-square usb viacoin viadeo viadeo-square
  vimeo-square vimeo>vimeo-v vine vk wechat>weixin weibo weixin whatsapp wheelchair-alt>accessible-icon wikipedia-w
  windows wordpress wpbeginner wpexplorer wpforms xing xing-square y-combinator y-combinator-square>hacker-news yahoo
  yc-square>hacker-news yc>y-combinator yelp yoast youtube youtube-play>youtube youtube-square`,
};

/** The current style classes by old name. */
export const currentClasses = new Map(
  Object.entries(CHANGED).flatMap(([style, names]) =>
    names
      .trim()
      .split(/\s+/)
      .map((name) => {
        // Splitting "area-chart>chart-area" gives two parts, the old name and the new one. A name
        // without ">", such as "clipboard", gives one part, so `current` falls back to `old`,
        // which is already bound because defaults are filled in from left to right. The default
        // for `old` serves the types, as a split by ">" yields at least one part. The `trim`
        // before the split matters: each list begins with a line break, which would otherwise
        // produce an empty first name and an entry under the empty text.
        const [old = '', current = old] = name.split('>');
        // "area-chart" becomes "fa fa-chart-area", "clipboard" becomes "far fa-clipboard".
        // `flatMap` removes one level of arrays, so the pairs stay whole, and `as const` keeps
        // them typed as pairs, which the `Map` constructor needs. Look a name up once, and only by
        // its old form: "facebook-official" gives "fab fa-facebook", but "facebook" is itself an
        // old name that gives "fab fa-facebook-f", so a second lookup would change the icon.
        // Should a name be listed twice, the later entry wins, in the order fa, far, fab. A name
        // that isn't listed yields undefined.
        return [old, `${style} fa-${current}`] as const;
      }),
  ),
);
