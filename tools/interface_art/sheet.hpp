/// Named frames that are packed into one picture, and the folder that pictures and their tables are written to.
#pragma once

#include "canvas.hpp"

#include <deque>
#include <string>
#include <utility>

namespace bm::art {

/// Pixels to a screen unit: one to one on a screen 1620 pixels high.
constexpr int fineDensity = 3;
/// For what is large, soft, or always shown smaller than its natural size.
constexpr int coarseDensity = 2;

class Sheet {
public:
    struct Frame {
        std::string name;
        Canvas canvas;
    };

    explicit Sheet(int density) : density_(density) {}

    /// A new, empty frame of this natural size.
    Canvas& add(std::string name, Size size);
    Canvas& add(std::string name, double side) { return add(std::move(name), {side, side}); }

    int density() const { return density_; }
    const std::deque<Frame>& frames() const { return frames_; }

private:
    int density_;
    std::deque<Frame> frames_;
};

/// Names are relative to the folder and have no extension: each gives a ".png" and a ".json".
class Output {
public:
    explicit Output(std::string folder) : folder_(std::move(folder)) {}

    void write(const std::string& name, const Canvas& picture) const;
    void writePacked(const std::string& name, const Sheet& sheet) const;
    /// Lays frames of one size edge to edge, row by row.
    void writeGrid(const std::string& name, const Sheet& sheet, int columns) const;

private:
    void writeFiles(const std::string& name, const Canvas& picture, const std::string& table) const;

    std::string folder_;
};

} // namespace bm::art
