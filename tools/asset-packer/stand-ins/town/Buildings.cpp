#include "tools/asset-packer/stand-ins/town/Buildings.h"

#include "tools/asset-packer/stand-ins/town/Fittings.h"
#include "tools/asset-packer/stand-ins/town/Joinery.h"

namespace standins::town {
namespace {

struct Kind {
  std::string_view word;
  Body (*body)(int grade);
  float forecourt;  // how much of the plot's front is left to walk on
  int ground = kPaving;
};
constexpr Kind kKinds[] = {
    {"Barn", Barn, 0.5f, kRope},         {"Silo", Silo, 0.5f, kRope}, {"Ruin", TowerRuin, 1.2f},
    {"Tower", LanternTower, 1.2f},       {"Tailor", Tailor, 1.3f},    {"Carpenter", Carpenter, 1.3f},
    {"Heron", BeautyParlour, 1.3f},      {"Craft", Smithy, 1.3f},     {"Laboratory", Laboratory, 1.3f},
    {"Aquarium", Aquarium, 1.3f, kSand}, {"House", Home, 1.3f},
};

// Flagstones lead from the street to the door.
Clay Plot(Cells area, const Kind& kind) {
  Clay plot = Slab(area, kind.ground);
  for (float z = area.Depth / 2 - 0.4f; z > 1; z -= 0.55f) plot.Box({1.1f, 0.08f, 0.44f}, {0, 0, z}, kCream, 0);
  return plot;
}

}  // namespace

Figure MakeBuilding(std::string_view name, Cells area, int grade) {
  const Kind& kind = EntryFor(name, kKinds);
  Body body = kind.body(grade);
  Vector3 summit = Summit(body.Shape);
  Figure building = Standing(name, Plot(area, kind), std::move(body.Shape));
  if (body.Front) {
    // The game turns the door about the door's own origin, so that is at the hinges.
    building.Part("DRT").Add({.Name = "Door",
                              .Shape = Clay().Add(DoorLeaf(body.LeafColor), -kHinge),
                              .Position = kHinge + Vector3(0, 0, *body.Front),
                              .Components = "<Door/>"});
  }
  // The colliders are narrower above, or a finger would not reach the things behind the roof.
  const Vector3 bulk{area.Width - 0.8f, summit.y * 0.4f, area.Depth - 0.4f - kind.forecourt};
  const Vector3 middle{0, 0, (0.4f - kind.forecourt) / 2};
  building.Add(Obstacle(bulk, middle));
  building.Add(Obstacle({bulk.x * 0.5f, bulk.y, bulk.z * 0.5f}, middle + Vector3(0, bulk.y, 0)));
  building.Components += Footprint(area, kind.forecourt > 1 ? 1 : 0);
  if (body.Front) AddLamps(building, {{0, 1.25f, *body.Front + 0.15f}}, 5);
  building.Add(Spot("NestPoint", summit));
  return building;
}

Figure MakeSocket(const Figure& building, Cells area) {
  Figure socket{.Name = building.Name + "_Socket"};
  // People who come out look down the street, and still stand on the building's own plot.
  socket.Add(Spot("BuildingEntry", {0, 0, area.Depth / 2 - 0.5f})).Components =
      R"(<OutdoorSpawnPoint spotType="BuildingEntry"/>)";
  if (Says(building.Name, "Aquarium")) {
    float top = Summit(building.Whole()).y;
    socket.Add(Spot("Position_ExclamationMark", {0, top + 0.5f, 0}));
    socket.Add(Spot("Aqua_Social_Position_River", {area.Width * 0.34f, 3.4f, 0}));
    socket.Add(Spot("Aqua_Social_Position_Sea", {-area.Width * 0.34f, 3.4f, 0}));
  }
  return socket;
}

}  // namespace standins::town
