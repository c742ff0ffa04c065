/// The ring puzzle's style of button: a picture over a grey copy of itself.
#pragma once

#include "view/ui/kit.hpp"

#include <string_view>

namespace bm::rings {

struct RaisedImage {
    RaisedImage(const Ui& ui, const Group& parent, std::string_view frame, Vec2 at, double scale = 0.5)
        : group(parent.addGroup(at)),
          lower(ui.assets.getImage(group, frame, {.at = {2, 2}, .scale = scale, .color = Color::grey(1.0 / 3)})),
          face(ui.assets.getImage(group, frame, {.scale = scale})) {
        group.setName(frame);
    }

    Group group;
    Image lower;
    Image face;
};

} // namespace bm::rings
