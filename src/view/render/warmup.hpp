/// Gets the map's pictures ready before they are needed, so that neither the first frame nor a drag waits for a file.
#pragma once

namespace bm {

struct MapArt;

/// What any city shows at once, and so can be decoded before it is known which city that will be.
void preloadCommonArt(MapArt& art);

/// Has every picture on the map decoded over the next frames, from the middle outwards.
void buildWarmupQueue(MapArt& art);

} // namespace bm
