#include "engine/display/label.hpp"

#include "engine/display/display_core.hpp"
#include "engine/display/nodes/label_node.hpp"

namespace bm {

const std::string& Label::text() const {
    static const std::string none;
    const auto* label = nodeAs<LabelNode>(*this);
    return label ? label->block.text : none;
}

void Label::setText(std::string text) const {
    auto* label = nodeAs<LabelNode>(*this);
    if (!label || label->block.text == text) return;
    label->block.text = std::move(text);
    label->changed();
}

void Label::setFontSize(double size) const {
    auto* label = nodeAs<LabelNode>(*this);
    if (label && std::exchange(label->block.size, size) != size) label->changed();
}

void Label::shrinkToFit(Vec2 box) const {
    auto* label = nodeAs<LabelNode>(*this);
    if (label && std::exchange(label->fitBox, box) != box) label->changed();
}

double Label::textWidth() const {
    auto* label = nodeAs<LabelNode>(*this);
    return label ? label->layout().metrics.textWidth : 0;
}

double Label::caretOffset(std::size_t byte) const {
    auto* label = nodeAs<LabelNode>(*this);
    return label ? label->core->typesetter.caretOffset(label->layout().block, byte) : 0;
}

std::size_t Label::byteAt(double offset) const {
    auto* label = nodeAs<LabelNode>(*this);
    return label ? label->core->typesetter.byteAt(label->layout().block, offset) : 0;
}

} // namespace bm
