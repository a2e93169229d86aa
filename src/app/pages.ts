import type { PageTable } from '../navigation/pages';

/** The pages that any feature may open by name. */
export const pages: PageTable = {};
