#include "engine/display/effect_warmup.hpp"

#include "engine/display/display.hpp"
#include "engine/display/display_core.hpp"
#include "engine/display/window.hpp"

namespace bm {

void precompileEffect(Display& display, std::string_view name) {
    display.window().makeCurrent();
    Shaders& shaders = display.core().shaders;
    const Effect& effect = shaders.effect(name);
    for (const bool hasManyImages : {false, true})
        if (!effect.isBroken) shaders.program(&effect, 0, hasManyImages);
}

} // namespace bm
