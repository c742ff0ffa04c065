#include "view/overlays/systemnotifications/notification_rules.hpp"

#include "base/text.hpp"
#include "city/catalogue/catalogue.hpp"

namespace bm {

std::optional<OverlayResult> rewardOf(const SystemNotification& notification, const Catalogue& catalogue) {
    using namespace results;
    if (notification.money > 0) return Credit{Currency::Money, notification.money};
    if (notification.gold > 0) return Credit{Currency::Gold, notification.gold};
    const BuildingSpec* kind = catalogue.getBuilding(notification.building);
    if (!kind || kind->isPadlock()) return std::nullopt;
    return BuildingFromNotification{kind->name, notification.id};
}

std::string_view notificationIcon(std::string_view imageurl) {
    constexpr std::pair<std::string_view, std::string_view> iconsByWord[] = {
        {"facebook", "buttonviewfacebook"}, {"twitter", "buttonviewtwitter"}, {"instagram", "buttonviewinstagram"},
        {"feedback", "buttonviewfeedback"}, {"question", "buttonhelp"},       {"discord", "buttonviewdiscord"},
    };
    for (const auto& [word, icon] : iconsByWord) {
        if (contains(imageurl, word)) return icon;
    }
    return imageurl;
}

} // namespace bm
