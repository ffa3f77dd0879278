/*
 * Turns rows of the game's tables into the templates, models, materials and pictures of interiors
 * and furniture, and hands them to a Filler. FillRooms is the way in, and its helpers share
 * nothing but that filler. A Shelf, often made from a row's bundle number, says where the files
 * go. Figures are built at once, while materials and pictures are handed over as functions that
 * make them. Figures refer to materials by name, so the names used here must match those in the
 * makers of the rooms.
 */
#include "tools/asset-packer/stand-ins/Filler.h"
#include "tools/asset-packer/stand-ins/StandIns.h"
#include "tools/asset-packer/stand-ins/craft/Footprints.h"
#include "tools/asset-packer/stand-ins/rooms/Aquarium.h"
#include "tools/asset-packer/stand-ins/rooms/Coverings.h"
#include "tools/asset-packer/stand-ins/rooms/Furniture.h"
#include "tools/asset-packer/stand-ins/rooms/Shops.h"
#include "tools/asset-packer/stand-ins/rooms/Workrooms.h"

#include <fmt/format.h>
#include <nlohmann/json.hpp>

#include <algorithm>
#include <cstdio>

namespace standins::rooms {
namespace {

// A room that is the same at every grade of its building.
struct Hall {
  // FillRooms asks for the rows of this table that go with "Interior", and makes one room for
  // each.
  const char* table;
  Figure (*make)(std::string name, const Decor& decor);
  // Pointers to literals, so that kHalls can be constexpr. FillRooms makes a Decor from them.
  const char *wall, *floor;
};
constexpr Hall kHalls[] = {
    {"BeautyShop", MakeBeautyShop, "WallDots", "FloorRose"},
    {"CraftShop", MakeCraftShop, "WallHoney", "FloorOak"},
    {"Laboratory", MakeLaboratory, "WallSlate", "FloorStone"},
    {"Aquarium", MakeAquarium, "WallWaves", "FloorSand"},
};

void AddMaterial(Filler& filler, const Shelf& shelf, const std::string& name, const std::string& texture,
                 const char* shader) {
  // The function captures by value and so has its own copy of `texture`. Of `shader` it only has
  // the pointer, so callers must pass text that lives long enough, such as a literal.
  filler.AddFile(shelf, name + ".mat", [=] {
    return fmt::format(R"(<material shader="{}"><texture name="_MainTex" value="{}"/></material>)", shader, texture);
  });
}

// Adds a covering's texture, and a material with the name `material` that shows it.
void AddCovering(Filler& filler, const Shelf& shelf, const std::string& material, const std::string& covering,
                 bool isWall) {
  filler.AddPicture(shelf, "Textures/" + covering,
                    [=] { return isWall ? PaintWallpaper(covering) : PaintFloor(covering); });
  AddMaterial(filler, shelf, material, "Textures/" + covering, "Custom/Indoor");
}

void AddRoom(Filler& filler, const Shelf& shelf, const Figure& room, const Decor& decor) {
  filler.AddTemplate(shelf, WithRoomCells(room));
  // The walls and the floor of the figure already name their materials through CoveringInRoom, for
  // instance "Coverings/WallOak". So `decor` must be the one with which the room was made.
  AddCovering(filler, shelf, CoveringInRoom(decor.Wall), decor.Wall, true);
  AddCovering(filler, shelf, CoveringInRoom(decor.Floor), decor.Floor, false);
}

void AddShades(Filler& filler, const Shelf& shelf, const std::string& room) {
  filler.AddPicture(shelf, "AO/" + room + "_Wall_AO", PaintWallShade);
  filler.AddPicture(shelf, "AO/" + room + "_linoleum_AO", PaintFloorShade);
}

// A home's name tells its size: "Room_Interior_7x7".
Plan PlanOf(const std::string& name) {
  Plan plan{5, 5};
  // Reads what follows the last underscore. A number that cannot be read stays 5, so a name that
  // ends in "_DP" would give 5x5. Without an underscore, npos + 1 wraps round to 0 and the whole
  // name is read.
  std::sscanf(name.c_str() + name.rfind('_') + 1, "%dx%d", &plan.Width, &plan.Depth);
  return plan;
}

void AddHomes(Filler& filler) {
  std::map<int, std::string> furniture;
  // Houses refer to their coverings by Id, but materials and textures are called by name.
  for (const Row& row : filler.Rows("Furniture", "Name")) furniture[row.Id] = row.Name;
  for (const Row& row : filler.Rows("House", "InteriorName")) {
    Shelf shelf("Interior", row.Number("BundleNumberInterior"));
    Decor decor{furniture[row.Number("WallPaperID")], furniture[row.Number("LinoleumID")]};
    AddRoom(filler, shelf, MakeHome(row.Name, PlanOf(row.Name), decor), decor);
    // The show home has the decor of the home just added, so it uses the same materials and needs
    // only its own shades. Its size is read from the name without "_DP", which PlanOf could not
    // read.
    filler.AddTemplate(shelf, MakeShowHome(row.Name + "_DP", PlanOf(row.Name), decor));
    for (const std::string& room : {row.Name, row.Name + "_DP"}) AddShades(filler, shelf, room);
  }
}

// Adds the corner of a room in which a screen shows a covering, and the stand on which it shows other furniture.
void AddPreviews(Filler& filler) {
  Decor decor{"WallOak", "FloorBirch"};
  // The size is given outright, because this name ends in "_DP" too. Four cells lie from -2 to 1,
  // so MakeCorner shifts the parts by half a cell to bring their middle to 0/0.
  Figure corner = MakeCorner("Room_Interior_4x4_DP", {4, 4}, decor);
  AddRoom(filler, "Interior", corner, decor);
  AddShades(filler, "Interior", corner.Name);
  filler.AddTemplate("Furniture", MakePreviewStand());
}

// Returns the displays of a shop. The schedule may refer to the shop by any of its grades.
std::vector<Display> DisplaysOf(Filler& filler, const Row& shop) {
  std::set<int> grades;
  for (const Row& row : filler.Rows("Shop", "Exterior")) {
    if (row.Number("GroupID") == shop.Number("GroupID")) grades.insert(row.Id);
  }
  std::vector<Display> displays;
  for (auto& [number, line] : filler.Table("ShopSchedule").items()) {
    int kind = line.value("Display", 0);
    // A missing "ShopID" or "Display" counts as 0. The key of the line becomes the display's
    // number, and std::stoi throws if it does not begin with one.
    if (grades.contains(line.value("ShopID", 0))) displays.push_back({std::stoi(number), kind == 3 || kind == 4});
  }
  // The keys are text, among which "10" comes before "2". The shops give out places in the order
  // of this list, so it is sorted by number.
  std::ranges::sort(displays, {}, &Display::Number);
  return displays;
}

void AddShops(Filler& filler) {
  for (const Row& row : filler.Rows("Shop", "Interior")) {
    Shelf shelf("Interior", row.Number("BundleNumber"));
    bool sellsFurniture = row.Text("ShopType") == "FurnitureShop";
    Decor decor{sellsFurniture ? "WallMoss" : "WallStripes", sellsFurniture ? "FloorOak" : "FloorBirch"};
    auto make = sellsFurniture ? MakeFurnitureShop : MakeClothesShop;
    AddRoom(filler, shelf, make(row.Name, decor, DisplaysOf(filler, row)), decor);
    filler.AddPicture(shelf, "Textures/Digits", PaintDigits);
    filler.AddPicture(shelf, "Textures/Sparkle", PaintSparkle);
    // The digits of the timer and the sparkle effect in each shop refer to these two materials by
    // name.
    AddMaterial(filler, shelf, "Shops/Digits", "Textures/Digits", "Unlit/Texture");
    AddMaterial(filler, shelf, "Shops/Sparkle", "Textures/Sparkle", "Custom/Particles/Alpha");
  }
  filler.AddTemplate("Prop", MakeSoldOutSign());
}

void AddFurniture(Filler& filler) {
  for (const Row& row : filler.Rows("Furniture", "Name")) {
    Shelf shelf("Furniture", row.Number("BundleNumber"));
    bool isWall = row.Text("Type") == "Wallpaper";
    if (isWall || row.Text("Type") == "Linoleum") {
      // Both materials show the same texture, "Textures/" and the covering's name. Here they lack
      // the "Coverings/" that they have in rooms.
      AddCovering(filler, shelf, row.Name, row.Name, isWall);
      AddCovering(filler, shelf, row.Name + "_Goods", row.Name, isWall);
      filler.AddPicture(shelf, "Icons/" + row.Name, [name = row.Name, isWall] {
        return PaintSample(isWall ? PaintWallpaper(name) : PaintFloor(name));
      });
      continue;
    }
    filler.AddModel(shelf, MakeFurniture(row));
    if (IsCarpet(row)) filler.AddTemplate(shelf, MakeCarpetForSale(row));
    if (row.Flag("DpPrefab")) filler.AddTemplate(shelf, MakeShowpiece(row));
  }
}

// Adds the pieces that follow the finger while a covering is laid. The game gives them the covering's material.
void AddCoveringsInHand(Filler& filler) {
  // The covering ends up at 0.06 - 0.008 = 0.052, just above the edge, which is 0.05 thick.
  Figure floor = Ornament("UI_Room_linoleum01", Clay().Add(FloorPiece(), {0, 0.06f, 0}));
  floor.Layer = "Touchable";
  floor.Components = BoxCollider({1, 0.2f, 1});
  floor.Add(Ornament("Edge", Clay().Box({1, 0.05f, 1}, {}, 0xFFFFFF, 0)));
  filler.AddTemplate("FX", floor);
  // The game squeezes this piece to a tenth of its depth.
  Figure wall = Ornament("UI_Room_wallpaper01", WallPiece());
  wall.Layer = "Touchable";
  // The depth of 1 allows for the squeeze, which leaves a box 0.1 deep.
  wall.Components = BoxCollider({1, kRoomHeight, 1});
  filler.AddTemplate("FX", wall);
}

}  // namespace
}  // namespace standins::rooms

void standins::FillRooms(Filler& filler) {
  using namespace rooms;
  AddHomes(filler);
  AddShops(filler);
  for (const Hall& hall : kHalls) {
    Decor decor{hall.wall, hall.floor};
    for (const Row& row : filler.Rows(hall.table, "Interior")) {
      AddRoom(filler, {"Interior", row.Number("BundleNumber")}, hall.make(row.Name, decor), decor);
    }
  }
  AddFurniture(filler);
  AddCoveringsInHand(filler);
  AddPreviews(filler);
}
