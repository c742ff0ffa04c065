/// Pictograms in relief. Pictures get mirrored, so signs carry these and never lettering.
#pragma once

#include "kit/solids.hpp"

#include <string_view>

namespace bm::baker {

/// An upright pictogram facing +y, `size` metres square. `name` is that of a Material Design icon, such as
/// "local_cafe", "local_hospital", "local_fire_department", "school", "bolt", "water_drop" or "train".
void emblem(Model& model, std::string_view name, Vec3 centre, double size, const Material& material,
            double relief = 0.05);

/// The same lying on the ground or on a roof, with its top towards -y.
void groundEmblem(Model& model, std::string_view name, Vec3 centre, double size, const Material& material);

} // namespace bm::baker
