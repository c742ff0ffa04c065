#include "props.hpp"

#include <algorithm>

namespace bm::art {

void Props::draw(Canvas& canvas, const std::string& name, Point centre, Size room) const {
    const Canvas picture = Canvas::load(folder_ + '/' + name + ".png");
    const double edge = room.height / 50, margin = 4 * edge;
    const Size natural = picture.size();
    const double fit = std::min((room.width - margin) / natural.width, (room.height - margin) / natural.height);
    const Size size{natural.width * fit, natural.height * fit};
    for (int degrees = 0; degrees < 360; degrees += 30) {
        const Point shift = polar(edge, degrees);
        canvas.silhouette(picture, {centre.x + shift.x, centre.y + shift.y + edge / 3}, size, brown.darker(0.8));
    }
    canvas.place(picture, centre, size);
}

void Props::addFrames(Sheet& sheet) const {
    constexpr struct {
        const char* frame;
        const char* picture;
        Size size;
    } frames[] = {
        {"money", "money", {50, 50}},     {"gold", "gold", {50, 50}},
        {"getgold", "money", {60, 60}}, // beside a hint about income
        {"present", "present", {50, 46}}, {"bulldozer", "bulldozer", {180, 144}},
    };
    for (const auto& [frame, picture, size] : frames) draw(sheet.add(frame, size), picture, {}, size);
}

} // namespace bm::art
