#include "view/scene/controls/resource_icons.hpp"

#include "base/random.hpp"
#include "view/scene/controls/message_bar.hpp"
#include "view/scene/core/scene_context.hpp"
#include "view/ui/ui.hpp"

namespace bm {

void animateResourcesIcon(SceneContext& scene, Currency kind, double amount) {
    constexpr double mostIcons = 25;
    constexpr double speck = 0.01;

    const Ui& ui = scene.ui;
    const bool isGold = kind == Currency::Gold;
    const Vec2 counter = (isGold ? scene.gold : scene.money).toScreen({});
    const int count = amount >= 1 ? static_cast<int>(std::min(amount, mostIcons)) : 0;

    for (int i = 0; i < count; ++i) {
        Vec2 at = ui.screen().centre();
        if (count > 1) at += {1.0 * ui.random.between(-50, 50), 1.0 * ui.random.between(-30, 30)};
        const Image icon =
            ui.assets.getImage(scene.layers.ui, currencyIcon(kind), {.at = at, .scale = speck, .alpha = 0});

        const double delay = 250 + 50.0 * i;
        icon.tweenTo({.alpha = 1, .scale = 0.5}, {.time = 100, .delay = delay});
        icon.tweenTo(
            {.x = counter.x, .y = counter.y, .scale = speck},
            {.time = 700, .delay = delay + 150, .easing = easing::inQuad, .onComplete = [icon] { icon.remove(); }});
        icon.tweenTo({.alpha = 0}, {.time = 250, .delay = delay + 750});
    }
}

void announceCredit(SceneContext& scene, Currency kind, std::int64_t amount, int messageMs) {
    const Ui& ui = scene.ui;
    animateResourcesIcon(scene, kind, static_cast<double>(amount));
    const std::string text = kind == Currency::Gold ? ui.translate("you have been credited <> gold", amount)
                                                    : ui.translate("you have been credited $<>", amount);
    scene.messageBar->addMessage({.text = text, .durationMs = messageMs});
}

} // namespace bm
