/// The dark strip across the top of the screen that names the tool in hand, and holds its controls.
#pragma once

#include "engine/display/group.hpp"

#include <functional>
#include <string>
#include <string_view>

namespace bm {

struct SceneContext;

/// It is made for the present `uiMode`. Whatever is put into its groups follows the screen's edges, and goes with it.
class ToolBanner {
public:
    static constexpr double height = 50;

    explicit ToolBanner(SceneContext& scene);
    ~ToolBanner() { root_.remove(); }
    ToolBanner(const ToolBanner&) = delete;
    ToolBanner& operator=(const ToolBanner&) = delete;

    /// Buttons line up from the right end. One that is greyed does nothing.
    Image addButton(std::string_view name, std::string_view frame, std::function<void()> action);
    /// Flips a setting, and then calls back.
    void addSwitch(const std::string& label, bool& setting, std::function<void()> onFlipped = {}) const;
    /// On a plate below the heading; an empty text hides that.
    void showCost(const std::string& text, const Color& color) const;
    /// Darkens the foot of the screen, for a row of choices to stand on.
    void shadeBottom() const;

    /// Its origin is the middle of the strip's left end.
    const Group& left() const { return left_; }
    /// Its origin is the middle of the screen's lower edge.
    const Group& bottom() const { return bottom_; }

private:
    void fitToScreen() const;
    void showHelp();

    SceneContext& scene_;
    Group root_;
    Group shade_; ///< One unit wide, and stretched across the screen.
    Group bottom_;
    Shape strip_;
    Label heading_;
    Group costPlate_;
    Label cost_;
    Group right_;
    Group left_;
};

/// The short bar under the chosen piece or texture.
Shape addChoiceMarker(const Group& parent);

} // namespace bm
