/// The pages about the game on its website.
#pragma once

namespace bm {

struct SceneContext;

enum class HelpPage { HowToPlay, Questions, WhatsNew, Count };

/// In the system's browser.
void openHelpPage(const SceneContext& scene, HelpPage page);

} // namespace bm
