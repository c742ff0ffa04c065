/// The city advisor: how the city is doing, what has happened in it, what stands in it, and what needs attention.
#pragma once

#include "view/overlays/cityadvisor/advisor_tabs.hpp"
#include "view/ui/scenes/overlay.hpp"

namespace bm {

class AdvisorOverlay : public Overlay {
public:
    explicit AdvisorOverlay(const SceneSetup& setup);

private:
    AdvisorContext context_;
};

} // namespace bm
