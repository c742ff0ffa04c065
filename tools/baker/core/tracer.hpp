/// Turns a model into a picture.
#pragma once

#include "core/canvas.hpp"
#include "core/image.hpp"
#include "core/model.hpp"

#include <functional>

namespace bm::baker {

struct Quality {
    int samples = 48; ///< at most; a pixel that has settled stops early
    int threads = 1;
};

/// The result does not depend on the number of threads.
Image render(const Model& model, const Canvas& canvas, const Quality& quality);

/// How many pixels high a picture of the model's footprint must be at most to hold all of it.
int heightBound(const Model& model);

/// Calls `work` for 0 to count - 1 on the given threads, and tells it the quality left for each call.
void inParallel(int count, const Quality& quality, const std::function<void(int, const Quality&)>& work);

} // namespace bm::baker
