/// What the baker reads from the building catalogue, and the one thing it writes there.
#pragma once

#include <map>
#include <string>

namespace bm::baker {

/// Relative to resources/.
std::string picturePath(const std::string& code);

/// The side of every row's footprint, in tiles.
std::map<std::string, int> readFootprints(const std::string& resources);

/// Sets the `height` of every row that has a picture, or a frame among the trees, to that of the picture.
/// Nothing else in the file changes.
void writeHeights(const std::string& resources);

} // namespace bm::baker
