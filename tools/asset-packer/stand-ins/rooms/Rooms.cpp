#include "tools/asset-packer/stand-ins/Filler.h"
#include "tools/asset-packer/stand-ins/StandIns.h"
#include "tools/asset-packer/stand-ins/town/Decorations.h"

#include <fmt/format.h>

#include <cctype>

namespace standins {
namespace {

Figure MakeRoom(std::string_view name, Cells area) {
  int wall = Mix(ColorOf(name), 0xFFFFFF, 0.6f);
  Clay floor, walls;
  for (int x = 0; x < static_cast<int>(area.Width); x++) {
    float at = static_cast<float>(x) - (area.Width - 1) / 2;
    floor.Box({0.97f, 0.1f, area.Depth}, {at, -0.1f, 0}, x % 2 ? 0xD9AE7C : 0xCF9F6A, 0.01f);
  }
  walls.Box({area.Width + 0.4f, 3, 0.2f}, {0, 0, -area.Depth / 2 - 0.1f}, wall, 0.02f);
  for (float side : {-1.0f, 1.0f}) {
    walls.Box({0.2f, 3, area.Depth}, {side * (area.Width / 2 + 0.1f), 0, 0}, Mix(wall, 0xE0C8A0, 0.2f), 0.02f);
  }
  walls.Box({area.Width, 0.24f, 0.06f}, {0, 0, -area.Depth / 2 + 0.02f}, kDarkWood, 0.01f);
  Figure figure{.Name = std::string(name)};
  figure.Add({.Name = "Floor", .Shape = std::move(floor), .Material = "Indoor", .Layer = "Ground"}).Components =
      fmt::format(R"(<BoxCollider center="0 -0.05 0" size="{:g} 0.1 {:g}"/>)", area.Width, area.Depth);
  figure.Add({.Name = "Wall", .Shape = std::move(walls), .Material = "Indoor"});
  Clay mat;
  mat.Box({1.4f, 0.05f, 0.8f}, {}, 0x8FBF7A, 0.02f);
  figure.Add({.Name = "Warp",
              .Shape = std::move(mat),
              .Material = "Indoor",
              .Position = {0, 0, area.Depth / 2 - 0.5f},
              .Tag = "Warp"});
  return figure;
}

Figure Room(const Row& row) {
  // The large ones say so: "Room_Interior_7x7".
  auto size = static_cast<float>(std::isdigit(row.Name.back()) ? row.Name.back() - '0' : 7);
  return MakeRoom(row.Name, {size, size});
}
Figure Furniture(const Row& row) { return MakeDecoration(row.Name, row.Area(), row.Height()); }

constexpr Models kModels[] = {
    {"House", "InteriorName", "Interior", Room, "BundleNumberInterior"},
    {"Shop", "Interior", "Interior", Room},
    {"BeautyShop", "Interior", "Interior", Room},
    {"CraftShop", "Interior", "Interior", Room},
    {"Laboratory", "Interior", "Interior", Room},
    {"Aquarium", "Interior", "Interior", Room},
    {"Furniture", "Name", "Furniture", Furniture},
};

}  // namespace

void FillRooms(Filler& filler) { filler.AddModels(kModels); }

}  // namespace standins
