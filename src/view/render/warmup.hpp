/// Gets the map's pictures ready before they are needed, so that neither the first frame nor a drag waits for a file.
#pragma once

namespace bm {

class Display;
struct MapArt;

/// What any city shows at once, and so can be decoded before it is known which city that will be.
void preloadCommonArt(MapArt& art);

/// The tint of a selection and the crumbling of what is bulldozed first appear in frames that have no time to spare.
void precompileToolEffects(Display& display);

/// Has every picture on the map decoded over the next frames, from the middle outwards.
void buildWarmupQueue(MapArt& art);

} // namespace bm
