#include "view/scene/core/holds.hpp"

#include "engine/system/event_loop.hpp"

namespace bm {

struct Hold::Claim {
    Claim(Holds& holds, std::vector<Held> things) : holds(holds), scene(holds.scope_), things(std::move(things)) {}
    ~Claim() { end(barFadeMs); }
    Claim(const Claim&) = delete;
    Claim& operator=(const Claim&) = delete;

    /// Guarded, as nothing may be thrown out of a destructor.
    void end(double barsMs) {
        if (!scene.alive()) return;
        for (const Held thing : std::exchange(things, {})) {
            if (--holds.holders_[thing] > 0) continue;
            holds.loop_.protect([&] { holds.changed[thing].emit(false, barsMs); });
        }
    }

    Holds& holds;
    Owner scene;
    std::vector<Held> things;
};

void Hold::letGo(double barsMs) const {
    if (claim_) claim_->end(barsMs);
}

Hold Holds::take(std::vector<Held> things, double barsMs) {
    for (const Held thing : things) {
        if (holders_[thing]++ == 0) changed[thing].emit(true, barsMs);
    }
    Hold hold;
    hold.claim_ = std::make_shared<Hold::Claim>(*this, std::move(things));
    return hold;
}

} // namespace bm
