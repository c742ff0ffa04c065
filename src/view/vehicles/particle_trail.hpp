/// A wake or a contrail: particles that stay behind, and grow and shrink with the map.
#pragma once

#include "view/render/building_parts.hpp"

#include <string_view>
#include <utility>

namespace bm {

class ParticleTrail {
public:
    ParticleTrail() = default;
    /// It is made stopped, behind all else in `parent`. Its particles stay in `space`.
    ParticleTrail(const Group& parent, std::string_view file, const Group& space)
        : emitter(parent.addEmitter(file, Emitter::State::Stopped)) {
        emitter.tieParticlesTo(space);
        emitter.toBack();
    }

    void fitToZoom(double zoom) {
        if (zoom != zoom_ && zoom > 0) scaleParticles(emitter, zoom / std::exchange(zoom_, zoom));
    }

    Emitter emitter;

private:
    double zoom_ = 1;
};

} // namespace bm
