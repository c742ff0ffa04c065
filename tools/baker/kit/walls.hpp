/// What goes on a wall. In a wall's frame x runs along it from the left, y points out of it and z is up.
#pragma once

#include "kit/solids.hpp"

#include <algorithm>
#include <functional>
#include <optional>
#include <string_view>
#include <vector>

namespace bm::baker {

struct Wall {
    double length, height;
    int index; ///< of a box: 0 is the front (+y, sunlit, on the left of the picture), 1 the side (+x, shaded)

    bool isFront() const { return index == 0; }
    /// How many bays of about this width fit.
    int bayCount(double width) const { return std::max(1, static_cast<int>(length / width + 0.35)); }
    /// The centres of `count` equal bays.
    std::vector<double> bays(int count) const;
};
using WallDresser = std::function<void(const Wall&)>;

/// Calls `dress` in the frame of each of the two walls that the camera sees; z = 0 is the bottom of the box.
void onWalls(Model& model, const Box& shape, const WallDresser& dress);
/// The same for every side of a prism whose outline runs clockwise on screen.
void onSides(Model& model, const Points& outline, double height, const WallDresser& dress);
/// `const auto wall = onFront(model, body);` enters one wall's frame until the end of the block.
Model::Placement onFront(Model& model, const Box& shape);
Model::Placement onSide(Model& model, const Box& shape);

/// A place on a wall, by the middle of its bottom edge.
struct Opening {
    double centre, z, width, height;

    double left() const { return centre - width / 2; }
    /// The box that covers the opening and stands `depth` out of the wall.
    Box slab(double depth) const { return {left(), 0, z, width, depth, height}; }
};

struct WindowStyle {
    Material frame = paints::white;
    int columns = 2, rows = 2;
    std::optional<Material> shutters;
    bool hasFlowers = false;
    bool isArched = false; ///< a half circle is added above the opening
    Material glass = paints::glass;
};

/// A bare sheet, `standOff` out of the wall.
void pane(Model& model, const Opening& opening, const Material& material, double standOff = 0.02);
/// A flat shape with a half circle on top: an archway, a niche.
void archway(Model& model, const Opening& opening, const Material& material, double standOff = 0.03);
void window(Model& model, const Opening& opening, const WindowStyle& style = {});
void roundWindow(Model& model, double centre, double z, double radius, const Material& frame = paints::white);
void clockFace(Model& model, double centre, double z, double radius);
void door(Model& model, double centre, const Material& leaf, double z = 0.2);
/// Glass doors under a flat canopy.
void entrance(Model& model, double centre, double width, const Material& canopy, double reach = 1.2);
void rollerDoor(Model& model, const Opening& opening, const Material& slats, const Material& frame = paints::white);
/// Striped cloth whose lower edge hangs at the opening's z; the opening's height is how far it reaches out.
void awning(Model& model, const Opening& opening, const Material& cloth, const Material& stripes = paints::white);
enum class Parapet { Bars, Solid, Glass };
/// The opening's height is how far it reaches out.
void balcony(Model& model, const Opening& opening, const Material& material, Parapet parapet = Parapet::Solid);
/// A framed board with an emblem (see emblems.hpp).
void sign(Model& model, const Opening& opening, std::string_view emblemName, const Material& board,
          const Material& ink = paints::white);
/// Big windows, a door, an awning and a sign along the ground floor of a wall; 3.2 high with the sign.
void shopFront(Model& model, const Wall& wall, const Material& accent, std::string_view emblemName = {});
/// A classical column with base and capital.
void column(Model& model, Vec3 base, double radius, double height, const Material& material = paints::white);
/// Steps, columns and a pediment; the opening's z is the top of the steps.
void portico(Model& model, const Opening& opening, int columns, double reach, const Material& roof,
             const Material& material = paints::white);

// Whole facades. These take the box in the lot's frame and dress both visible walls.

struct WindowGrid {
    double bay = 2, width = 1, height = 1.15;
    double sill = 0.55, storey = floorHeight;
    WindowStyle style;
    std::optional<Material> bands; ///< a string course under every floor
    int balconyEvery = 0;          ///< every nth bay has a balcony
    Material balconyColour = paints::white;
    Parapet parapet = Parapet::Solid;
};
/// Rows of windows on as many floors as fit.
void windowGrid(Model& model, const Box& shape, const WindowGrid& grid = {});
void windowGrid(Model& model, const Wall& wall, const WindowGrid& grid);

struct Curtain {
    Hex tint = 0x2a86cc;
    Material frame = paints::white;
    double spandrel = 0.08; ///< height of the band at each floor: about 0.8 gives ribbon windows
    int finEvery = 3;       ///< every nth mullion is a deep fin; 0 for none
    double bay = 1.15, storey = floorHeight;
};
/// A solid block clad in glass.
void glassBlock(Model& model, const Box& shape, const Curtain& curtain = {});
void glassPrism(Model& model, const Points& outline, double height, const Curtain& curtain = {});
void curtainWall(Model& model, const Wall& wall, const Curtain& curtain);

/// A band right round a box, at height `z` above its bottom.
void cornice(Model& model, const Box& shape, double z, const Material& material = paints::white, double reach = 0.18,
             double height = 0.24);
/// Corner stones.
void quoins(Model& model, const Box& shape, const Material& material = paints::white);
/// Flat piers between bays of about this width.
void pilasters(Model& model, const Box& shape, double bay, const Material& material, double width = 0.36);

} // namespace bm::baker
