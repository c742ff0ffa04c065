/// Pictures and text on disk.
#pragma once

#include "core/image.hpp"

#include <string>

namespace bm::baker {

enum class Colours {
    Palette,  ///< the best 256
    Dithered, ///< the best 256, for wide soft gradients
    Full,
};

/// Empty if the file cannot be read.
std::string readFile(const std::string& path);
/// Makes the folders on the way, and leaves a file untouched that already holds these bytes.
void writeFile(const std::string& path, const std::string& bytes);

/// Writes a JPEG if the path ends in ".jpg", and a PNG otherwise.
void writeImage(const std::string& path, const Image& image, Colours colours);

} // namespace bm::baker
