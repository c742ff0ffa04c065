/// The flags of the languages, and the national flags that fly from the city's poles.
#include "subjects.hpp"

#include <cmath>

namespace bm::art {
namespace {

constexpr std::pair<const char*, const char*> languageCountries[] = {
    {"en", "gb"}, {"de", "de"}, {"es", "es"}, {"fr", "fr"}, {"it", "it"}, {"id", "id"},
    {"ja", "jp"}, {"ko", "kr"}, {"nl", "nl"}, {"pt", "pt"}, {"ru", "ru"},
};

/// The countries of the catalogue's flag rows, from "df1" on.
constexpr const char* poleCountries[] = {
    "ar", "au", "at", "be", "br", "ca", "cn", "dk", "eg", "fi", "fr", "de", "gr", "in", "id", "ie", "it", "jp",
    "ke", "mx", "nl", "nz", "ng", "no", "pl", "pt", "ru", "za", "kr", "es", "se", "ch", "tr", "ua", "gb", "us",
};

Canvas loadFlag(const std::string& country) {
    return Canvas::load("/usr/share/iso-flags-png-320x240/" + country + ".png");
}

/// The cloth hangs from the frame's left edge, in thin upright strips that ride a wave.
void drawFlying(Canvas& canvas, const Canvas& flag) {
    constexpr Size cloth{50, 32};
    // The installed pictures have a margin and round corners, which this much enlargement pushes out of sight.
    constexpr Size enlarged{cloth.width * 1.25, cloth.height * 1.38};
    constexpr double stripWidth = 1.0 / coarseDensity;
    for (double along = stripWidth / 2; along < cloth.width; along += stripWidth) {
        const double share = along / cloth.width;
        const double phase = share * 9;
        const double drop = std::sin(phase) * (0.8 + 1.8 * share) + 2.5 * share;
        const double slope = std::cos(phase);
        const Shape strip = box(stripWidth, cloth.height).moved(along - cloth.width / 2, drop);
        canvas.inside(strip, [&] { canvas.place(flag, {0, drop}, enlarged); });
        canvas.fill(strip, slope > 0 ? white.faded(0.12 * slope) : ink.faded(-0.22 * slope));
    }
}

} // namespace

void addLanguageFlags(Sheet& sheet) {
    for (const auto& [language, country] : languageCountries) {
        Canvas& canvas = sheet.add(std::string("flag_") + language, {64, 48});
        canvas.haze(box(58, 40, 4).moved(0, 1.5), ink.faded(0.6), 2).place(loadFlag(country), {}, {70, 52.5});
    }
}

void writeNationalFlags(const Output& output) {
    Sheet sheet(coarseDensity);
    int number = 1;
    for (const char* country : poleCountries)
        drawFlying(sheet.add("df" + std::to_string(number++), {50, 44}), loadFlag(country));
    output.writePacked("images/assets/flags", sheet);
}

} // namespace bm::art
