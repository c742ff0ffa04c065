/// The command line of the game.
#include "app/desktop.hpp"
#include "app/last_message.hpp"
#include "base/constants.hpp"
#include "engine/system/stop_signals.hpp"

#include <CLI/CLI.hpp>
#include <fmt/core.h>
#include <unistd.h>

#include <cstdio>
#include <exception>

namespace {

void describeOptions(CLI::App& app, bm::DesktopOptions& options) {
    const auto setSize = [&options](const std::string& text) { options.size = bm::parsePixelSize(text); };

    app.option_defaults()->multi_option_policy(CLI::MultiOptionPolicy::TakeLast);
    app.add_option("--data-dir", options.dataDir, "Where the city is kept (default: $XDG_DATA_HOME/brindlemark)")
        ->type_name("DIR");
    app.add_option("--server", options.settings.server, "The city server")->type_name("URL");
    app.add_option("--website", options.settings.website, "The website with the help pages")->type_name("URL");
    app.add_option_function<std::string>("--size", setSize, "The window's size (default: 1280x720)")->type_name("WxH");
    app.add_flag("--fullscreen", options.fullscreen, "Fill the screen");
    app.add_flag("--debug", options.settings.debug, "Keep the log on, show errors and shorten the splash");
    app.set_version_flag("--version", fmt::format("{} {} ({})", bm::gameTitle, bm::buildNumber, bm::buildCode));
}

int fail(const std::exception& error) {
    std::fprintf(stderr, "brindlemark: %s\n", error.what());
    return 1;
}

} // namespace

int main(int argc, char** argv) {
    bm::StopSignals stopSignals;
    bm::DesktopOptions options;
    CLI::App app(fmt::format("{}: build a city of your own.", bm::gameTitle), "brindlemark");
    describeOptions(app, options);
    try {
        app.parse(argc, argv);
    } catch (const CLI::Success& helpOrVersion) {
        return app.exit(helpOrVersion);
    } catch (const std::exception& mistake) {
        return fail(mistake);
    }

    try {
        bm::playOnDesktop(options, stopSignals);
        return 0;
    } catch (const std::exception& error) {
        const int status = fail(error);
        // Started from the desktop's menu, it has no terminal. One that was told to end waits for nobody's click.
        if (!isatty(STDERR_FILENO) && !stopSignals.arrived()) {
            stopSignals.letThrough();
            bm::showLastMessage(error);
        }
        return status;
    }
}
