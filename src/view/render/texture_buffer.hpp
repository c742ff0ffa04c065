/// One picture for each kind of building, loaded or composed when it is first asked for and shared by all its users.
#pragma once

#include "engine/display/picture.hpp"

#include <deque>
#include <string>
#include <string_view>
#include <unordered_map>

namespace bm {

struct BuildingSpec;
struct MapArt;

/// Each kind of car park is filled with cars in this many ways.
inline constexpr int carParkVariants = 30;

/// The name of the picture that shows a building with its moving parts at rest: "m26full", but "r1".
std::string getBuildingPNGName(std::string_view name);

class TextureBuffer {
public:
    explicit TextureBuffer(MapArt& art) : art_(art) {}

    /// By a building's code, its `getBuildingPNGName` or a `pickVariant`; trees included. Show it at the row's width
    /// and height. Empty if there is no such picture.
    Picture getTexture(std::string_view name);
    /// The name to draw a copy with: for a car park one of its variants at random, else the building's code.
    std::string pickVariant(const BuildingSpec& kind);

    /// Lets go of the loaded pictures of kinds that are not on the map. Whoever still shows one keeps it.
    void releaseTextures();
    /// Lets go of everything.
    void destroy();

    /// Has a kind's pictures made ready ahead of their first use, by a later `tickBindQueue`.
    void queuePrewarm(const BuildingSpec& kind);
    /// Works through the queue for a small share of one frame.
    void tickBindQueue();

    bool holds(std::string_view name) const { return records_.contains(std::string(name)); }
    /// Logs how much it holds.
    void debug() const;

private:
    struct Record {
        Picture texture;
        bool isComposed = false;
    };

    Record load(std::string_view name);

    MapArt& art_;
    std::unordered_map<std::string, Record> records_;
    std::deque<std::string> bindQueue_; ///< names for `getTexture`
};

} // namespace bm
