/// The driver's command language, which docs/driver.md describes: a line in, a line of JSON out.
#pragma once

#include "support/driver/monkey.hpp"

#include <cstdint>
#include <string>
#include <string_view>

namespace bm {

class Commands {
public:
    Commands(Driver& driver, std::uint64_t monkeySeed) : driver_(driver), monkey_(driver, monkeySeed) {}

    /// Answers {"ok": true, ...} or {"ok": false, "error": "..."}.
    std::string run(std::string_view line);

private:
    Driver& driver_;
    Monkey monkey_;
};

} // namespace bm
