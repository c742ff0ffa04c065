#include "view/scene/tools/tool_texts.hpp"

namespace bm {

// translatable
ToolTexts textsOf(Tool tool) {
    switch (tool) {
    case Tool::Road:
        return {"add or remove roads by tapping on the grid",
                "tap on the grid where you want to build your roads.  to remove roads, simply tap on the road.\n\n"
                "to build a bridge you need to place a road on a ground/water boundary and a bridge will automatically "
                "be built.\n\n"
                "enabling manual mode will stop the game from helping you with transportation design."};
    case Tool::Railway:
        return {"add or remove hyperloop by tapping on the grid",
                "tap on the grid where you want to build your hyperloop.  to remove hyperloop, simply tap on the "
                "hyperloop.\n\n"
                "hyperloop will add ecology to your city.\n\n"
                "enabling manual mode will stop the game from helping you with transportation design."};
    case Tool::Subway:
        return {"add or remove subway by tapping on the grid",
                "tap on the grid where you want to build your subway.  to remove subway, simply tap on the subway.\n\n"
                "subway can only be built on unlocked land.\n\n"
                "subway will add ecology to your city.\n\n"
                "enabling manual mode will stop the game from helping you with transportation design."};
    case Tool::Overpass:
        return {"add or remove an overpass by tapping on the grid",
                "overpasses must start and end on clear ground tiles.\n\n"
                "overpasses cannot be built on hyperloop.\n\n"
                "enabling manual mode will stop the game from helping you with transportation design."};
    case Tool::Path:
        return {"add or remove paths by tapping on the grid",
                "tap on the grid where you want to build your paths.  to remove paths, simply tap on the path.\n\n"
                "enabling manual mode will stop the game from helping you with transportation design."};
    case Tool::Water:
        return {"add or remove rivers by tapping on the grid",
                "add or remove rivers by tapping on the grid.\n\n"
                "you can enable block mode to change an entire area at once."};
    case Tool::Remove:
        return {"select the buildings you want to remove", "to delete buildings you need to select them.\n\n"
                                                           "you can select multiple buildings to be removed.\n\n"
                                                           "deletion is permanent and cannot be undone."};
    case Tool::Warehouse:
        return {"select the buildings you want to store in your warehouse",
                "to store buildings in your warehouse you need to select them.\n\n"
                "you can select multiple buildings to be stored as long as you have enough warehouse capacity."};
    case Tool::Building:
        return {"position your building by dragging it, or tap where you want it to go",
                "you can 'tap and drag' or simply tap an empty tile to place your building.  most buildings will need "
                "to be placed by roads (or other transportation).\n\n"
                "if the building has a white outline you can place it.  if the outline goes red then the building "
                "cannot be placed there.\n\n"
                "city services provide an area of effect so space them out evenly (and upgrade them) for the most "
                "efficient coverage."};
    case Tool::Bulldoze:
        return {"select the area you want to remove", "select the area you want to bulldoze.\n\n"
                                                      "this will remove everything apart from buildings.\n\n"
                                                      "deletion is permanent and cannot be undone."};
    case Tool::Texture:
        return {"add or remove ground textures by tapping on the grid",
                "tap on the land to change the ground texture.\n\n"
                "textures can be added and removed.\n\n"
                "you can enable block mode to change an entire area at once."};
    case Tool::Trees:
        return {"select the area you want to place trees",
                "select the area you want to place a forest.  this will place trees on all empty tiles.\n\n"
                "use the refresh button to generate a new random forest.\n\n"
                "you can create low, medium or high density forests."};
    default: return {};
    }
}

} // namespace bm
