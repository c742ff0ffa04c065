/// Linked into every program that uses the engine, in sanitizer builds only.

#include <cstddef>

extern "C" {

/// Keeps the GL driver loaded to the end. What it still holds would otherwise count as leaked, and by nobody.
int dlclose(void*) {
    return 0;
}

/// glibc's own heap lies unused beneath the sanitizer's. To trim it is to set it up, which several threads may not do at
/// once.
int malloc_trim(std::size_t) {
    return 0;
}

/// The desktop's message bus and the font list are meant to last as long as the process.
const char* __lsan_default_suppressions() {
    return "leak:libdbus-1\nleak:libfontconfig\n";
}

const char* __lsan_default_options() {
    return "print_suppressions=0";
}

/// GCC 12's runtime guesses the bounds of a loaded library's thread-local block from its address. Now and then it
/// guesses wrong, and the leak check crashes at exit. The check finds those blocks without the guess.
const char* __asan_default_options() {
    return "intercept_tls_get_addr=0";
}

} // extern "C"
