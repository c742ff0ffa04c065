/// The fixture of the tests that play the settings, the lists of cities and the notifications.
#pragma once

#include "play/play_test.hpp"
#include "support/local_server.hpp"

#include <string>
#include <string_view>

namespace bm {

/// Taps, and waits until whatever that opens or closes has settled.
inline void press(Driver& player, std::string_view text) {
    player.tapText(text);
    player.wait(500);
}

inline void pressIcon(Driver& player, std::string_view name) {
    player.tapNamed(name);
    player.wait(500);
}

inline void openFromMoreMenu(Driver& player, std::string_view item) {
    pressIcon(player, "more");
    pressIcon(player, item);
}

inline void scrollToEnd(Driver& player) {
    player.wheel({480, 300}, -50);
    player.wait(1000);
}

/// In the e-mail dialog, up to the page that asks for the code.
inline void enterAddress(Driver& player, const std::string& address) {
    player.type(address);
    player.key("tab");
    player.type(address);
    press(player, "SECURE NOW");
}

class SocialPlay : public PlayTest {
protected:
    /// Before the launch.
    void goOnline() { options.settings = {.server = server.serverBaseUrl(), .website = server.websiteBaseUrl()}; }

    /// A small city at that level, with its bars on show.
    void startCity(int level = 1) {
        enterCity();
        stats().progress.level = level;
        drive().wait(1000);
    }

    static void awaitCity(Driver& player, bool isOwn) {
        const Gates& gates = player.game().gameStats.gates;
        player.until([&] { return gates.loaded && gates.canOnFrame && gates.myMap == isOwn; }, "the city");
        player.wait(1500);
    }

    /// The first city of the list on show.
    static void visit(Driver& player) {
        press(player, "VISIT");
        awaitCity(player, false);
    }

    static void goHome(Driver& player) {
        pressIcon(player, "goHome");
        awaitCity(player, true);
    }

    /// From the settings, by their button of that name.
    void linkEmail(Driver& player, std::string_view button, const std::string& address) {
        press(player, button);
        enterAddress(player, address);
        player.type(server.mailedCode(address));
        player.wait(200);
        press(player, "confirm");
    }

    test::LocalServer server;
};

} // namespace bm
