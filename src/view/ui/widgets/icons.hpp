/// Small things made of the interface's pictures.
#pragma once

#include "engine/display/group.hpp"

#include <functional>
#include <string_view>

namespace bm {

struct Ui;

/// A picture that lights up under the finger and acts when let go. It is named after its frame.
Image addIconButton(const Ui& ui, const Group& parent, std::string_view frame, const ImageOptions& options,
                    std::function<void()> action);

/// The close control of a full screen, named "close".
Image addCloseControl(const Ui& ui, const Group& parent, Vec2 at, std::function<void()> action);

/// A count on a coloured disc 20 across.
Group addBadge(const Ui& ui, const Group& parent, Vec2 at, int count, const Color& color);

struct StarRatingOptions {
    double rating = 0; ///< 0 to 5
    Vec2 at;
    Vec2 size{120, 24};
};

/// Five stars, filled from the left.
Group get5StarRatingImage(const Ui& ui, const Group& parent, const StarRatingOptions& options);

struct ChevronOptions {
    enum class Direction { Down, Left, Right };

    Vec2 at;
    Vec2 size{200, 30};                  ///< as it lies when it points down
    Vec2 touchSize = size + Vec2{0, 30}; ///< The background takes touches, too.
    Direction direction = Direction::Down;
    bool noBackground = false;
};

/// A hint that there is more that way. The caller adds `onClick`.
Group getChevron(const Ui& ui, const Group& parent, const ChevronOptions& options);

/// Four arrows that pulse around a footprint of that many tiles a side, until the group is removed.
Group getMoveArrows(const Ui& ui, const Group& parent, int size, double alpha = 1);

} // namespace bm
