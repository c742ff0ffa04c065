/// The system's plain alert box, above everything and deaf to all but its buttons.
#pragma once

#include "engine/display/group.hpp"

#include <functional>
#include <optional>
#include <string>
#include <vector>

namespace bm {

struct AlertOptions {
    std::string title;
    std::string message;
    std::vector<std::string> buttons{"OK"};
    /// Told which button closed it, from 0; nothing if Escape did. Enter picks the first.
    std::function<void(std::optional<int> button)> onClose;
};

/// The alert stays if `owner` ends, but then calls nobody back. Removing the returned object withdraws it.
DisplayObject showAlert(Display& display, Owner owner, AlertOptions options);

} // namespace bm
