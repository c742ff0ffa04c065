/*
 * Keeps the text of a one-line field and turns keys, typed text and touches into changes of it,
 * then redraws the label, highlight and caret to match. The selection runs between selectionStart_
 * and cursor_, two byte offsets into the text, either of which may be the larger. The player's
 * edits go through replaceSelection, which checks them and emits changed. A word that an input
 * method is still putting together is held apart in composition_ and enters the text only when it
 * is finished. TextField itself is a thin handle; its copies and the handlers on its node share
 * one Editor.
 */
#include "engine/display/text_field.hpp"

#include "engine/display/display_core.hpp"
#include "engine/display/window.hpp"

namespace bm {

namespace {

constexpr double padding = 8;
constexpr double blinkMs = 530;
// Counted in bytes, so letters outside ASCII use up more than one each.
constexpr std::size_t longestText = 1000;
constexpr Color accent = Color::hex(0x2678C4);
constexpr Stroke idleRim{1, Color::grey(0.7)};
constexpr Stroke focusedRim{2, accent};

// In UTF-8, a byte of the form 10xxxxxx belongs to the character begun before it. Of the two bytes
// of "é", C3 and A9, the mask leaves C0 and 80, so only the second continues.
bool continuesCharacter(char byte) {
    return (static_cast<unsigned char>(byte) & 0xC0) == 0x80;
}

} // namespace

class TextField::Editor {
public:
    Editor(const Group& frame, const TextFieldOptions& options)
        : frame_(frame), align_(options.align), innerWidth_(options.size.x - 2 * padding) {
        plate_ = frame.addRect({.size = options.size, .cornerRadius = 4, .stroke = idleRim});
        // The line is a group of its own because it moves sideways when the text scrolls. The two
        // extra units leave room for the caret, 1.5 wide, at the ends of the text.
        line_ = frame.addContainer({}, {innerWidth_ + 2, options.size.y}).addGroup();
        const double height = options.fontSize * 1.2;
        highlight_ = line_.addRect({.size = {0, height}, .color = accent.withAlpha(0.3), .anchor = anchors::left});
        const auto addLine = [&](const std::string& words, const Color& color) {
            return line_.addLabel({.text = words, .size = options.fontSize, .color = color, .anchor = anchors::left});
        };
        placeholder_ = addLine(options.placeholder, Color::grey(0.65));
        label_ = addLine("", options.color);
        caret_ = line_.addRect({.size = {1.5, height}, .color = options.color});
        text = options.text;
        // Comes last, because it calls refresh, which works on all the parts made above.
        select(text.size(), text.size());
    }

    // Does not emit changed, so a listener may call it without being called again. Both ends of
    // the selection are pulled back to the new length: a cursor at 8 goes to 5 in a text of 5
    // bytes.
    void setText(std::string words) {
        text = std::move(words);
        composition_.clear();
        select(std::min(selectionStart_, text.size()), std::min(cursor_, text.size()));
    }

    // The caret stands at `to`, so `from` is the larger one after selecting to the left.
    void select(std::size_t from, std::size_t to) {
        selectionStart_ = from;
        cursor_ = to;
        refresh();
    }

    // The loss of the keyboard comes back through the third callback, which resets hasKeyboard_
    // and so lets a later call register again.
    void focus() {
        if (hasKeyboard_) return;
        frame_.display()->input().giveKeyboard({frame_, [this](const Key& key) { return onKey(key); },
                                                [this](const Typing& typing) { onTyping(typing); },
                                                [this] { showFocus(false); }, [this] { return typingArea(); }});
        showFocus(true);
    }

    bool onTouch(const Touch& touch) {
        if (touch.began()) {
            frame_.takeFocus(touch);
            focus();
            // Has to come before byteAt: a place on the label is an offset into the text only
            // while no composition is shown in it.
            endComposition();
        }
        if (!frame_.hasFocus(touch) || touch.isOver()) return true;
        const std::size_t place = label_.byteAt(line_.toLocal(touch.at).x);
        // The beginning of a touch sets both ends; its further moves carry only the cursor along,
        // which selects by dragging.
        select(touch.began() ? place : selectionStart_, place);
        return true;
    }

    /// With the word that an input method is still putting together.
    std::string shownText() const {
        // The composition stands in for the selection. With "abcd", 1 to 3 selected and "xy" being
        // put together, this gives "axyd", while the text itself is unchanged.
        return composition_.empty() ? text : text.substr(0, low()) + composition_ + text.substr(high());
    }

    std::string text;
    Signal<void()> changed;
    Signal<void()> submitted;
    Signal<void()> tabbed;

private:
    std::size_t low() const { return std::min(selectionStart_, cursor_); }
    std::size_t high() const { return std::max(selectionStart_, cursor_); }

    // In "aé", from 3 this passes the continuing byte at 2 and stops at 1. At 0 it stays.
    std::size_t before(std::size_t place) const {
        while (place > 0 && continuesCharacter(text[--place])) {
        }
        return place;
    }

    // Past the last character this reads text[text.size()], which std::string defines as a zero
    // byte, and so stops at the end.
    std::size_t after(std::size_t place) const {
        while (place < text.size() && continuesCharacter(text[++place])) {
        }
        return place;
    }

    void moveCursor(std::size_t place, bool extend) { select(extend ? selectionStart_ : place, place); }

    // Words that do not fit are refused whole, not cut short. With 990 bytes, 20 of them selected,
    // 30 new ones are accepted, as 1020 is not above 1020, and 31 are refused. Control characters,
    // among them line breaks and tabs, are dropped before counting.
    void replaceSelection(std::string words) {
        std::erase_if(words, [](unsigned char byte) { return byte < ' '; });
        if (text.size() + words.size() > longestText + high() - low() || (words.empty() && low() == high())) return;
        const std::size_t end = low() + words.size();
        text.replace(low(), high() - low(), words);
        select(end, end);
        // Comes after select, so that listeners find the new text and cursor in place.
        changed.emit();
    }

    /// Erases the selection, or else from the cursor to that place.
    void erase(std::size_t upTo) {
        // Moving the cursor alone makes a selection up to that place, which is then erased like
        // any other. Backspace at the start leaves it empty, and nothing happens.
        if (low() == high()) cursor_ = upTo;
        replaceSelection("");
    }

    /// What was being put together stays as it is shown.
    void endComposition() {
        if (composition_.empty()) return;
        frame_.display()->window().endComposition();
        // The exchange empties composition_ before the word enters the text; otherwise the refresh
        // would show it twice.
        replaceSelection(std::exchange(composition_, ""));
    }

    bool onKey(const Key& key) {
        if (key.name == "escape") return false;
        isShortcut_ = key.down && key.control && composition_.empty();
        // This leaves composition_ empty, so the same key press goes on to submit.
        if (key.down && key.isEnter()) endComposition();
        // While an input method is at work, the keys are its own.
        if (!key.down || !composition_.empty()) return true;

        // An arrow key without shift then goes to an end of the selection: with 2 to 5 selected,
        // left leads to 2 and right to 5.
        const bool collapses = low() != high() && !key.shift;
        if (key.control)
            onShortcut(key.name);
        else if (key.name == "left")
            moveCursor(collapses ? low() : before(cursor_), key.shift);
        else if (key.name == "right")
            moveCursor(collapses ? high() : after(cursor_), key.shift);
        else if (key.name == "home")
            moveCursor(0, key.shift);
        else if (key.name == "end")
            moveCursor(text.size(), key.shift);
        else if (key.name == "backspace")
            erase(before(cursor_));
        else if (key.name == "delete")
            erase(after(cursor_));
        else if (key.isEnter())
            submitted.emit();
        else if (key.name == "tab")
            tabbed.emit();
        return true;
    }

    void onShortcut(const std::string& key) {
        Window& window = frame_.display()->window();
        if (key == "a") select(0, text.size());
        // Cutting copies here first and erases afterwards, so this test must stay above the next.
        if ((key == "c" || key == "x") && low() != high()) window.setClipboardText(text.substr(low(), high() - low()));
        if (key == "x") replaceSelection("");
        if (key == "v") replaceSelection(window.clipboardText());
    }

    void onTyping(const Typing& typing) {
        // On some layouts the letter of a shortcut comes as text too.
        if (std::exchange(isShortcut_, false) && !typing.isComposing) return;
        composition_ = typing.isComposing ? typing.text : "";
        // Needed for finished text too: if that is empty, replaceSelection returns early, and the
        // label would still show the dropped composition.
        refresh();
        if (!typing.isComposing) replaceSelection(typing.text);
    }

    /// As tall as the field, and as wide as that part of the composition or the selection which can be seen.
    Rect typingArea() const {
        const Rect field = plate_.screenBounds();
        const auto onScreen = [&](double x) { return std::clamp(line_.toScreen({x, 0}).x, field.xMin, field.xMax); };
        // The highlight keeps its place and width while hidden, so without a selection this is a
        // strip of no width at the caret.
        return {onScreen(highlight_.x()), field.yMin, onScreen(highlight_.x() + highlight_.width()), field.yMax};
    }

    void showFocus(bool focused) {
        // Set before the composition ends, because the refresh that follows an edit draws by it.
        hasKeyboard_ = focused;
        endComposition();
        plate_.setStroke(focused ? focusedRim : idleRim);
        refresh();
    }

    // Has to run after any change to the text, selection, composition or keyboard state, as
    // everything shown is derived from them here.
    void refresh() {
        const bool composing = !composition_.empty();
        label_.setText(shownText());
        placeholder_.setVisible(label_.text().empty());

        const double from = label_.caretOffset(low());
        // The offsets refer to the shown text, in which a composition also begins at low(). While
        // composing, the highlight covers the composition and the caret stands at its end.
        const double to = label_.caretOffset(composing ? low() + composition_.size() : high());
        highlight_.setX(from);
        highlight_.setSize({to - from, highlight_.height()});
        highlight_.setVisible(hasKeyboard_ && to != from);
        caret_.setX(composing || cursor_ == high() ? to : from);
        scrollToCaret();

        // Each refresh starts the blinking anew with the caret visible, so it stays in sight
        // during steady typing. A round lasts 1060 ms, the first half of it shown.
        caret_.cancelTweens();
        caret_.setVisible(hasKeyboard_);
        if (hasKeyboard_)
            caret_.animate({.time = 2 * blinkMs, .iterations = forever},
                           [caret = caret_](double share) { caret.setVisible(share < 0.5); });
    }

    // Text that fits is aligned; longer text moves only as far as the caret requires. For a width
    // of 384 and a text of 500, spare is -116: the caret at 500 moves scroll_ from 0 to -116, and
    // the caret at 0 brings it back. The outer clamp keeps gaps from opening at either end.
    void scrollToCaret() {
        const double spare = innerWidth_ - (label_.text().empty() ? placeholder_ : label_).width();
        if (spare >= 0)
            scroll_ = spareOnLeft(align_, spare);
        else
            scroll_ = std::clamp(std::clamp(scroll_, -caret_.x(), innerWidth_ - caret_.x()), spare, 0.0);
        line_.setX(scroll_ - innerWidth_ / 2);
    }

    Group frame_;
    Align align_;
    double innerWidth_;
    Shape plate_;
    Group line_;
    Shape highlight_;
    Label placeholder_;
    Label label_;
    Shape caret_;
    std::string composition_;
    bool isShortcut_ = false; ///< the last that was heard
    std::size_t selectionStart_ = 0;
    std::size_t cursor_ = 0;
    double scroll_ = 0;
    bool hasKeyboard_ = false;
};

TextField::TextField(const Group& parent, const TextFieldOptions& options)
    : DisplayObject(parent.addGroup(options.at)) {
    // Under a dead parent editor_ stays null, which is why the methods below ask alive() first.
    if (!alive()) return;
    editor_ = std::make_shared<Editor>(Group::from(*this), options);
    swallowTouches();
    countEveryClick();
    onTouch([editor = editor_](const Touch& touch) { return editor->onTouch(touch); });
    onTap([editor = editor_](const Tap& tap) {
        if (tap.count > 1) editor->select(0, editor->text.size());
        return true;
    });
    // Listeners may hold fields, as the one from setNext does. Two fields that lead to each other
    // would keep each other's editors alive if these were not cleared.
    node()->extras->onRelease = [editor = editor_] {
        editor->changed.clear();
        editor->submitted.clear();
        editor->tabbed.clear();
    };
}

std::string TextField::text() const {
    return alive() ? editor_->shownText() : "";
}

void TextField::setText(std::string text) const {
    if (alive()) editor_->setText(std::move(text));
}

void TextField::selectAll() const {
    if (alive()) editor_->select(0, editor_->text.size());
}

void TextField::focus() const {
    if (alive()) editor_->focus();
}

Task TextField::onChange(std::function<void()> listener) const {
    return alive() ? editor_->changed.connect(*this, std::move(listener)) : Task();
}

void TextField::setNext(const TextField& next) const {
    if (alive()) editor_->tabbed.connect(*this, [next] { next.focus(); });
}

Task TextField::onSubmit(std::function<void()> listener) const {
    return alive() ? editor_->submitted.connect(*this, std::move(listener)) : Task();
}

} // namespace bm
