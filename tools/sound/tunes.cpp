/*
 * A constant table holds the tunes as strings of notes, and one function hands out a view of it.
 * No sound is made here: a tune only says which instruments play, what each part does in a bar,
 * and in which order the themes follow. The strings of a tune depend on each other, since the
 * melody, the chord pattern, the bass and the drums all count the same quavers. The number of
 * characters in a bar thereby sets the metre, eight for four beats and six for three.
 */
#include "tunes.hpp"

namespace bm::sound {
namespace {

using enum Instrument;

// Each theme has eight chord letters and eight melody bars, and its bars are as long as the groove
// strings. "e-g-C--D" fills 2 + 2 + 3 + 1 = 8 quavers. Band, Groove and Theme are filled by
// position, and the compiler can't notice two swapped instruments or strings; a groove with
// sevenths must also write its swing, even when that is 0. A new length changes the tempo: the
// last tune has 4 themes of 8 bars of 8 quavers, and 256 quavers in 76.8 seconds are 0.3 seconds
// each, or 100 beats a minute.
constexpr Tune allTunes[] = {
    // First Light: C major, 89 beats a minute.
    {.name = "music1",
     .seconds = 124,
     .transposition = 0,
     .form = "iABabF",
     .band = {Piano, Flute, NylonGuitar, DoubleBass, Strings},
     .groove = {"12342343", "1--15---", "k.s.r.ss"},
     .verse = {"cgafcfgc", "e-g-C--D|b--ag---|a-C-E--D|C--ba---|e-g-C--D|C-a-F--E|D--Cb-D-|C-----.."},
     .bridge = {"fgeafcdg", "a-C-F-E-|D---b-g-|g-b-E-D-|C---a---|a-C-F-G-|E--DC---|D-a-F-E-|D-----.."}},

    // Market Square: a waltz in B flat, 102.
    {.name = "music2",
     .seconds = 83,
     .transposition = -2,
     .form = "iAaBqF",
     .band = {Clarinet, Accordion, Pizzicato, DoubleBass, Strings},
     .groove = {"..x.x.", "1--...", "t.b.b."},
     .verse = {"ccfcadgc", "g-C-E-|G--FE-|F-C-a-|g---..|a-C-E-|F--ED-|b-g-D-|C---.."},
     .bridge = {"aefcdadg", "E--DC-|b---g-|C--ba-|g---e-|f-a-D-|E--DC-|a-D-F-|D---.."}},

    // Streetlamps: B minor, 76.
    {.name = "music3",
     .seconds = 93,
     .transposition = 2,
     .form = "iAbF",
     .band = {Vibraphone, JazzGuitar, ElectricPiano, FretlessBass, WarmPad},
     .groove = {"x--x--2-", "1----15-", "k.s.rks.", 0.15, true},
     .verse = {"afcgadea", "..e-a-bC|E---C-a-|..e-g-ab|D---b---|..e-a-bC|F--ED-a-|b--ag-b-|a-----.."},
     .bridge = {"dgcfdafe", "F-EDa---|..b-D-F-|E-DCg---|..a-C-E-|F-EDa-D-|C--ba---|a-C-E-C-|b-----.."}},

    // Open Country: D major, 94.
    {.name = "music4",
     .seconds = 158,
     .transposition = 2,
     .form = "iAaBAqbF",
     .band = {Flute, Piano, SteelGuitar, FingeredBass, Strings},
     .groove = {"13241324", "1--1--5-", "k.ssr.s."},
     .verse = {"cfcgafgc", "g--ge-g-|a-C-a---|g--ge-c-|d-----..|e-a-C--b|a-C-F-E-|D--bg-b-|C-----.."},
     .bridge = {"afcgafdg", "E--EC-a-|C--Ca-f-|g-C-E-G-|D-----..|E--EC-a-|C-D-F---|F-E-D-a-|b---D-.."}},

    // Corner Cafe: a slow swing in E flat, 92.
    {.name = "music5",
     .seconds = 141,
     .transposition = 3,
     .form = "iAaBAbF",
     .band = {JazzGuitar, Vibraphone, Piano, DoubleBass, WarmPad},
     .groove = {"x-.x--..", "1-3-5-3-", "b.bsb.bs", 0.3, true},
     .verse = {"cadgedgc", ".egab-g-|C-ae--..|.dfaC-a-|b-gd--..|.egbD-b-|C-af-aC-|b-ag-fd-|e-----.."},
     .bridge = {"ffeadadg", "E--Ca-CE|--C-a-..|D--bg-bD|C-a---..|C--af-aC|E-C-a-g-|f-a-C-E-|D--b--.."}},

    // River Mist: a slow three in G minor, 80.
    {.name = "music6",
     .seconds = 140,
     .transposition = -2,
     .form = "iABaqbAF",
     .band = {Oboe, Flute, Harp, Cello, Choir},
     .groove = {"123543", "1-----", "t...s."},
     .verse = {"agfcdaea", "a--bC-|D-b-g-|a--gf-|e---..|f-a-D-|E--DC-|b--ag-|a---.."},
     .bridge = {"cgdafcde", "E--FG-|D---b-|D--EF-|C---a-|a-C-F-|E--DC-|D-a-f-|e---.."}},

    // Harbour Walk: a bossa nova in A major, 105.
    {.name = "music7",
     .seconds = 87,
     .transposition = -3,
     .form = "iAaBF",
     .band = {Flute, ElectricPiano, NylonGuitar, DoubleBass, Strings},
     .groove = {"x-.x-.x-", "1--55--1", "kssrksrs", 0, true},
     .verse = {"ccdgedgc", "E--D-b-g|--a-b-..|F--E-C-a|--b-D-..|G--E-D-b|--C-F-E-|D--b-a-b|g-----.."},
     .bridge = {"feadfedg", "a-CE--C-|g-bD--b-|C--b-a-E|--D-a-..|a-CE--G-|G--E-D-b|C--a-C-E|D-----.."}},

    // Skyline at Night: F major, 64.
    {.name = "music8",
     .seconds = 141,
     .transposition = 5,
     .form = "iAaBF",
     .band = {Piano, Celesta, Harp, FretlessBass, WarmPad},
     .groove = {"1235-432", "1-------", "t...s..."},
     .verse = {"cefcafgc", "e---g-C-|b-----g-|a---C-a-|g-----..|e---a-C-|C--ba-f-|g---d-g-|e-----.."},
     .bridge = {"aefcdafg", "C--ba-e-|g-----..|a--gf-c-|e-----..|f-a-D---|C-b-a---|a-C-F-E-|D-----.."}},

    // Garden Party: a lilting three in G major, 110.
    {.name = "music9",
     .seconds = 116,
     .transposition = -5,
     .form = "iAaBAqbBF",
     .band = {Ocarina, MusicBox, Marimba, DoubleBass, Strings},
     .groove = {"1-2343", "1---5-", "c.s.ss"},
     .verse = {"cgafcdgc", "CDE-G-|D--bg-|abC-E-|C--ba-|CDE-G-|A--GF-|D-G-b-|C---.."},
     .bridge = {"fcfgeadg", "A-F-C-|G-E-C-|aCF-A-|G---..|G-E-b-|CDE-A-|F-E-D-|D---.."}},

    // Homeward: A flat major, 68.
    {.name = "music10",
     .seconds = 104,
     .transposition = -4,
     .form = "iAbF",
     .band = {Horn, Clarinet, Piano, Cello, Strings},
     .groove = {"1-324-32", "1---5---", "k...b..s"},
     .verse = {"cafgefgc", "g---C--D|E---C-a-|a--bC-a-|g-----..|g---b-E-|F--EC-a-|b-C-D--b|C-----.."},
     .bridge = {"fcdafcdg", "C--Da---|g-C-E---|F--ED-a-|C-----..|C--DF---|E-D-C-g-|a---D-C-|b-----.."}},

    // Rings: E Dorian, 100.
    {.name = "minigame",
     .seconds = 76.8,
     .transposition = 2,
     .form = "ABab",
     .band = {Kalimba, PanFlute, Marimba, FingeredBass, WarmPad},
     .groove = {"1.32.4.2", "1--1..5-", "k.scr.sc"},
     .verse = {"dgdgfcad", "a-D-.aF-|D-b-g-..|a-D-.aF-|G-D-b-..|a-C-.aF-|E-C-g-..|a-C-E-C-|D---...."},
     .bridge = {"fcgdfcga", "F-.EC-a-|E-.DC-g-|b-D-G-D-|F---D-..|F-.EC-a-|g-C-E-G-|D-.bg-b-|a---...."},
     .loops = true},
};

} // namespace

std::span<const Tune> tunes() {
    // The span takes its size from the array, so a new entry needs no count changed. The array and
    // the string literals in it last as long as the program, so callers may keep the span and the
    // views it leads to.
    return allTunes;
}

} // namespace bm::sound
