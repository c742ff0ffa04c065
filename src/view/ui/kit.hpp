/// The widgets and dialogs that nearly every screen is made of, in one include.
///
/// Widgets are weak handles, like all display objects: copy them freely, also into their own callbacks. They take
/// texts that are already translated; only the dialogs take English keys.
#pragma once

#include "view/ui/dialogs/message_boxes.hpp"
#include "view/ui/dialogs/popup.hpp"
#include "view/ui/ui.hpp"
#include "view/ui/widgets/bars.hpp"
#include "view/ui/widgets/button.hpp"
#include "view/ui/widgets/checkbox.hpp"
#include "view/ui/widgets/icons.hpp"
#include "view/ui/widgets/notices.hpp"
#include "view/ui/widgets/panels.hpp"
#include "view/ui/widgets/press.hpp"
#include "view/ui/widgets/slider.hpp"
#include "view/ui/widgets/tabs.hpp"
#include "view/ui/widgets/text.hpp"
