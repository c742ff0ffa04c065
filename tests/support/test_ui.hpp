/// The interface kit on a make-believe device, for tests of widgets and screens. Link `view_ui` to use it.
#pragma once

#include "base/random.hpp"
#include "city/state/game_stats.hpp"
#include "engine/audio/audio.hpp"
#include "engine/display/inspector.hpp"
#include "support/test_display.hpp"
#include "view/ui/kit.hpp"

#include <optional>
#include <string>
#include <string_view>

namespace bm {

struct TestUi : TestDisplay {
    TestUi() { ui.assets.init(); }

    /// The middle of the topmost thing with that text or name, if one is on the screen.
    std::optional<Vec2> find(std::string_view label) const {
        const ScreenContents contents = inspectScreen(display);
        std::optional<Vec2> found;
        for (const auto* list : {&contents.targets, &contents.texts}) {
            for (const SeenObject& object : *list) {
                if (object.text == label) found = object.bounds.centre();
            }
        }
        return found;
    }
    bool shows(std::string_view label) const { return find(label).has_value(); }

    /// Waits for fades to end, and taps it. Throws if it is not there.
    void click(std::string_view label) {
        runFor(300);
        tap(find(label).value());
    }

    void pressKey(const std::string& name) {
        input.key({.name = name});
        input.key({.name = name, .down = false});
    }

    Audio audio{loop, files, AudioOutput::Silent};
    Language language;
    GameStats gameStats;
    Random random;
    Ui ui{display, audio, device, language, gameStats, random};
};

} // namespace bm
