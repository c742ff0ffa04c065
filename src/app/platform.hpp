/// All that a game needs from outside. The desktop passes in the real things, and the driver its stand-ins.
#pragma once

#include <cstdint>

namespace bm {

class Audio;
class Device;
class Display;
class EventLoop;
class Files;
class Http;
struct OutsideServices;
struct Settings;

/// Everything here outlives the game.
struct Platform {
    EventLoop& loop;
    Files& files;
    Http& http;
    Device& device;
    OutsideServices& services;
    const Settings& settings;
    Audio& audio;
    Display& display;
    std::uint64_t seed;
};

} // namespace bm
