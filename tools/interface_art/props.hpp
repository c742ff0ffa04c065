/// The solid things among the interface art, which the baker has traced.
#pragma once

#include "sheet.hpp"

#include <string>
#include <utility>

namespace bm::art {

class Props {
public:
    explicit Props(std::string folder) : folder_(std::move(folder)) {}

    /// Draws a picture as large as fits the room, with the dark edge that lets it read on any background.
    void draw(Canvas& canvas, const std::string& name, Point centre, Size room) const;
    void addFrames(Sheet& sheet) const;

private:
    std::string folder_;
};

} // namespace bm::art
