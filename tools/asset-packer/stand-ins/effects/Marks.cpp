/*
 * Adds the pictures, materials and objects for marks on the ground. Three tables drive most of it:
 * grids name their material, materials name their picture, and pictures name the function that
 * paints them. These links are plain strings, so a renamed entry must be changed wherever it is
 * used, and the compiler will not notice a miss. The two shadows are built by functions of their
 * own but use materials from the same table.
 */
#include "tools/asset-packer/stand-ins/Filler.h"
#include "tools/asset-packer/stand-ins/effects/Effects.h"
#include "tools/asset-packer/stand-ins/effects/Vocabulary.h"
#include "tools/painting/Picture.h"

#include <fmt/format.h>

namespace standins::effects {
namespace {

using painting::Box;
using painting::Circle;
using painting::Picture;
using painting::Ring;

// Most pictures are painted in plain white and get their colour from the material, so that one
// picture serves several: the tile is used in mint and in yellow.
constexpr engine::Color kFull{1, 1, 1, 1};

Picture Filled(int points, float alpha) {
  Picture picture(points, points);
  // The box is far larger than the picture, so the whole area gets this alpha. With 0 it is an
  // empty ground for other shapes.
  return picture.Paint(Box({}, {1000, 1000}), kFull.WithAlpha(alpha));
}

// One cell of a footprint.
Picture Tile() {
  // The tile is smaller than the picture's 32 points. The faint margin that remains keeps
  // neighbours apart when the picture repeats.
  painting::Shape tile = Box({}, {27.5f, 27.5f}, 4);
  return Filled(32, 0.15f).Paint(tile, kFull.WithAlpha(0.55f)).Paint(Ring(tile, 1.8f), kFull);
}

// Two by two cells of the land on which the player can build.
Picture Chequer() {
  Picture picture = Filled(64, 0);
  for (float x : {-16.0f, 16.0f}) {
    // The squares at (-16, -16) and (16, 16) are full and the other two are paler. Their centres
    // are 32 points apart and they are 29.5 wide, which leaves gaps of 2.5.
    for (float y : {-16.0f, 16.0f}) picture.Paint(Box({x, y}, {29.5f, 29.5f}, 3), kFull.WithAlpha(x == y ? 1 : 0.6f));
  }
  return picture;
}

// The outer fifth of the picture always covers 0.6 cells, and the rest is stretched.
Picture Frame() {
  // A fifth of 80 points is 16, and this outline runs 3 points from the border. The rings
  // therefore lie in the part that is not stretched and keep their width.
  painting::Shape edge = Box({}, {74, 74}, 8);
  // The order matters: the narrower white ring goes over the orange one, so that orange shows
  // along it.
  return Filled(80, 0).Paint(Ring(edge, 5), Paint(kOrange)).Paint(Ring(edge, 3), kFull);
}

Picture Blot() { return Filled(64, 0).PaintSoft(Circle({}, 17), kFull, 15); }

constexpr struct {
  const char* name;
  Picture (*paint)();
} kPictures[] = {{"Marks/Tile", Tile}, {"Marks/Chequer", Chequer}, {"Marks/Frame", Frame}, {"Marks/Blot", Blot}};

constexpr struct {
  const char *name, *shader, *picture;
  int color;
  float alpha;
  // Set for the materials that lay one picture over many cells. The frame and the shadows show
  // theirs once.
  bool repeats = false;
} kMaterials[] = {
    {"Marks/Footprint", "Custom/Grid", "Marks/Tile", kMint, 1, true},
    {"Marks/Room", "Custom/Grid", "Marks/Tile", kMint, 0.45f, true},
    {"Marks/Advice", "Custom/Grid", "Marks/Tile", kSunny, 1, true},
    {"Marks/Region", "Custom/Grid", "Marks/Chequer", kWhite, 0.25f, true},
    {"Marks/Pasture", "Custom/Grid", "Marks/Chequer", kYellow, 0.55f, true},
    // The game may draw the frame in the ground's queue. There it stays on top only if it is opaque.
    {"Marks/Focus", "Custom/Window Frame", "Marks/Frame", 0xFFFFFF, 1},
    {"Marks/Shadow", "Custom/Shadow", "Marks/Blot", kInk, 0.3f},
    {"Marks/IndoorShadow", "Custom/Shadow", "Marks/Blot", kInk, 0.22f},
};

void AddLooks(Filler& filler) {
  // The name and the function are captured by value because they belong to a copy that ends with
  // each turn of the loop. Nothing is painted until the filler calls the function.
  for (auto [name, paint] : kPictures) filler.AddPicture("FX", name, [paint] { return paint().ToImage(); });
  for (auto& look : kMaterials) {
    // Here a reference is enough, because it leads to the constant table, which outlives any later
    // call.
    filler.AddFile("FX", fmt::format("{}.mat", look.name), [&look] {
      // The colour is padded to six digits, so one with little or no red keeps its leading zeros.
      return fmt::format(R"(<material shader="{}"><texture name="_MainTex" value="{}" repeat="{}"/>)"
                         R"(<color name="_Color" value="#{:06X}"/><float name="_Alpha" value="{}"/></material>)",
                         look.shader, look.picture, look.repeats, look.color, Short(look.alpha));
    });
  }
}

// The components of these objects make their meshes.
constexpr struct Grid {
  const char *name, *material;
  // Asks MakeGrid() for a collider, which only the two placement grids need.
  bool canBeTouched = false;
  const char* component = "";
} kGrids[] = {
    {"FX_FocusGrid", "Marks/Focus", false, "<FocusGrid/>"},
    {"FX_PlacementGrid", "Marks/Footprint", true, R"(<PlacementGrid validColor="#5FD068" invalidColor="#E8504A"/>)"},
    {"FX_PlacementCubeGrid", "Marks/Room", true, R"(<PlacementCubeGrid validColor="#5FD068" invalidColor="#E8504A"/>)"},
    {"FX_PlacementGrid2", "Marks/Advice", false, R"(<RecommendGrid recommendColor="#FFD84A"/>)"},
    {"FX_RegionGrid", "Marks/Region", false, "<RegionGrid/>"},
    {"FX_IndoorRegionGrid", "Marks/Region", false, "<IndoorRegionGrid/>"},
    {"FX_RanchRegionGrid", "Marks/Pasture", false, "<RanchRegionGrid/>"},
};

Figure MakeGrid(const Grid& grid) {
  Figure figure{.Name = grid.name};
  figure.Components = fmt::format(R"(<MeshFilter/> <MeshRenderer material="{}" castsShadows="false"/> {})",
                                  grid.material, grid.component);
  if (grid.canBeTouched) {
    // The collider starts inactive, so the grid cannot be touched until something switches it on.
    figure.Add(
        {.Name = "Collider", .IsActive = false, .Layer = "Place_Selected", .Components = BoxCollider(Vector3::One())});
  }
  return figure;
}

// The shadow's shape stands upright. The animal that casts it lays it down and sets its size.
Figure AnimalShadow() {
  return {.Name = "FX_Shadow",
          .Shape = Clay().Picture({1.2f, 1.2f}, {}),
          .Material = "Marks/Shadow",
          .CastsShadows = false};
}

Figure CharacterShadow() {
  Clay blot = Clay().Plane({0.9f, 0.9f}, {});
  // These colliders are switched off because only their sizes are used.
  auto gauge = [](const char* name, const char* size) {
    // The sizes are kept as text because they go into the component unchanged.
    return Figure{.Name = name, .Components = fmt::format(R"(<BoxCollider size="{}" enabled="false"/>)", size)};
  };
  // The small height lifts the blots off a floor that lies at the object's origin.
  Figure holder{.Name = "DRT", .Position = {0, 0.02f, 0}};
  // Both blots have the same shape and place and differ only in strength, 0.3 outdoors and 0.22
  // indoors. Only the outdoor one starts active; with both on, the shadows would overlap and look
  // too dark.
  holder.Parts = {
      {.Name = "Outdoor", .Shape = blot, .Material = "Marks/Shadow", .CastsShadows = false},
      {.Name = "Indoor", .Shape = blot, .Material = "Marks/IndoorShadow", .CastsShadows = false, .IsActive = false},
      gauge("MeshCollider", "0.9 0.02 0.9"),
      gauge("SafeCollider", "0.4 0.02 0.4")};
  return {.Name = "FX_CharacterShadow", .Parts = {std::move(holder)}};
}

}  // namespace

void AddMarks(Filler& filler) {
  AddLooks(filler);
  for (const Grid& grid : kGrids) filler.AddTemplate("FX", MakeGrid(grid));
  // A further shadow can join this list if its function takes no arguments and returns a Figure.
  for (auto* make : {AnimalShadow, CharacterShadow}) filler.AddTemplate("FX", make());
}

}  // namespace standins::effects
