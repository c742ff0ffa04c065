#include "engine/system/heap.hpp"

#include <cstdlib> // for __GLIBC__

#ifdef __GLIBC__
#include <malloc.h>
#endif

namespace bm {

/// Left to itself, glibc gives most threads a heap of their own, and keeps the largest picture's worth of freed memory
/// in each.
void keepLittleFreeMemory() {
#ifdef __GLIBC__
    constexpr int largeBlockBytes = 4'000'000; // Any less, and each save would ask the system for fresh pages.
    mallopt(M_MMAP_THRESHOLD, largeBlockBytes);
    mallopt(M_TRIM_THRESHOLD, 2 * largeBlockBytes);
    mallopt(M_ARENA_MAX, 2);
#endif
}

void returnFreeMemory() {
#ifdef __GLIBC__
    malloc_trim(0);
#endif
}

} // namespace bm
