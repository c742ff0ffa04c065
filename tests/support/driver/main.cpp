/// brindlemark-drive: plays the game off screen by commands from the standard input. See docs/driver.md.
#include "app/desktop.hpp"
#include "base/text.hpp"
#include "support/driver/commands.hpp"
#include "support/driver/driver.hpp"
#include "support/metropolis.hpp"

#include <CLI/CLI.hpp>

#include <exception>
#include <iostream>
#include <ostream>

namespace {

// The options are bound by reference and filled in by app.parse(), so `options` has to outlive
// `app` and holds only its defaults until then.
void describeOptions(CLI::App& app, bm::DriverOptions& options) {
    const auto setSize = [&options](const std::string& text) { options.size = bm::parsePixelSize(text); };

    app.add_option("--data-dir", options.dataDir, "The documents (default: a fresh folder)")->type_name("DIR");
    app.add_option("--seed", options.seed, "Seeds all chance")->capture_default_str();
    app.add_option("--now", options.now, "The device's clock at launch")->type_name("UNIXSECONDS");
    app.add_option_function<std::string>("--size", setSize, "The screen (default: 960x540)")->type_name("WxH");
    app.add_option("--lang", options.language, "The system's language")->type_name("CODE")->capture_default_str();
    const auto startInMetropolis = [&options] {
        // Stored rather than run here. The language is read when this is called, so --lang counts
        // even if it follows --metropolis. It refers to the `options` of main(), which must still
        // be alive then.
        options.prepare = [&options](bm::Driver& driver) {
            bm::saveMetropolis(driver.files, driver.clock, options.language);
        };
    };
    app.add_flag_callback("--metropolis", startInMetropolis, "Replace the saved city by a large, working one");
    app.add_option("--server", options.settings.server, "Without one the game is offline")->type_name("URL");
    app.add_option("--website", options.settings.website, "The website")->type_name("URL");
}

void obey(const bm::DriverOptions& options) {
    bm::Driver driver(options);
    bm::Commands commands(driver, options.seed);
    for (std::string line; std::getline(std::cin, line);) {
        // A blank line gets no answer, so a caller must not wait for one. std::endl sends each
        // answer off before the next command is read.
        if (!bm::trimmedView(line).empty()) std::cout << commands.run(line) << std::endl;
    }
}

} // namespace

int main(int argc, char** argv) {
    bm::DriverOptions options;
    CLI::App app("Plays the game off screen: one command a line in, one line of JSON out.", "brindlemark-drive");
    describeOptions(app, options);
    try {
        app.parse(argc, argv);
        obey(options);
        return 0;
    } catch (const CLI::Success& help) {
        // Has to come before the handler below, since CLI::Success is a std::exception too. It
        // covers --help, for which exit() prints the text and returns 0; a mistyped option ends
        // below with 1.
        return app.exit(help);
    } catch (const std::exception& error) {
        std::cerr << "brindlemark-drive: " << error.what() << '\n';
        return 1;
    }
}
