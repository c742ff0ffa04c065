/// Rewarded videos: whether there is one to watch, showing it, and the limits on how often.
#pragma once

#include "city/online/server_link.hpp"

#include <functional>
#include <memory>
#include <optional>
#include <vector>

namespace bm {

class AdSource;
struct OutsideServices;

inline constexpr int maxAdsPerDay = 30;

/// The desktop has no ad network: there, an ad counts as watched the moment it is asked for.
class AdManager {
public:
    AdManager(ServerLink&, OutsideServices&);
    ~AdManager();

    /// Starts the networks, once. While offline it tries again every 30 seconds.
    void init();

    bool isAdAvailable() const;
    /// Shows an ad, or a message box that there is none.
    void play();
    /// Called each time an ad counts as watched. Replaces any earlier callback.
    void setCallback(Owner, std::function<void()> onRewarded);

    /// Whether no network has had an ad to offer in this run.
    bool noFill() const;

private:
    void completed();
    bool isCoolingDown() const;
    AdSource* firstLoaded() const;

    ServerLink& link_;
    OutsideServices& services_;
    /// In the order in which they are preferred; empty until started.
    std::vector<std::unique_ptr<AdSource>> sources_;
    std::optional<double> lastAdMs_;
    Owner rewardOwner_;
    std::function<void()> onRewarded_;
    Scope startRetry_;
};

} // namespace bm
