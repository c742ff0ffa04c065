/*
 * `mkdtemp` replaces the six X's in `path_` itself, so the string then names the real folder; the
 * destructor passes over failures, since it must not throw.
 */
#include "support/temp_dir.hpp"

#include <cstdlib>
#include <filesystem>
#include <stdexcept>
#include <system_error>

namespace bm {

TempDir::TempDir() : path_(std::filesystem::temp_directory_path() / "brindlemark-XXXXXX") {
    if (!mkdtemp(path_.data())) throw std::runtime_error("cannot make the folder " + path_);
}

TempDir::~TempDir() {
    std::error_code ignored;
    std::filesystem::remove_all(path_, ignored);
}

} // namespace bm
