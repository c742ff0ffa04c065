/// A fresh folder that is deleted, with all in it, when it goes out of scope.
#pragma once

#include <string>

namespace bm {

class TempDir {
public:
    TempDir();
    ~TempDir();
    TempDir(const TempDir&) = delete;
    TempDir& operator=(const TempDir&) = delete;

    const std::string& path() const { return path_; }

private:
    std::string path_;
};

} // namespace bm
