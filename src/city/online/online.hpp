/// Everything that reaches beyond the device, made and wired in one go:
/// `online.log.logEvent(...)`, `online.community.getLeaderboard(...)`, `online.ads.play()`.
#pragma once

#include "city/online/account_link.hpp"
#include "city/online/ad_manager.hpp"
#include "city/online/cloud_copy.hpp"
#include "city/online/community.hpp"
#include "city/online/contact_support.hpp"
#include "city/online/server_log.hpp"

namespace bm {

struct Online {
    Online(OnlineContext context, OutsideServices& services, const Language& language)
        : link(context), accounts(link, log, services), ads(link, services), support(context, language, ads) {}

    /// Also the connection test, and the place to attach an `OnlineListener`.
    ServerLink link;
    ServerLog log{link};
    CloudCopy cloud{link};
    Community community{link};
    AccountLink accounts;
    AdManager ads;
    ContactSupport support;
};

} // namespace bm
