#include "engine/display/input.hpp"

#include "engine/display/gpu/texture.hpp"
#include "engine/display/nodes/node.hpp"
#include "engine/system/event_loop.hpp"

namespace bm {

namespace {

constexpr double tapSlop = 10;
constexpr double doubleClickMs = 500;
constexpr double slowDoubleClickMs = 1000;

/// A mouse points more finely than a finger.
double doubleClickSlop(int touchId) {
    return touchId == Input::mouse ? 8 : 20;
}

/// The map, whose touches nobody holds at first, and lists. Anything else is pressed.
bool isDragged(const DisplayObject& holder) {
    const Node* node = holder.node();
    return !node || (node->extras && node->extras->wantsTakeOver);
}

bool listens(const Node& node) {
    const NodeExtras* extras = node.extras.get();
    return extras &&
           (extras->swallows || !extras->touched.empty() || !extras->tapped.empty() || !extras->wheelTurned.empty());
}

bool isSolidAt(const Picture& picture, const Transform& toLocal, Vec2 local) {
    const auto toPicture = toLocal.inverse();
    return toPicture && picture.texture()->isSolidAt(picture.index(), toPicture->point(local));
}

/// Whether a point gets past the node's clip and hit mask.
bool admits(Node& node, Vec2 local) {
    if (const auto clip = node.clip(); clip && !clip->contains(local)) return false;
    const NodeExtras* extras = node.extras.get();
    if (!extras || !extras->hitMask) return true;
    const auto bounds = node.localBounds();
    return bounds && bounds->contains(local) && isSolidAt(extras->hitMask, Transform::onto(*bounds), local);
}

/// Adds the listeners that a point reaches within `node`: each object from the top down, followed by its parents.
void findListeners(Node& node, Vec2 inParent, bool heardAbove, std::vector<DisplayObject>& found) {
    const bool isGroup = node.kind == Node::Kind::Group;
    const bool hidden = !node.visible || node.alpha <= 0;
    const bool heard = heardAbove || listens(node);
    if ((hidden && !node.hitTestable) || (!isGroup && !heard)) return;

    const auto fromParent = node.toParent().inverse();
    if (!fromParent) return;
    const Vec2 local = fromParent->point(inParent);
    if ((!isGroup && !node.covers(local)) || !admits(node, local)) return;

    if (isGroup) {
        for (Node* child = static_cast<GroupNode&>(node).last; child; child = child->previous)
            findListeners(*child, local, heard, found);
        return;
    }
    for (Node* hearer = &node; hearer; hearer = hearer->parent) {
        if (!listens(*hearer)) continue;
        const DisplayObject object(hearer->self);
        if (std::find(found.begin(), found.end(), object) == found.end()) found.push_back(object);
    }
}

std::vector<DisplayObject> listenersAt(const Group& root, Vec2 at) {
    std::vector<DisplayObject> found;
    findListeners(*root.node(), at, false, found);
    return found;
}

/// An object on an event's way. Whether it swallows is noted beforehand, for a shield that is taken down by the end of
/// a touch must still stop the tap that follows.
struct Stop {
    DisplayObject object;
    bool swallows = false;
};

std::vector<Stop> stopsAt(const Group& root, Vec2 at) {
    std::vector<Stop> stops;
    for (const DisplayObject& object : listenersAt(root, at))
        stops.push_back({object, object.node()->extras->swallows});
    return stops;
}

template <typename Event>
bool offerTo(const DisplayObject& object, Signal<bool(const Event&)> NodeExtras::*signal, const Event& event) {
    const Node* node = object.node();
    return node && node->extras && (node->extras.get()->*signal).offer(event);
}

/// Offers an event along its way, and last to the application. Returns the object that consumed it.
template <typename Event>
DisplayObject deliver(const std::vector<Stop>& stops, Signal<bool(const Event&)> NodeExtras::*signal,
                      const Signal<bool(const Event&)>& application, const Event& event) {
    for (const auto& [object, swallows] : stops)
        if (offerTo(object, signal, event) || swallows) return object;
    application.offer(event);
    return {};
}

} // namespace

Input::Input(EventLoop& loop, Group root) : loop_(loop), root_(std::move(root)) {
    root_.countEveryClick(); // It stands for the application's own listeners.
}

void Input::touch(int id, TouchPhase phase, Vec2 at) {
    if (unheard_) followUnheard(id, phase, at);
    if (phase == TouchPhase::Began) {
        if (finger(id)) takeTouches(); // Its end went unheard.
        Click next = clickAt(id, at);
        if (follows(next)) {
            if (!isHeardAgain(next)) {
                unheard_ = next;
                return;
            }
            next.count += click_.count;
        }
        click_ = next;
        fingers_.push_back({id, at, at});
        // Two fingers make a pinch, not two taps.
        if (fingers_.size() > 1)
            for (Finger& each : fingers_) each.canTap = false;
    }
    followClick(id, phase, at);
    Finger* current = finger(id);
    if (!current) return;
    current->at = at;
    if ((at - current->start).length() > tapSlop) current->canTap = false;

    Touch event{id, phase, at, current->start, loop_.nowMs()};
    if (event.ended() && current->isSecondClick) event.phase = TouchPhase::Taken;
    if (event.isOver()) return finish(event);
    loop_.protect([&] {
        if (event.moved()) offerTakeOver(event);
        route(event);
    });
}

Input::Click Input::clickAt(int touchId, Vec2 at) const {
    const std::vector<DisplayObject> listeners = listenersAt(at);
    const DisplayObject target = listeners.empty() ? root_ : listeners.front();
    return {.finger = touchId,
            .at = at,
            .target = target,
            .origin = target.toScreen({}),
            .countsEveryClick = target.node()->extras->countsEveryClick,
            .isDown = true};
}

bool Input::follows(const Click& next) const {
    const bool mayBeSlow = next.target.node()->extras->ignoresSlowDoubleClick;
    return !click_.isDown && loop_.nowMs() - click_.endMs < (mayBeSlow ? slowDoubleClickMs : doubleClickMs) &&
           (next.at - click_.at).length() < doubleClickSlop(next.finger);
}

/// The second click of a double click goes to what the first was aimed at, or to what stands for that after a redraw,
/// and only if that is meant to be pressed quickly. What else has come to lie there was not aimed at.
bool Input::isHeardAgain(const Click& next) const {
    if (click_.hasClosed && next.target.node()->extras->hearsClickAfterClosing) return true;
    // A text that drifts across the map may cover the successor for a moment.
    const auto standsForIt = [this](const DisplayObject& object) {
        return (object.toScreen({}) - click_.origin).length() < 1;
    };
    const bool isStillThere = click_.target.alive() || std::ranges::any_of(listenersAt(next.at), standsForIt);
    return click_.countsEveryClick && next.countsEveryClick && isStillThere;
}

/// A second click that goes unheard may still turn out to begin a drag, or a pinch with the next finger.
void Input::followUnheard(int touchId, TouchPhase phase, Vec2 at) {
    const bool isSame = touchId == unheard_->finger;
    const bool isDrag = isSame && phase == TouchPhase::Moved && (at - unheard_->at).length() > tapSlop;
    const bool isPinch = !isSame && phase == TouchPhase::Began;
    if (isDrag || isPinch) {
        const Click press = *std::exchange(unheard_, std::nullopt);
        forgetClick();
        touch(press.finger, TouchPhase::Began, press.at);
        if (Finger* late = finger(press.finger)) late->isSecondClick = !isDragged(late->holder());
    } else if (isSame && phase != TouchPhase::Moved) {
        unheard_.reset();
    }
}

/// Also when the rest of the touch goes unheard.
void Input::followClick(int touchId, TouchPhase phase, Vec2 at) {
    if (!click_.isDown || click_.finger != touchId) return;
    if ((at - click_.at).length() > doubleClickSlop(touchId)) return forgetClick();
    if (phase != TouchPhase::Ended) return;
    click_.isDown = false;
    click_.endMs = loop_.nowMs();
}

void Input::route(const Touch& touch) {
    if (const DisplayObject holder = focus(touch.id)) {
        offerTo(holder, &NodeExtras::touched, touch);
        return;
    }
    // A drag that no object has kept is not theirs, whatever buttons it crosses.
    if (touch.moved() && !isKept(touch.id)) {
        touched.offer(touch);
        return;
    }
    const DisplayObject consumer = deliver(stopsAt(root_, touch.at), &NodeExtras::touched, touched, touch);
    if (Finger* current = finger(touch.id); current && touch.began()) current->consumer = consumer;
}

void Input::offerTakeOver(const Touch& touch) {
    const DisplayObject holder = finger(touch.id)->holder();
    for (Group group = holder.parent(); group; group = group.parent()) {
        const NodeExtras* extras = group.node()->extras.get();
        if (!extras || !extras->wantsTakeOver || !extras->wantsTakeOver(touch)) continue;

        tellTaken(holder, touch);
        setFocus(touch.id, group);
        return;
    }
}

void Input::tellTaken(const DisplayObject& holder, Touch touch) {
    touch.phase = TouchPhase::Taken;
    setFocus(touch.id, holder); // It hears the end of a touch that is still its own.
    offerTo(holder, &NodeExtras::touched, touch);
}

void Input::finish(const Touch& touch) {
    finger(touch.id)->isOver = true;
    // The tap goes to what was there before the touch's end changed the screen.
    const bool isTap = touch.ended() && finger(touch.id)->canTap;
    const Tap tap{touch.at, click_.count};
    const std::vector<Stop> stops = isTap ? stopsAt(root_, touch.at) : std::vector<Stop>();

    loop_.protect([&] { route(touch); });
    std::erase_if(fingers_, [&](const Finger& each) { return each.id == touch.id; });
    if (isTap) loop_.protect([&] { deliver(stops, &NodeExtras::tapped, tapped, tap); });
}

void Input::takeTouches() {
    unheard_.reset();
    for (;;) {
        const auto next = std::ranges::find(fingers_, false, &Finger::isOver);
        if (next == fingers_.end()) return;

        next->isOver = true;
        const Touch last{.id = next->id, .at = next->at, .start = next->start, .timeMs = loop_.nowMs()};
        loop_.protect([&] { tellTaken(next->holder(), last); });
        std::erase_if(fingers_, [&](const Finger& each) { return each.id == last.id; });
    }
}

void Input::wheel(const Wheel& wheel) {
    loop_.protect([&] { deliver(stopsAt(root_, wheel.at), &NodeExtras::wheelTurned, wheelTurned, wheel); });
}

void Input::key(const Key& key) {
    loop_.protect([&] {
        const KeyboardHolder holder = keyboard_;
        if (!(holder.owner.alive() && holder.onKey && holder.onKey(key))) keyPressed.offer(key);
    });
}

void Input::type(const Typing& typing) {
    if (wantsTyping()) loop_.protect([&, onTyping = keyboard_.onTyping] { onTyping(typing); });
}

void Input::giveKeyboard(KeyboardHolder holder) {
    const KeyboardHolder former = std::exchange(keyboard_, std::move(holder));
    if (former.owner.alive() && former.onLost) former.onLost();
}

void Input::setFocus(int touchId, const DisplayObject& object) {
    Finger* current = finger(touchId);
    if (!current) return;
    current->focus = object;
    current->isSecondClick = false; // Whoever takes it over drags it.
}

DisplayObject Input::focus(int touchId) const {
    const Finger* current = finger(touchId);
    return current ? current->focus : DisplayObject();
}

bool Input::isDown(int touchId) const {
    return finger(touchId) != nullptr;
}

bool Input::isKept(int touchId) const {
    const Finger* current = finger(touchId);
    return current && current->consumer.alive();
}

std::vector<DisplayObject> Input::listenersAt(Vec2 point) const {
    return bm::listenersAt(root_, point);
}

std::optional<int> Input::nearestTouch(Vec2 point) const {
    const auto nearest =
        std::ranges::min_element(fingers_, {}, [&](const Finger& f) { return (f.at - point).length(); });
    return nearest == fingers_.end() ? std::nullopt : std::optional(nearest->id);
}

const Input::Finger* Input::finger(int id) const {
    const auto found = std::find_if(fingers_.begin(), fingers_.end(), [id](const Finger& f) { return f.id == id; });
    return found == fingers_.end() ? nullptr : &*found;
}

Input::Finger* Input::finger(int id) {
    return const_cast<Finger*>(std::as_const(*this).finger(id));
}

} // namespace bm
