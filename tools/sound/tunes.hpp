/// The compositions, and the notation that they are written in.
///
/// Everything is written on the white keys and then transposed, so a tune that rests on "a" is in a minor key. One
/// character is one quaver; "-" holds the note before it, "." is a rest and "|" ends a bar.
#pragma once

#include <span>
#include <string_view>

namespace bm::sound {

/// General MIDI programs.
enum class Instrument {
    Piano = 0,
    ElectricPiano = 4,
    Celesta = 8,
    MusicBox = 10,
    Vibraphone = 11,
    Marimba = 12,
    Accordion = 21,
    NylonGuitar = 24,
    SteelGuitar = 25,
    JazzGuitar = 26,
    DoubleBass = 32,
    FingeredBass = 33,
    FretlessBass = 35,
    BrushKit = 40, ///< On the percussion channel.
    Cello = 42,
    Pizzicato = 45,
    Harp = 46,
    Strings = 49,
    Choir = 53,
    Horn = 60,
    Oboe = 68,
    Clarinet = 71,
    Flute = 73,
    PanFlute = 75,
    Ocarina = 79,
    WarmPad = 89,
    Kalimba = 108,
};

constexpr int barsInTheme = 8;

struct Theme {
    std::string_view chords; ///< The root of each bar's chord.
    std::string_view melody; ///< "c" to "b" from middle C upwards, then "C" to "B" an octave higher.
};

/// One bar of each accompanying part.
struct Groove {
    std::string_view chords; ///< "1" to "6" are the chord's notes from the bottom up; "x" is the whole chord.
    std::string_view bass;   ///< "1", "3", "5" and "8" are steps above the root.
    std::string_view drums;  ///< "k" kick, "r" rim, "b" brush, "s" shaker, "c" conga, "t" triangle.
    double swing = 0;        ///< How late the off-beats come, in quavers.
    bool hasSevenths = false;
};

struct Band {
    Instrument lead;
    Instrument second;
    Instrument chords;
    Instrument bass;
    Instrument pad;
};

struct Tune {
    const char* name;
    /// The tempo is whatever fits the form into this length.
    double seconds;
    int transposition; ///< In semitones.
    /// "i" introduction, "A" verse, "B" bridge, "a" and "b" the same from the second soloist, "q" a quiet
    /// interlude, "F" the verse with the whole band.
    std::string_view form;
    Band band;
    Groove groove;
    Theme verse;  ///< Ends at home.
    Theme bridge; ///< Ends on a chord that leads home.
    bool loops = false;
};

std::span<const Tune> tunes();

} // namespace bm::sound
