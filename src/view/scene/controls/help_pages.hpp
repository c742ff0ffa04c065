/// The pages about the game on its website.
#pragma once

namespace bm {

struct SceneCore;

enum class HelpPage { HowToPlay, Questions, WhatsNew, Count };

/// In the system's browser.
void openHelpPage(const SceneCore& scene, HelpPage page);

} // namespace bm
