/// Texts in the game's fonts.
#pragma once

#include "engine/display/group.hpp"
#include "view/ui/palette.hpp"

#include <memory>
#include <optional>
#include <string>
#include <vector>

namespace bm {

class Language;
struct Ui;

/// Which part of a text lies at its y.
enum class TextAnchor { Middle, Top, Bottom };

struct TextOptions {
    std::string text;
    Vec2 at; ///< x is the left edge, the middle or the right edge, as `align` says
    double size = 20;
    Color color = white;
    double width = 600; ///< as drawn; lines are broken to fit; 0 for no limit
    Align align = Align::Centre;
    TextAnchor anchor = TextAnchor::Middle;
    Font font = Font::Body;
    bool oneLine = false; ///< shrink to fit the width, and never break the line
    double height = 0;    ///< above 0, shrink to fit this height too
    double alpha = 1;
    std::optional<double> stretch; ///< sideways; if absent, `headingStretch` for a heading and none for the rest
};

/// Headings are drawn wider than their narrow font is cut, most of all in English.
double headingStretch(const Language& language);
/// Whether the labels of buttons and tabs can afford larger letters.
bool hasShortWords(const Language& language);

/// The width of a text's longest line, with its stretch.
double scaledWidth(const Label& label);

/// Chooses face, size and stretch to suit the language.
Label addText(const Ui& ui, const Group& parent, TextOptions options);

/// One line in the heading font, as wide as it comes.
Label addTextNoWidth(const Ui& ui, const Group& parent, TextOptions options);

/// A text with a line under each of its lines, for a link. `at` is the middle of the first line.
Group addUnderlinedText(const Ui& ui, const Group& parent, TextOptions options);

/// The lines into which a text breaks at its width.
std::vector<std::string> wrapTextToWidth(const Ui& ui, TextOptions options);

/// A text over a dark copy of itself, which reads well on any ground.
class ShadowedText : public Group {
public:
    ShadowedText() = default;
    ShadowedText(const Ui& ui, const Group& parent, TextOptions options, Vec2 shadowOffset = {1, 1});

    const std::string& text() const { return label_.text(); }
    double textWidth() const { return scaledWidth(label_); }
    void setText(const std::string& text) const;
    void setColor(const Color& color) const { label_.setColor(color); }

private:
    Label shadow_;
    Label label_;
};

struct NumberOptions {
    std::optional<double> value; ///< nothing is shown without one
    Vec2 at;
    double size = 20;
    double width = 0; ///< the number shrinks to fit
    Align align = Align::Centre;
    Font font = Font::Heading;
    bool shadow = false;
    /// Values up to this are written in full. Without it all take the short form, in which 0 is empty.
    std::optional<double> max;
    std::string suffix;
};

/// A white number that changes often.
class NumberText : public Group {
public:
    NumberText() = default;
    NumberText(const Ui& ui, const Group& parent, NumberOptions options);

    void setNumber(double value) const;
    /// The last value set; 0 before any.
    double getNumber() const;

private:
    struct State;
    std::weak_ptr<State> state_;
};

} // namespace bm
