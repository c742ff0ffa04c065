/// A box for typing one line, with caret, selection, clipboard and input methods.
#pragma once

#include "engine/display/group.hpp"

#include <functional>
#include <memory>
#include <string>

namespace bm {

struct TextFieldOptions {
    Vec2 at;
    Vec2 size{400, 30};
    std::string text;
    std::string placeholder;
    double fontSize = 18;
    Color color = Color::grey(0.2);
    Align align = Align::Left;
};

class TextField : public DisplayObject {
public:
    TextField() = default;
    TextField(const Group& parent, const TextFieldOptions& options);

    std::string text() const;
    /// The cursor stays where it is, as far as the text reaches.
    void setText(std::string text) const;
    void selectAll() const;
    /// Takes the keyboard, as a touch on the field does. Escape still reaches the application's listeners.
    void focus() const;

    /// After each edit by the player.
    Task onChange(std::function<void()> listener) const;
    /// On the return key.
    Task onSubmit(std::function<void()> listener) const;
    /// The tab key moves the keyboard on to that field.
    void setNext(const TextField& next) const;

private:
    class Editor;
    std::shared_ptr<Editor> editor_;
};

} // namespace bm
