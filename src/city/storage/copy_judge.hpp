/// Decides between this computer's city and the server's copy.
#pragma once

#include "city/state/config_record.hpp"
#include "city/storage/server_copy.hpp"

#include <functional>

namespace bm {

struct StorageContext;

/// What the server's copy is beside the game in play.
enum class CopyIs {
    Behind,
    Richer,   ///< Nobody has played since the two were the same, but it has earned more by itself.
    FurtherOn ///< It was played on elsewhere, or is the better city of the two.
};

/// The server may hold another device's progress, or the only good copy of a city whose files were lost. A copy that is
/// further on blocks saving, so that it still is when the next start compares the two.
class CopyJudge {
public:
    explicit CopyJudge(StorageContext& context) : context_(context) {}

    using Verdict = std::function<void(const ServerCopyAnswer&, CopyIs)>;
    /// Asks for the server's copy. Only one that is behind may be replaced. A start takes any other.
    void compare(const Owner&, Verdict) const;
    /// The same, and yields to a copy that is further on.
    void weigh(const Owner&, Verdict then = {});

private:
    /// The one rule of which copy counts.
    CopyIs judge(const ServerCopyAnswer&) const;
    void yieldTo(const ConfigRecord& newerSave);

    StorageContext& context_;
};

} // namespace bm
