/// How much of the memory that it has freed the process keeps. Only glibc can be told.
#pragma once

namespace bm {

/// Call it before threads are started that need much memory.
void keepLittleFreeMemory();

void returnFreeMemory();

} // namespace bm
