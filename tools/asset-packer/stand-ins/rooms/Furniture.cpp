#include "tools/asset-packer/stand-ins/rooms/Furniture.h"

#include "tools/asset-packer/stand-ins/Filler.h"
#include "tools/asset-packer/stand-ins/craft/Footprints.h"
#include "tools/asset-packer/stand-ins/rooms/Pieces.h"
#include "tools/asset-packer/stand-ins/rooms/Room.h"

#include <nlohmann/json.hpp>

#include <algorithm>
#include <cmath>

namespace standins::rooms {
namespace {

// How a piece is placed.
enum class Use { Stands, Carries, Lies, Hangs, Parts };

struct Kind {
  std::string_view word;
  Clay (*shape)(const Vector3& size);
  bool offersRest = false;
};

constexpr Kind kKinds[] = {
    {"Bed", pieces::Bed, true},   {"Table", pieces::Table},   {"Chair", pieces::Chair, true}, {"Stove", pieces::Stove},
    {"Shelf", pieces::Bookshelf}, {"Lamp", pieces::Lamp},     {"Teapot", pieces::Teapot},     {"Piano", pieces::Piano},
    {"Clock", pieces::Clock},     {"Window", pieces::Window}, {"Wardrobe", pieces::Wardrobe},
};

// The layer and the usual shape of pieces, in the order of Use.
struct Manner {
  const char* layer;
  Clay (*usualShape)(const Vector3& size);
};
constexpr Manner kManners[] = {{"Collision_Touchable", pieces::Chest},
                               {"Stackable_Touchable", pieces::Table},
                               {"Mountable_Stackable_Touchable", pieces::Rug},
                               {"Touchable", pieces::Painting},
                               {"Collision_Touchable", pieces::Screen}};

Use UseOf(const Row& row) {
  if (row.Text("Type") == "Partition") return Use::Parts;
  switch (row.Number("Placement")) {
    case 0:
      return Use::Lies;
    case 2:
      return Use::Carries;
    case 3:
    case 6:
      return Use::Hangs;
    default:
      return Use::Stands;
  }
}

// Returns the distance from a piece's pivot to the middle of its cells, along one of their sides.
float ToMiddle(const Row& row, float cells, const char* axis) {
  float pivot = row.Fields().value("PivotOffset", nlohmann::json::object()).value(axis, 0.0f);
  return std::nearbyint(0.5f - cells / 2 - pivot) + (cells - 1) / 2 + pivot;
}

}  // namespace

Figure PlaceToRest(Cells cells) {
  Figure place{.Name = "Place"};
  place.Add({.Name = "Socket"});
  place.Add({.Name = "Front", .Position = {0, 0, cells.Depth / 2 + 0.5f}, .Rotation = {0, 180, 0}});
  place.Add({.Name = "Left", .Position = {-cells.Width / 2 - 0.5f, 0, 0}, .Rotation = {0, 90, 0}});
  place.Add({.Name = "Right", .Position = {cells.Width / 2 + 0.5f, 0, 0}, .Rotation = {0, -90, 0}});
  return place;
}

bool IsCarpet(const Row& row) { return UseOf(row) == Use::Lies; }

Figure MakeFurniture(const Row& row) {
  Use use = UseOf(row);
  const Manner& manner = kManners[static_cast<int>(use)];
  auto known = std::ranges::find_if(kKinds, [&](const Kind& kind) { return row.Name.ends_with(kind.word); });
  Kind kind = known == std::end(kKinds) ? Kind{"", manner.usualShape} : *known;

  Vector3 size(row.Area().Width, row.Height(), row.Area().Depth);
  Vector3 middle(ToMiddle(row, size.x, "X"), 0, ToMiddle(row, size.z, "Y"));
  Vector3 solid(size.x - 0.1f, std::max(size.y, 0.04f), size.z - 0.1f);
  if (use == Use::Hangs) middle.z -= size.z / 2;
  if (use == Use::Hangs || use == Use::Parts) solid.z = 0.2f;

  Figure piece{.Name = row.Name, .Layer = manner.layer, .Components = BoxCollider(solid, middle)};
  // When the piece is touched, a clip moves "DRT", so that object has to stay at 0.
  piece.Add(Ornament("DRT", Clay().Add(kind.shape(size), middle))).CastsShadows = use != Use::Lies && use != Use::Hangs;
  if (kind.offersRest) piece.Add(PlaceToRest(row.Area())).Position = middle;
  piece.Components += PlacesToRest(piece, kind.word == "Bed" ? "TraitPropActionPointLie" : "TraitPropActionPointSit");
  // The game does not count the obstacles on a cell, so a thing that can be taken off a table again must not be one.
  bool isInTheWay = use == Use::Carries || (use == Use::Stands && kind.word != "Teapot");
  if (isInTheWay) piece.Components += FurnitureFootprint(row.Area(), middle);
  return piece;
}

Figure MakeCarpetForSale(const Row& row) {
  Figure goods{.Name = row.Name + "_Goods", .Layer = "Touchable", .Components = BoxCollider({1.4f, 0.4f, 1.4f})};
  goods.Add(Ornament("DRT", pieces::RolledRug()));
  return goods;
}

// A piece that hangs on a wall is shown on an easel. Any other piece is made smaller.
Figure MakeShowpiece(const Row& row) {
  if (UseOf(row) == Use::Hangs) {
    Figure goods{.Name = row.Name + "_dp", .Layer = "Touchable", .Components = BoxCollider({1, 1.9f, 0.6f})};
    float back = row.Area().Depth / 2 - 0.035f;
    goods.Add(Ornament("DRT", pieces::Easel().Add(MakeFurniture(row).Whole(), {0, 0.62f, back})));
    return goods;
  }
  constexpr float kScale = 0.75f;
  Vector3 size = Vector3(row.Area().Width, row.Height(), row.Area().Depth) * kScale;
  Figure goods{.Name = row.Name + "_dp", .Layer = "Touchable", .Components = BoxCollider(size)};
  goods.Add(Ornament("DRT", Clay().Add(MakeFurniture(row).Whole(), {}, kScale)));
  return goods;
}

Figure MakePreviewStand() {
  Clay clay;
  clay.Cylinder(1.5f, 0.14f, {0, -0.18f, 0}, kWood, 24).Cylinder(1.42f, 0.04f, {0, -0.045f, 0}, kCream, 24);
  return Ornament("Stand_PreviewA01", clay);
}

}  // namespace standins::rooms
