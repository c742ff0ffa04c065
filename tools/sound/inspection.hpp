/// Measures a finished sound for the faults that a listener would notice.
#pragma once

#include "wave.hpp"

#include <optional>
#include <string>
#include <vector>

namespace bm::sound {

struct Demands {
    double seconds;
    std::optional<double> lufs; ///< Given for what plays on and on, which must also have no gaps.
    bool loops = false;
};

struct Findings {
    std::string figures;
    std::vector<std::string> faults;
};

Findings inspect(const Wave& wave, const Demands& demands);

} // namespace bm::sound
