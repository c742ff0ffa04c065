/// What becomes of errors that reach the frame loop, and of the system's warnings that memory is low.
#pragma once

#include "engine/display/display_object.hpp"

#include <set>
#include <string>

namespace bm {

class ServerLog;
struct Ui;

/// The game goes on after either. An error is sent to the city server once a run; a debug build shows it instead.
class TroubleReports {
public:
    TroubleReports(Ui& ui, ServerLog& serverLog, bool isDebug);

private:
    void onError(const std::string& message);
    void onLowMemory();

    Ui& ui_;
    ServerLog& serverLog_;
    bool isDebug_;
    std::set<std::string> reported_;
    DisplayObject alert_;
    Scope scope_;
};

} // namespace bm
