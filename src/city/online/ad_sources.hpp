/// Keeps an ad loaded from one network, in the way that network wants.
#pragma once

#include "engine/system/event_loop.hpp"
#include "engine/system/services.hpp"

#include <cstddef>
#include <functional>
#include <memory>
#include <string>
#include <vector>

namespace bm {

struct DeviceFacts;
struct Settings;

class AdSource {
public:
    static constexpr double retryMs = 30'000;

    /// `placements` run from the best paid to the worst. When one has no ad the next is asked, and after the last the
    /// round begins again after a pause.
    AdSource(AdNetwork&, EventLoop&, AdNetworkSetup, std::vector<std::string> placements);
    virtual ~AdSource() = default;

    void start(std::function<void()> onWatched);
    bool isLoaded() const { return isLoaded_; }
    bool hasEverLoaded() const { return hasEverLoaded_; }
    virtual void show(bool withSound);

protected:
    /// Runs when the network is ready, before the first ad is asked for.
    virtual void prepare();

    AdNetwork& network_;
    EventLoop& loop_;
    Scope scope_;

private:
    void hear(AdEvent);
    void load(std::size_t tier);

    AdNetworkSetup setup_;
    std::vector<std::string> placements_;
    std::function<void()> onWatched_;
    std::size_t tier_ = 0;
    bool isLoaded_ = false;
    bool hasEverLoaded_ = false;
    Task retry_;
};

/// The networks of this build's store, the preferred one first.
std::vector<std::unique_ptr<AdSource>> makeAdSources(const DeviceFacts&, const Settings&, OutsideServices&, EventLoop&);

} // namespace bm
