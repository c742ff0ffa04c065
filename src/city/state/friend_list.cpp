#include "city/state/friend_list.hpp"

#include "base/text.hpp"

namespace bm {

std::string friendsText(const NameList& friends) {
    return replaceAll(friends.quotedText(), "''", "");
}

NameList withLeadingGap(const NameList& friends) {
    NameList spaced;
    spaced.add("");
    for (const std::string& cityId : friends) spaced.add(cityId);
    return spaced.size() > 1 ? spaced : NameList();
}

void removeFriend(NameList& friends, std::string_view cityId) {
    const bool leavesGap = !friends.empty() && (friends.begin()->empty() || *friends.begin() == cityId);
    friends.remove(cityId);
    if (leavesGap) friends = withLeadingGap(friends);
}

} // namespace bm
