#include "app/trouble_reports.hpp"

#include "base/log.hpp"
#include "base/text.hpp"
#include "city/online/server_log.hpp"
#include "city/state/game_stats.hpp"
#include "engine/display/alert.hpp"
#include "view/ui/ui.hpp"

namespace bm {
namespace {

/// Errors whose messages begin alike for this long count as one.
constexpr std::size_t errorKeyLength = 100;

} // namespace

TroubleReports::TroubleReports(Ui& ui, ServerLog& serverLog, bool isDebug)
    : ui_(ui), serverLog_(serverLog), isDebug_(isDebug) {
    ui.loop.errorCaught.connect(scope_, [this](const std::string& message) { onError(message); });
    ui.loop.lowMemory.connect(scope_, [this] { onLowMemory(); });
}

void TroubleReports::onError(const std::string& message) {
    logLine("caught error: {}", message);
    if (!reported_.insert(left(message, errorKeyLength)).second) return;
    if (!isDebug_) {
        serverLog_.logError(message);
    } else if (!alert_) {
        alert_ = showAlert(ui_.display, scope_, {.title = "Runtime error", .message = message});
    }
}

void TroubleReports::onLowMemory() {
    ++ui_.gameStats.identity.lowMemoryCount;
    logLine("low memory warning");
    ui_.gameStats.messageLog.logMessage(ui_.translate("warning: low memory"), ui_.loop.clock().unixSeconds(),
                                        ActivityLog::Kind::Reminder);
}

} // namespace bm
