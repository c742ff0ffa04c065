#include "view/minigame/chess/score_sheet.hpp"

#include "view/ui/kit.hpp"

#include <iterator>

namespace bm::chess {
namespace {

constexpr double listWidth = 210;
constexpr double trayHeight = 54;
constexpr double gap = 10;
constexpr double firstRowY = 20;
constexpr double rowHeight = 25;
constexpr int iconsPerRow = 8;
constexpr Vec2 iconSize{19.8, 22};
/// Light and dark writing both show on it.
constexpr Color wellColor{0.5, 0.54, 0.59};

constexpr PerSide<std::string_view> fullSet{{"KQRRBBNNPPPPPPPP", "kqrrbbnnpppppppp"}};

/// A move that mates, checks or captures stands on a plate, because its colour would not show on the well's.
struct Mark {
    char sign;
    Color ink;
    Color plate;
};

constexpr Color darkPlate{0, 0, 0, 0.65};
/// The weightiest first.
constexpr Mark marks[] = {
    {'#', white, {0.8, 0, 0}}, {'+', {0.8, 0.4, 0}, darkPlate}, {'x', {0.8, 0.8, 0.2}, darkPlate}};

std::optional<Mark> markOf(std::string_view text) {
    for (const Mark& mark : marks) {
        if (text.find(mark.sign) != text.npos) return mark;
    }
    return std::nullopt;
}

} // namespace

std::string lostPieces(const BoardLetters& letters, Side side) {
    std::string lost(fullSet[side]);
    for (const char letter : letters) {
        if (const auto place = lost.rfind(letter); place != lost.npos) lost.erase(place, 1);
    }
    return lost;
}

ScoreSheet::ScoreSheet(const Ui& ui, const Group& parent)
    : ui_(ui), set_(ui.display.textures()), group_(parent.addGroup()) {}

void ScoreSheet::layOut(Vec2 centre, double height) {
    group_.clear();
    group_.setPosition(centre);
    group_.addRect({.size = {width, height}, .cornerRadius = 8, .color = uiColour3, .stroke = {2, uiColour4}});

    const double trayY = height / 2 - gap - trayHeight / 2;
    for (const Side side : bothSides) {
        const double y = side == Side::White ? trayY : -trayY;
        group_.addRect({.at = {0, y}, .size = {listWidth, trayHeight}, .cornerRadius = 4, .color = wellColor});
        trays_[side] = group_.addGroup({-listWidth / 2, y});
    }
    drawTrays();

    const Vec2 listSize{listWidth, height - 2 * trayHeight - 4 * gap};
    group_.addRect({.size = listSize, .cornerRadius = 4, .color = wellColor});
    movesList_ = ScrollView(group_, {.size = listSize, .endPadding = 8});
    movesList_.setLocked(isLocked_);
    for (int i = 0; i < std::ssize(moves_); ++i) drawMove(i);
    scrollToEnd(0);
}

void ScoreSheet::clear() {
    moves_.clear();
    isLocked_ = true;
    movesList_.content().clear();
    movesList_.setLocked(true);
    movesList_.scrollTo(0);
}

void ScoreSheet::addMove(const std::string& text) {
    moves_.push_back(text);
    drawMove(static_cast<int>(moves_.size()) - 1);
    scrollToEnd(200);
}

void ScoreSheet::drawMove(int index) const {
    const bool isWhite = index % 2 == 0;
    const int row = index / 2;
    const std::optional<Mark> mark = markOf(moves_[index]);
    const TextOptions entry{.text = moves_[index],
                            .at = {isWhite ? 5 : listWidth - 3, firstRowY + row * rowHeight},
                            .size = 16,
                            .color = mark ? mark->ink : Color::grey(isWhite ? 0.9 : 0.2),
                            .width = isWhite ? 112.0 : 88.0,
                            .align = isWhite ? Align::Left : Align::Right,
                            .font = Font::Bold,
                            .oneLine = true};
    const Label label = addText(ui_, movesList_.content(), entry);
    if (!mark) return;

    const Vec2 size{label.textWidth() + 2, rowHeight - 4};
    const Vec2 middle = entry.at + Vec2{(isWhite ? 1 : -1) * label.textWidth() / 2 - 2, 0}; // less the closing blank
    movesList_.content().addRect({.at = middle, .size = size, .cornerRadius = 4, .color = mark->plate}).toBack();
}

void ScoreSheet::scrollToEnd(double ms) const {
    movesList_.scrollTo(movesList_.endOffset(), ms);
}

void ScoreSheet::showLosses(const BoardLetters& letters) {
    for (const Side side : bothSides) losses_[side] = lostPieces(letters, side);
    drawTrays();
}

void ScoreSheet::drawTrays() const {
    for (const Side side : bothSides) {
        const std::string& lost = losses_[side];
        const double firstY = std::ssize(lost) > iconsPerRow ? -11 : 0;
        trays_[side].clear();
        for (int i = 0; i < std::ssize(lost); ++i) {
            const int row = i / iconsPerRow;
            const Vec2 at{14 + i % iconsPerRow * (iconSize.x + 2), firstY + row * (iconSize.y + 2)};
            trays_[side].addImage(set_.piece(lost[i]), {.at = at, .size = iconSize});
        }
    }
}

void ScoreSheet::unlock() {
    isLocked_ = false;
    movesList_.setLocked(false);
}

} // namespace bm::chess
