#include "view/scene/result_dispatcher.hpp"

namespace bm {

void actOnResult(SceneContext&, const OverlayResult&) {}

} // namespace bm
