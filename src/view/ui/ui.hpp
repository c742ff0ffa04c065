/// What every widget and screen is handed: the display, the language, the pictures, the sounds and the scenes.
#pragma once

#include "base/language.hpp"
#include "engine/display/display.hpp"
#include "engine/system/event_loop.hpp"
#include "view/ui/assets_manager.hpp"
#include "view/ui/loading_screen.hpp"
#include "view/ui/scenes/scene_manager.hpp"
#include "view/ui/screen_memory.hpp"
#include "view/ui/sfx.hpp"
#include "view/ui/theme.hpp"

#include <string>
#include <string_view>

namespace bm {

class Device;
class Random;

struct Ui {
    /// All of these must outlive it.
    Ui(Display& output, Audio& audio, Device& host, Language& texts, GameStats& stats, Random& dice)
        : display(output), loop(output.loop()), device(host), language(texts), gameStats(stats), random(dice),
          assets(output.textures()), sfx(audio, loop, stats, dice) {}

    /// The edges to lay out from. What must cover the whole window asks the display.
    const Screen& screen() const { return display.layout(); }

    template <typename... Values>
    std::string translate(TextKey key, const Values&... values) const {
        return language.translate(key, values...);
    }
    std::string comma_value(auto number, Digits digits = Digits::Short) const {
        return language.comma_value(static_cast<double>(number), digits);
    }

    Display& display;
    EventLoop& loop;
    Device& device;
    Language& language;
    GameStats& gameStats;
    Random& random;

    AssetsManager assets;
    Sfx sfx;
    ScreenMemory memory;
    LoadingScreen loadingScreen{*this};
    SceneManager scenes{*this};
};

} // namespace bm
