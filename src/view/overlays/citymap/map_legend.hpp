/// The city map's list of transport layers, each with its switch and its colour.
#pragma once

#include "view/overlays/citymap/transport_layers.hpp"

#include <functional>

namespace bm {

struct Ui;

inline constexpr double legendWidth = 220;

/// Hangs from `at`, the middle of its top edge, and keeps all other touches to itself until one of them closes it.
void showLegend(const Ui& ui, const Group& parent, Vec2 at, const LayerSwitches& switches,
                const std::function<void(TransportLayer, bool isOn)>& onSwitched, std::function<void()> onClosed);

} // namespace bm
