/// Decides between this computer's city and the server's copy.
#pragma once

#include "city/state/config_record.hpp"
#include "city/storage/server_copy.hpp"

#include <cstdint>
#include <functional>

namespace bm {

struct StorageContext;

/// How far a player has brought a city.
struct Standing {
    std::int64_t deeds = 0; ///< What was built, changed, removed, unlocked, solved and won, all added up.
    double xp = 0;
};

/// The server may hold another device's progress, or the only good copy of a city whose files were lost. A copy that is
/// further on blocks saving, so that it still is when the next start compares the two.
class CopyJudge {
public:
    explicit CopyJudge(StorageContext& context) : context_(context) {}

    /// Call when a city has been loaded.
    void noteLoaded();
    /// Call when the server may have the city from now on, or should. A copy there that is beyond this standing is
    /// another device's.
    void noteStanding();
    /// Grows with whatever the player does here.
    std::int64_t countDeeds() const;

    using Verdict = std::function<void(const ServerCopyAnswer&, bool isFurtherOn)>;
    /// Asks for the server's copy, and tells whether it should take the place of the game in play.
    void compare(const Owner&, Verdict) const;
    /// The same, and yields to a copy that is further on.
    void weigh(const Owner&, std::function<void(bool isConclusive)> then);
    /// Yields only if that is the player's doing, and not only what the city has earned there.
    void watch(const Owner&);

private:
    /// The one rule of which copy counts. A city earns experience by itself, so a copy with less also counts if it was
    /// played on since this one was left as it is.
    bool isFurtherOn(const ConfigRecord& theirs) const;
    void yieldTo(const ConfigRecord& newerSave);
    void saveBehind(double newerXp);

    StorageContext& context_;
    /// How the city was loaded, or how the player last left it. What it has earned since is left out.
    Standing asLeft_;
};

} // namespace bm
