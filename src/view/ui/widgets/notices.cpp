/*
 * Shows short messages and marks for lists that are loading, empty or cut off. The centred ones
 * share a helper that places a group at the middle of the screen and fades it in. Most stay until
 * the caller removes them; the one for an empty search fades away by itself.
 */
#include "view/ui/widgets/notices.hpp"

#include "view/ui/ui.hpp"
#include "view/ui/widgets/panels.hpp"
#include "view/ui/widgets/text.hpp"

namespace bm {
namespace {

Group addCentredNotice(const Ui& ui, const Group& parent) {
    // Worked out once, so the notice does not follow a later change of the screen or the parent.
    Group notice = parent.addGroup(parent.toLocal(ui.screen().centre()));
    notice.setAlpha(0);
    notice.fadeIn(100);
    return notice;
}

} // namespace

Image addSpinner(const Ui& ui, const Group& parent) {
    Image ring = ui.assets.getImage(parent, "loading", {.scale = 0.5});
    // A full turn ends where it began, so the repeats join without a jump.
    ring.tweenTo({.rotation = 360}, {.time = 1500, .iterations = forever});
    return ring;
}

Group addLoadingIndicator(const Ui& ui, const Group& parent) {
    Group indicator = addCentredNotice(ui, parent);
    addSpinner(ui, indicator);
    addText(ui, indicator,
            {.text = ui.translate("loading, please wait..."), .at = {0, 50}, .size = 18, .color = uiColour1});
    return indicator;
}

Image addEmptyMark(const Ui& ui, const Group& parent, Vec2 at) {
    return ui.assets.getImage(parent, "search", {.at = at, .size = Vec2{130, 130}, .color = uiColour2, .alpha = 0.15});
}

Label addNoConnectionNote(const Ui& ui, const Group& parent, Vec2 at) {
    return addText(ui, parent,
                   {.text = ui.translate("no connection"), .at = at, .size = 18, .color = uiColour2, .width = 320});
}

Group addNothingFoundNotice(const Ui& ui, const Group& parent) {
    Group notice = addCentredNotice(ui, parent);
    // Of the 400, 40 at each end fade out, which leaves 320 solid: the width the text is held to.
    addFadedBar(notice, {.size = {400, 40}, .color = Color::grey(0.1)});
    addText(ui, notice,
            {.text = ui.translate("nothing found"), .size = 18, .color = uiColour1, .width = 320, .oneLine = true});
    // The wait includes the 100 of fading in, and the notice is gone after about 1500.
    notice.after(1000, [notice] { notice.fadeAway(500); });
    return notice;
}

} // namespace bm
