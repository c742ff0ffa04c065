/// The support page, and the summary of the game that goes with it.
#pragma once

#include "city/online/server_link.hpp"

#include <string>

namespace bm {

class AdManager;
class Language;

class ContactSupport {
public:
    ContactSupport(OnlineContext context, const Language& language, const AdManager& ads)
        : context_(context), language_(language), ads_(ads) {}

    /// Opens the page in the system's browser.
    void show() const;

    /// One line about the device and the city.
    std::string getDebugInfo() const;

private:
    OnlineContext context_;
    const Language& language_;
    const AdManager& ads_;
};

} // namespace bm
