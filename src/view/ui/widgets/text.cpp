#include "view/ui/widgets/text.hpp"

#include "base/text.hpp"
#include "base/utf8.hpp"
#include "view/ui/ui.hpp"
#include "view/ui/widgets/widget_state.hpp"

namespace bm {
namespace {

constexpr double numberStretch = 1.5;

Font faceFor(const Language& language, Font font) {
    return font == Font::Body && language.usesSystemFont() ? Font::Bold : font;
}

/// Korean and Japanese letters are much wider than those of the heading font.
double sizeFor(const Language& language, const TextOptions& options) {
    constexpr double reduction = 6;
    constexpr double smallestLegible = 11;
    const bool isWide = language.getLanguage() == "ko" || language.getLanguage() == "ja";
    if (options.font != Font::Heading || !isWide) return options.size;
    return std::max(options.size - reduction, std::min(options.size, smallestLegible));
}

Vec2 anchorFor(const TextOptions& options) {
    constexpr double across[] = {0, 0.5, 1};
    constexpr double down[] = {0.5, 0, 1};
    return {across[static_cast<int>(options.align)], down[static_cast<int>(options.anchor)]};
}

/// Adds the lines of one paragraph, measuring each with `ruler`.
void wrapParagraph(const Label& ruler, std::string_view paragraph, double width, std::vector<std::string>& lines) {
    const bool breaksAnywhere = utf8::breaksAnywhere(paragraph);
    const std::string gap = breaksAnywhere ? "" : " ";
    std::string line;
    for (const std::string_view piece : breaksAnywhere ? utf8::characters(paragraph) : splitViews(paragraph, " ")) {
        const std::string longer = (line.empty() ? "" : line + gap) + std::string(piece);
        ruler.setText(longer);
        if (line.empty() || width <= 0 || scaledWidth(ruler) <= width) {
            line = longer;
        } else {
            lines.push_back(std::exchange(line, piece));
        }
    }
    lines.push_back(line);
}

} // namespace

double headingStretch(const Language& language) {
    return language.getLanguage() == "en" ? 1.4 : 1.2;
}

bool hasShortWords(const Language& language) {
    return language.getLanguage() == "en" || language.getLanguage() == "ko";
}

double scaledWidth(const Label& label) {
    return label.textWidth() * label.scale().x;
}

Label addText(const Ui& ui, const Group& parent, TextOptions options) {
    const double stretch = options.stretch.value_or(options.font == Font::Heading ? headingStretch(ui.language) : 1);
    const double width = options.width / stretch;
    Label label = parent.addLabel({.text = std::move(options.text),
                                   .at = options.at,
                                   .size = sizeFor(ui.language, options),
                                   .font = faceFor(ui.language, options.font),
                                   .color = options.color,
                                   .wrapWidth = options.oneLine ? 0 : width,
                                   .align = options.align,
                                   .anchor = anchorFor(options),
                                   .alpha = options.alpha});
    label.setScale({stretch, 1});
    if (options.oneLine || options.height > 0) label.shrinkToFit({width, options.height});
    return label;
}

Label addTextNoWidth(const Ui& ui, const Group& parent, TextOptions options) {
    options.width = 0;
    options.font = Font::Heading;
    return addText(ui, parent, std::move(options));
}

std::vector<std::string> wrapTextToWidth(const Ui& ui, TextOptions options) {
    const std::string text = replaceAll(replaceAll(options.text, "\r\n", "\n"), "\r", "\n");
    const Label ruler = addText(ui, ui.display.offstage(), {.size = options.size, .width = 0, .font = options.font});
    std::vector<std::string> lines;
    for (const std::string_view paragraph : splitViews(text, "\n"))
        wrapParagraph(ruler, paragraph, options.width, lines);
    ruler.remove();
    return lines;
}

Group addUnderlinedText(const Ui& ui, const Group& parent, TextOptions options) {
    constexpr double lineSpacing = 4;
    Group group = parent.addGroup(options.at);
    const std::vector<std::string> lines = wrapTextToWidth(ui, options);
    options.at = {};
    options.oneLine = true;
    for (const std::string& line : lines) {
        options.text = line;
        const Label label = addText(ui, group, options);
        const Rect box = label.boundsInParent();
        group.addRect({.at = {box.centre().x, box.yMax}, .size = {scaledWidth(label), 1}, .color = options.color});
        options.at.y += box.height() + lineSpacing;
    }
    return group;
}

ShadowedText::ShadowedText(const Ui& ui, const Group& parent, TextOptions options, Vec2 shadowOffset)
    : Group(parent.addGroup(std::exchange(options.at, {}))) {
    TextOptions shade = options;
    shade.at = shadowOffset;
    shade.color = black.withAlpha(0.6);
    shadow_ = addText(ui, *this, std::move(shade));
    label_ = addText(ui, *this, std::move(options));
}

void ShadowedText::setText(const std::string& text) const {
    shadow_.setText(text);
    label_.setText(text);
}

struct NumberText::State {
    const Language& language;
    NumberOptions options;
    std::vector<Label> labels;
};

NumberText::NumberText(const Ui& ui, const Group& parent, NumberOptions options) : Group(parent.addGroup(options.at)) {
    const auto state = attachState(*this, State{ui.language, options, {}});
    state_ = state;

    const auto addLayer = [&](Vec2 at, const Color& color) {
        const Label label = addText(ui, *this,
                                    {.at = at,
                                     .size = options.size,
                                     .color = color,
                                     .width = options.width,
                                     .align = options.align,
                                     .font = options.font,
                                     .oneLine = true,
                                     .stretch = numberStretch});
        label.setFontSize(options.size); // Digits are as narrow in Korean and Japanese as in any language.
        state->labels.push_back(label);
    };
    if (options.shadow) addLayer({1, 1}, black);
    addLayer({}, white);
    if (options.value) setNumber(*options.value);
}

void NumberText::setNumber(double value) const {
    const auto state = state_.lock();
    if (!state) return;
    NumberOptions& options = state->options;
    options.value = value;
    const Digits digits = options.max && value <= *options.max ? Digits::Exact : Digits::Short;
    const std::string text = state->language.comma_value(value, digits) + options.suffix;
    for (const Label& label : state->labels) label.setText(text);
}

double NumberText::getNumber() const {
    const auto state = state_.lock();
    return state ? state->options.value.value_or(0) : 0;
}

} // namespace bm
