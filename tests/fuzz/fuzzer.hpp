/// A small mutation fuzzer: it damages sound inputs at random, and the same seed does the same damage everywhere.
///
/// As an ordinary test each target runs a few rounds. For a real hunt, use the sanitizers and give it time:
///     FUZZ_SECONDS=300 FUZZ_SEED=7 build/dev/bin/test-fuzz
#pragma once

#include "base/random.hpp"

#include <cstdint>
#include <functional>
#include <string>
#include <vector>

namespace bm {

class Fuzzer {
public:
    Fuzzer();

    /// Calls `round` so many times, or for FUZZ_SECONDS, and stops at the first failure. The game's log is silent.
    void run(int rounds, const std::function<void()>& round);

    /// The text with one to `mostChanges` changes. Most of them keep JSON well formed, so as to get past its parser.
    std::string mutate(std::string text, int mostChanges = 4);

    /// A value that no sound record holds, as plain text.
    std::string hostileValue();

    Random random;

private:
    void replaceValue(std::string& text);
    void damageBytes(std::string& text);

    std::uint64_t seed_;
};

} // namespace bm
