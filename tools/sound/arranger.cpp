#include "arranger.hpp"

#include "dice.hpp"

#include <algorithm>
#include <cmath>
#include <cstddef>
#include <iterator>
#include <numbers>
#include <optional>
#include <stdexcept>
#include <string>

namespace bm::sound {
namespace {

constexpr int middleC = 60;
constexpr int octave = 12;
constexpr int stepsInOctave = 7;
/// Each accompanying part keeps to the octave above its lowest key, so that it moves little from chord to chord.
constexpr int lowestBassKey = 36;
constexpr int lowestChordKey = 51;
constexpr int lowestPadKey = 55;
constexpr int lowestDescantKey = 64;
/// The time that is left for the closing chord to ring.
constexpr double endingSeconds = 5;

struct Section {
    char letter;
    Theme Tune::*theme;
    std::optional<Player> soloist;
    int velocity;
    bool hasPad = false;
    bool hasDrums = false;
    bool hasDescant = false;
    int firstBar = 0;
};

constexpr Section sections[] = {
    {.letter = 'i', .theme = &Tune::bridge, .velocity = 66, .hasPad = true, .firstBar = 4},
    {.letter = 'A', .theme = &Tune::verse, .soloist = Player::Lead, .velocity = 72},
    {.letter = 'a', .theme = &Tune::verse, .soloist = Player::Second, .velocity = 73, .hasDrums = true},
    {.letter = 'B', .theme = &Tune::bridge, .soloist = Player::Lead, .velocity = 76, .hasPad = true, .hasDrums = true},
    {.letter = 'b',
     .theme = &Tune::bridge,
     .soloist = Player::Second,
     .velocity = 75,
     .hasPad = true,
     .hasDrums = true},
    {.letter = 'q', .theme = &Tune::verse, .velocity = 68, .hasPad = true, .hasDescant = true},
    {.letter = 'F',
     .theme = &Tune::verse,
     .soloist = Player::Lead,
     .velocity = 78,
     .hasPad = true,
     .hasDrums = true,
     .hasDescant = true},
};

const Section& sectionOf(char letter) {
    const auto found = std::ranges::find(sections, letter, &Section::letter);
    if (found == std::end(sections)) throw std::runtime_error(std::string("no section is called ") + letter);
    return *found;
}

/// The place of a sign among those that a part knows.
int indexOf(char sign, std::string_view known) {
    const std::size_t index = known.find(sign);
    if (index == known.npos) throw std::runtime_error(std::string("unknown sign ") + sign);
    return static_cast<int>(index);
}

/// Scale steps above middle C.
int stepOf(char letter) {
    return indexOf(letter, "cdefgabCDEFGAB");
}

int drumKey(char sign) {
    constexpr int keys[] = {36, 37, 38, 82, 63, 81};
    return keys[indexOf(sign, "krbsct")];
}

int foldedAbove(int lowest, int key) {
    return lowest + ((key - lowest) % octave + octave) % octave;
}

/// A sign of a bar's pattern, with its place and length in quavers.
struct Stroke {
    char sign;
    double at;
    double length;
};

std::vector<Stroke> strokesOf(std::string_view pattern) {
    std::vector<Stroke> strokes;
    for (std::size_t i = 0; i < pattern.size(); ++i) {
        if (pattern[i] == '-' || pattern[i] == '.') continue;
        const std::size_t end = std::min(pattern.find_first_not_of('-', i + 1), pattern.size());
        strokes.push_back({pattern[i], 1.0 * i, 1.0 * (end - i)});
    }
    return strokes;
}

class Arranger {
public:
    explicit Arranger(const Tune& tune) : tune_(tune), barLength_(tune.groove.chords.size()) {
        int bars = 0;
        for (const char letter : tune.form) bars += barsInTheme - sectionOf(letter).firstBar;
        quaverSeconds_ = (tune.seconds - (tune.loops ? 0 : endingSeconds)) / (bars * barLength_);
    }

    Score arrange() {
        for (const char letter : tune_.form) playSection(sectionOf(letter));
        if (!tune_.loops) playEnding();
        return score_;
    }

private:
    int keyOf(int step) const {
        constexpr int semitones[stepsInOctave] = {0, 2, 4, 5, 7, 9, 11};
        return middleC + tune_.transposition + step / stepsInOctave * octave + semitones[step % stepsInOctave];
    }

    /// Three notes from the bottom up. A seventh chord leaves its root to the bass.
    std::vector<int> voicing(int root, int lowestKey) const {
        const int first = tune_.groove.hasSevenths ? root + 2 : root;
        std::vector<int> keys;
        for (const int step : {first, first + 2, first + 4}) keys.push_back(foldedAbove(lowestKey, keyOf(step)));
        std::ranges::sort(keys);
        return keys;
    }

    double secondsAt(double quaver) const {
        const bool isOffBeat = std::lround(quaver) % 2 == 1;
        return (barStart_ + quaver + (isOffBeat ? tune_.groove.swing : 0)) * quaverSeconds_;
    }

    /// Nobody plays exactly on time or twice with the same weight.
    void play(Player player, const Stroke& stroke, int key, double velocity, double delay = 0) {
        const double start = secondsAt(stroke.at) + delay + dice_.between(0.002, 0.016);
        const double accent = stroke.at == 0 ? 4 : std::lround(stroke.at) % 2 * -4;
        const double length = secondsAt(stroke.at + stroke.length) - start;
        score_[player].push_back({start, length, key, static_cast<int>(velocity + accent + dice_.between(-4, 4))});
    }

    void playSection(const Section& section) {
        const Theme& theme = tune_.*section.theme;
        if (section.soloist) playMelody(*section.soloist, theme.melody, section.velocity);
        for (int bar = section.firstBar; bar < barsInTheme; ++bar) {
            const int root = stepOf(theme.chords.at(bar));
            const Stroke wholeBar{'x', 0, barLength_};
            playChords(root, section.velocity - 8);
            playBass(root, section.velocity);
            if (section.hasDrums) playDrums(section.velocity - 10, bar == barsInTheme - 1);
            if (section.hasPad)
                for (const int key : voicing(root, lowestPadKey))
                    play(Player::Pad, wholeBar, key, section.velocity - 10);
            if (section.hasDescant) playDescant(root, bar, section);
            barStart_ += barLength_;
        }
    }

    /// Each half of a theme is one breath: it swells to its middle and falls away.
    void playMelody(Player soloist, std::string_view melody, int velocity) {
        std::string quavers(melody);
        std::erase(quavers, '|');
        if (quavers.size() != barsInTheme * barLength_) throw std::runtime_error("a melody does not fill its bars");
        for (const Stroke& stroke : strokesOf(quavers)) {
            const double swell = std::abs(std::sin(2 * std::numbers::pi * stroke.at / quavers.size()));
            play(soloist, stroke, keyOf(stepOf(stroke.sign)), velocity + 8 * swell);
        }
    }

    /// Long notes under a melody; alone, a slow figure that climbs through the chord.
    void playDescant(int root, int bar, const Section& section) {
        const int third = foldedAbove(lowestDescantKey, keyOf(root + 2));
        const double turn = barLength_ - 2;
        if (section.soloist || bar % 2 == 1) {
            play(Player::Second, {'x', 0, barLength_}, third, section.velocity - (section.soloist ? 24 : 0));
        } else {
            play(Player::Second, {'x', 0, turn}, third, section.velocity);
            play(Player::Second, {'x', turn, 2}, foldedAbove(third, keyOf(root + 4)), section.velocity);
        }
    }

    void strum(const Stroke& stroke, const std::vector<int>& keys, int velocity, double gapSeconds) {
        for (std::size_t i = 0; i < keys.size(); ++i) play(Player::Chords, stroke, keys[i], velocity, i * gapSeconds);
    }

    void playChords(int root, int velocity) {
        const std::vector<int> keys = voicing(root, lowestChordKey);
        const std::string_view pattern = tune_.groove.chords;
        for (Stroke stroke : strokesOf(pattern)) {
            if (stroke.sign == 'x') {
                strum(stroke, keys, velocity, 0.012);
                continue;
            }
            // A broken chord's note rings until it is struck again or the bar ends.
            stroke.length = std::min(pattern.find(stroke.sign, std::lround(stroke.at) + 1), pattern.size()) - stroke.at;
            const int voice = indexOf(stroke.sign, "123456");
            play(Player::Chords, stroke, keys[voice % keys.size()] + voice / keys.size() * octave, velocity);
        }
    }

    void playBass(int root, int velocity) {
        const int rootKey = foldedAbove(lowestBassKey, keyOf(root));
        for (const Stroke& stroke : strokesOf(tune_.groove.bass)) {
            const int interval = keyOf(root + indexOf(stroke.sign, "12345678")) - keyOf(root);
            play(Player::Bass, stroke, rootKey + interval, velocity);
        }
    }

    /// The drummer drops out for the second half of a theme's last bar, to let the next section arrive.
    void playDrums(int velocity, bool isLastBar) {
        for (const Stroke& stroke : strokesOf(tune_.groove.drums))
            if (!isLastBar || stroke.at <= barLength_ / 2) play(Player::Drums, stroke, drumKey(stroke.sign), velocity);
    }

    void playEnding() {
        constexpr int velocity = 62;
        const int home = stepOf(tune_.verse.chords.back());
        const Stroke held{'x', 0, std::floor((endingSeconds - 1) / quaverSeconds_)};
        std::vector<int> keys = voicing(home, lowestChordKey);
        keys.insert(keys.end(), {keys[0] + octave, keys[1] + octave});
        strum(held, keys, velocity, 0.09);
        for (const int key : voicing(home, lowestPadKey)) play(Player::Pad, held, key, velocity);
        play(Player::Bass, held, foldedAbove(lowestBassKey, keyOf(home)), velocity);
    }

    const Tune& tune_;
    double barLength_; ///< In quavers, like the start.
    double barStart_ = 0;
    double quaverSeconds_ = 0;
    Dice dice_;
    Score score_;
};

} // namespace

Score arrange(const Tune& tune) {
    return Arranger(tune).arrange();
}

} // namespace bm::sound
