/// Lets a test stand in for the keeper of a gate.
#pragma once

#include "city/state/gates.hpp"

namespace bm {

struct TestGates {
    template <typename Keeper>
    static void set(Gate<Keeper>& gate, bool isSet) {
        gate.set(isSet);
    }

    /// What the scene opens once a city has come.
    static void startPlay(Gates& gates) {
        set(gates.canOnFrame, true);
        set(gates.canCollectIncome, true);
        set(gates.canRecalculate, true);
    }
};

} // namespace bm
