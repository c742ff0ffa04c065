/// A whole make-believe device without a screen, for tests of anything that needs time, files or the web.
#pragma once

#include "engine/system/event_loop.hpp"
#include "engine/system/services.hpp"
#include "engine/system/settings.hpp"
#include "support/fake_device.hpp"
#include "support/faulty_files.hpp"
#include "support/scripted_http.hpp"
#include "support/temp_dir.hpp"
#include "support/virtual_clock.hpp"

#include <functional>

namespace bm {

/// Its resources are the game's real ones; its documents start empty.
struct TestSystem {
    VirtualClock clock;
    EventLoop loop{clock};
    TempDir documents;
    FaultyFiles files{foldersWithin(documents.path())};
    ScriptedHttp http{loop};
    FakeDevice device;
    OutsideServices services;
    Settings settings = loadSettings(files);

    void runFrames(int count = 1) {
        for (int i = 0; i < count; ++i) {
            clock.advance(EventLoop::frameMs);
            loop.runFrame();
        }
    }

    /// Runs frames until at least so much time has passed.
    void runFor(double ms) {
        for (const double end = clock.nowMs() + ms; clock.nowMs() < end;) runFrames();
    }

    /// Runs frames until `done` holds, and says whether it came to that in time.
    bool runUntil(const std::function<bool()>& done, double limitMs = 60'000) {
        for (const double end = clock.nowMs() + limitMs; !done() && clock.nowMs() < end;) runFrames();
        return done();
    }
};

} // namespace bm
