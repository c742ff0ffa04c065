#include "city/storage/city_reset.hpp"

#include <fmt/core.h>

namespace bm {
namespace {

/// The old map fades out meanwhile.
constexpr double buildDelayMs = 500;
constexpr double statusDelayMs = 1000;

} // namespace

void CityReset::begin(ResetMode mode, LandscapeChoice landscape) {
    context_.listener->resetBegan();
    context_.city.traffic->disableAllAnimations();

    resetGameStats(context_.stats, mode, context_.loop.clock());
    if (mode == ResetMode::Hard) context_.city.catalogue.restoreNames();
    context_.online.log.logEvent(fmt::format("the city was {} reset", toText(mode)));

    builder_.clearFor(Whose::Own);
    context_.endRestore();
    context_.liftSaveBlock(SaveBlock::UntilReset);

    context_.loop.after(builder_.mapScope(), statusDelayMs, [this] {
        context_.listener->showLoadingStatus(context_.language.translate("configuring dynamic landscape..."));
    });
    context_.loop.after(builder_.mapScope(), buildDelayMs, [this, landscape = std::move(landscape)] {
        builder_.buildResetMap(landscape);
        saver_.saveData();
        builder_.startPlay(MapArrival::Reset);
    });
}

} // namespace bm
