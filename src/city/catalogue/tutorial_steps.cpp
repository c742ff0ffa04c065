#include "city/catalogue/tutorial_steps.hpp"

namespace bm {
namespace {

// translatable
constexpr std::string_view steps[] = {
    "welcome, mayor! this little town is yours, and it has room to become a great city.",
    "every city begins with its people. let's build a house next to a road.",
    "build a house",
    "well done! your new residents are moving in, and they are looking for work.",
    "businesses give them jobs and earn you money. let's open one.",
    "build a business",
    "open for business! keep residents and jobs in balance and your income will grow.",
    "most buildings need a road beside them. let's lay some more.",
    "build a road",
    "great! as the city grows it will also need more power, water, food and trash collection.",
    "happy residents earn you more. parks and decorations cheer them up and clean the air.",
    "place a decoration",
    "you are ready, mayor. only one thing is missing: what shall we call your city?",
};

} // namespace

std::span<const std::string_view> tutorialSteps() {
    return steps;
}

} // namespace bm
