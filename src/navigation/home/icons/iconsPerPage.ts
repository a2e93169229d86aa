/** What the layout says of one icon: where it begins and how high it is, in pixels. */
interface IconPlace {
  top: number;
  height: number;
}

/** How many icons end above the lower edge of a page. */
export function iconsPerPage(icons: IconPlace[], pageHeight: number) {
  return icons.filter(({ top, height }) => top + height < pageHeight).length;
}

/** Deals things onto pages of one size; the last page takes what is left. */
export function dealOntoPages<Thing>(things: Thing[], perPage: number): Thing[][] {
  const pages: Thing[][] = [];
  for (let from = 0; from < things.length; from += perPage) pages.push(things.slice(from, from + perPage));
  return pages;
}
