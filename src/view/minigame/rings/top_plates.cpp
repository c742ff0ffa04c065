#include "view/minigame/rings/top_plates.hpp"

#include "view/ui/kit.hpp"

namespace bm::rings {
namespace {

constexpr Vec2 plateSize{170, 42};
constexpr double margin = 8;
constexpr double shownY = margin + plateSize.y / 2;
constexpr double hiddenY = shownY - 200;

} // namespace

TopPlates::TopPlates(const Ui& ui, const Group& parent)
    : ui_(ui), edge_(parent.addGroup()), slider_(edge_.addGroup({0, hiddenY})),
      movesRemaining_(addPlate(ui.translate("remaining"))), level_(addPlate(ui.translate("level"))) {}

TopPlates::Plate TopPlates::addPlate(std::string caption) const {
    const Group plate = slider_.addGroup();
    plate.addRect({.size = plateSize,
                   .cornerRadius = plateSize.y / 2,
                   .color = black.withAlpha(0.5),
                   .stroke = {1, white.withAlpha(0.2)}});
    addText(
        ui_, plate,
        {.text = std::move(caption), .at = {-66, 0}, .size = 18, .width = 88, .align = Align::Left, .oneLine = true});
    return {plate, addText(ui_, plate.addGroup({48, 0}), {.size = 30, .width = 0, .font = Font::Heading})};
}

void TopPlates::layOut() const {
    const Screen& screen = ui_.screen();
    edge_.setY(screen.top);
    movesRemaining_.group.setX(screen.left + margin + plateSize.x / 2);
    level_.group.setX(screen.right() - margin - plateSize.x / 2);
}

void TopPlates::slideIn(int level, int moves) const {
    level_.number.setText(std::to_string(level));
    movesRemaining_.number.setText(std::to_string(moves));
    slider_.cancelTweens();
    slider_.tweenTo({.y = shownY}, {.time = 250});
}

void TopPlates::slideOut(double ms) const {
    slider_.tweenTo({.y = hiddenY}, {.time = ms});
}

void TopPlates::showMoves(int moves) const {
    movesRemaining_.number.setText(std::to_string(moves));
    const Group holder = movesRemaining_.number.parent(); // The label's own scale is its font's stretch.
    holder.cancelTweens();
    holder.setScale(1);
    holder.tweenTo({.scale = 1.3}, {.time = 300, .easing = easing::continuousLoop});
}

} // namespace bm::rings
