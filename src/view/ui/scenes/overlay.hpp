/// The base of every screen that opens over the city, with the shell that most of them share.
///
///     AdvisorOverlay::AdvisorOverlay(const SceneSetup& setup, City& city) : Overlay(setup), city_(city) {
///         addShell();
///         addTabs({{ui.translate("ADVISOR"), ui.translate("city advisor"), [this](Group page) { advise(page); }}});
///     }
#pragma once

#include "view/ui/kit.hpp"
#include "view/ui/scenes/overlay_result.hpp"

#include <string>
#include <utility>
#include <vector>

namespace bm {

inline constexpr double fullHeadingWidth = 720;

struct ShellOptions {
    std::string heading; ///< already translated
    double headingWidth = fullHeadingWidth;
    bool folderPanel = true;
    double dim = 0.9;
};

/// A tab of an overlay. Its texts are already translated.
struct OverlayTab {
    std::string label;
    std::string heading;
    TabPages::Builder build;  ///< the page's origin is the top left corner of `panelBounds`
    TabPages::Builder onShow; ///< each time the tab is chosen, for a page that asks the server anew
};

/// What a page has waited for.
enum class WaitEnd {
    Found,
    NothingFound,
    NoConnection, ///< The server has not said whether there is anything.
};

class Overlay : public Scene {
public:
    explicit Overlay(const SceneSetup& setup);

    /// Ends the overlay. Only the first call counts.
    void close(const OverlayResult& result = {}, OverlayRemoval removal = OverlayRemoval::Now);
    /// Ends the overlay, and opens one of `screens` in its place.
    template <typename Request>
    void handOver(Request next) {
        close();
        ui.scenes.showOverlay(std::move(next));
    }

protected:
    /// The dimmed backdrop, the heading, the close control and the folder panel.
    void addShell(const ShellOptions& options = {});
    /// At the top right, for an overlay that has no shell.
    void addCloseButton();
    /// What the close control does.
    virtual void onCloseControl() { close(); }
    /// The first call fixes the width to which headings shrink.
    void setHeading(std::string text, double width = fullHeadingWidth);
    /// The folder panel, in `root`.
    Rect panelBounds() const;

    /// Fills `tabs` and `pages`: choosing a tab shows its page and its heading.
    void addTabs(const std::vector<OverlayTab>& list, int selected = 0, double fontSize = 15);

    /// Shows the loading indicator, and locks `tabs` until `endWait`.
    void beginWait();
    /// Fades the indicator away and then, if the page stays empty, says why, until a touch on a tab puts that away.
    void endWait(WaitEnd end = WaitEnd::Found);

    /// Holds the whole overlay. x is as on the screen; y counts from the top of the screen.
    const Group root;
    TabStrip tabs;
    TabPages pages;
    /// Scales the overlay to fit a resized window. One that lays itself out again resets this.
    Scope layoutHold;

private:
    void showNothingFound(WaitEnd end);

    Label heading_;
    Group waitNotice_;
    bool isWaiting_ = false;
};

} // namespace bm
