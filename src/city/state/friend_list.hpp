/// The list of friends in the form in which it is saved and sent: "'a','b'".
/// Removing the first of several leaves its comma behind, as ",'b'". An empty first name stands for that gap.
#pragma once

#include "city/state/name_list.hpp"

#include <string>
#include <string_view>

namespace bm {

std::string friendsText(const NameList& friends);

/// The same friends, with a gap before the first.
NameList withLeadingGap(const NameList& friends);

void removeFriend(NameList& friends, std::string_view cityId);

} // namespace bm
