/// Keeps a second game off the same saved city. The system lifts the lock however the process ends.
#pragma once

#include "engine/system/file_descriptor.hpp"

namespace bm {

class Files;

class DocumentsLock {
public:
    /// Throws `CannotPlay` when another game holds the lock.
    explicit DocumentsLock(const Files& files);

private:
    FileDescriptor folder_;
};

} // namespace bm
