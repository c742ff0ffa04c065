/// What covers the city while a map is on its way: at start-up, during a reset and during an account sync.
#pragma once

#include "engine/display/group.hpp"

#include <string>

namespace bm {

struct Ui;

/// The painting of a city, around the origin of `parent`. It covers the screen, whatever shape that takes.
Image addCityPainting(const Ui& ui, const Group& parent);

/// One at a time: showing another replaces the first. It lies above every scene and swallows all touches.
/// Texts are already translated.
class LoadingScreen {
public:
    explicit LoadingScreen(Ui& ui) : ui_(ui) {}

    /// The start-up picture with the build number.
    void showPicture(std::string status);
    /// An opaque dark screen.
    void showCurtain(std::string status);
    /// A bar across the dimmed city.
    void showCard(std::string status);

    /// Does nothing while none is up.
    void showLoadingStatus(std::string status);
    bool isUp() const { return group_.alive(); }
    /// It no longer counts as up from this call on.
    void fadeAway(double ms = 500);

private:
    Group open(double fadeMs);

    Ui& ui_;
    Group group_;
    Label status_;
};

} // namespace bm
