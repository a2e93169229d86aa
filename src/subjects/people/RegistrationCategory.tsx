import { getMobileAppPreferences } from '../../core/event';
import { readableOn } from '../../core/theme/contrast';
import type { RegistrationCategory } from '../../data/records/people';
import { Markup } from '../../ui/Markup';

interface Props {
  category: RegistrationCategory;
  useSpan?: boolean;
  /** A hidden chip still takes its line, so that the rows of a list stay equally high. */
  keepLine?: boolean;
}

export function RegistrationCategoryChip({ category, useSpan, keepLine }: Props) {
  const Tag = useSpan ? 'span' : 'div';
  if (isHidden(category)) return keepLine ? <Tag>&nbsp;</Tag> : null;
  const { Name, BackgroundColor, TextColor } = category;
  return (
    <Tag
      class="contactCategory"
      style={{ backgroundColor: BackgroundColor ?? undefined, color: readableOn(BackgroundColor, TextColor) }}
    >
      <Markup as="span" html={Name} />
    </Tag>
  );
}

/** Platforms that don't know the setting yet hide nothing. The list names the categories that are hidden. */
function isHidden({ RegistrationTypeGroupId }: RegistrationCategory) {
  const { ShowAttendeeCategory, NameBadgeRegistrationCategories } = getMobileAppPreferences() ?? {};
  if (ShowAttendeeCategory === undefined || ShowAttendeeCategory === null) return false;
  return !ShowAttendeeCategory || Boolean(NameBadgeRegistrationCategories?.includes(RegistrationTypeGroupId));
}
