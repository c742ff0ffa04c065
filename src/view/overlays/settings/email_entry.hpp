/// The dialog that takes an e-mail address twice, and then the code that the city server mails to it.
#pragma once

#include "engine/display/group.hpp"

#include <functional>
#include <string>
#include <string_view>

namespace bm {

struct Online;
struct Ui;

bool isValidEmail(std::string_view address);

/// It ends with `parent`. `onDone` is called once it has closed: with the verified address in lower case, or with "".
void showEmailEntry(Ui& ui, const Group& parent, Online& online, std::function<void(const std::string&)> onDone);

} // namespace bm
