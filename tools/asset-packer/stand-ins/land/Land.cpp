#include "engine/platform/formats/Image.h"
#include "tools/asset-packer/stand-ins/Filler.h"
#include "tools/asset-packer/stand-ins/StandIns.h"
#include "tools/asset-packer/stand-ins/land/Fixtures.h"
#include "tools/asset-packer/stand-ins/land/Layout.h"
#include "tools/asset-packer/stand-ins/land/Map.h"
#include "tools/asset-packer/stand-ins/land/Scenery.h"
#include "tools/asset-packer/stand-ins/land/Terrain.h"
#include "tools/asset-packer/stand-ins/town/Fittings.h"

#include <fmt/format.h>

#include <algorithm>
#include <cmath>
#include <optional>
#include <span>
#include <stdexcept>

namespace standins {
namespace {

using namespace land;

// A thing that stands on the land from the start: its place in a town and on the guild's land, and the distance that
// plants keep from it.
struct Fixture {
  Figure (*make)();
  std::optional<Vector2> inTown, onGuildLand;
  float room = 3;
};
constexpr std::nullopt_t kNowhere = std::nullopt;
constexpr Vector2 kDeliveryPot{-18, -27.5f};
constexpr Fixture kFixtures[] = {
    {MakePier, kPierEnd, kPierEnd},
    {MakeBridge, kBridge, kBridge, 5},
    {MakeRailroad, Vector2{kRailX, 0}, Vector2{kRailX, 0}},
    {MakePond, kPond, kPond, 5},
    {MakePondStand, Vector2{-84, -44}, kNowhere},
    {MakeDeliveryPot, kDeliveryPot, kNowhere, 4},
    {MakeNameSign, Vector2{5, -27.5f}, kNowhere},
    {MakeFameStatue, Vector2{-6, -27}, kNowhere},
    {MakeAchievementStatue, Vector2{-11, -27}, kNowhere},
    {MakeOrderBoard, Vector2{26, -4}, kNowhere},
    {MakeRoadShop, Vector2{31, -4}, kNowhere},
    {MakeNewsStand, Vector2{35, -4}, kNowhere},
    {MakeClock, Vector2{-26, -3}, Vector2{-9, -3}},
    {MakePacking, Vector2{-30, -4}, kNowhere},
    {MakeArtifactMixer, Vector2{5, 27}, kNowhere},
    {MakeMasterHouse, Vector2{13, 28}, kNowhere},
    {MakeTent, Vector2{-6, 29}, kNowhere},
    {MakeBalloon, Vector2{-24, 31}, kNowhere},
    {MakeGuildHouse, Vector2{52, -7}, Vector2{0, -8}, 6},
    // The board stands in front of the guild's house, because shortcuts lead players to the house.
    {MakeGuildBoard, Vector2{49.6f, -3.6f}, Vector2{2.4f, -4.6f}},
    {MakePuzzleBoard, Vector2{58, -4}, Vector2{-6, -4}},
    {MakeLandingPort, Vector2{53, 6}, Vector2{12, -8}, 4},
    {MakeGuildFlag, Vector2{47, 3}, Vector2{10.5f, 3}},
    {MakeGuildWarehouse, kNowhere, Vector2{-17, -7}, 5},
    {MakeMeetingRoom, kNowhere, Vector2{28, -7}, 5},
    {MakeActivityBoard, kNowhere, Vector2{-12, -4}},
};

// The fields in which the component "Ground" refers to things on the map, with the names of these things.
constexpr std::pair<const char*, std::string_view> kGroundProps[] = {{"guildHouse", "GuildHouse"},
                                                                     {"hotAirBalloon", "HotAirBalloon"},
                                                                     {"orderBoard", "OrderBoard"},
                                                                     {"roadShop", "RoadShop"},
                                                                     {"deliveryPot", "DeliveryPot"},
                                                                     {"fameStatue", "FameStatue"},
                                                                     {"achievementStatue", "AchievementStatue"},
                                                                     {"puzzleBoard", "PuzzleBoard"},
                                                                     {"artifactMixer", "ArtifactMixer"},
                                                                     {"guildBoard", "GuildBoard"}};

// The places for a town's field slots. The slots of each type take the places of their type in order.
constexpr Vector2 kSites[] = {{30, -14}, {-27, 20}, {-27, 9}, {27, 12}};
constexpr Vector2 kBeach[] = {{10, -29}, {13, -30}, {16, -31}, {19, -30}, {22, -31}, {25, -31}};
constexpr Vector2 kHideouts[] = {{-35, 20}, {35, 20}, {-21, 27}};
constexpr Vector2 kHaunts[] = {{-34, -22}, {20, 23}, {-14, 28}};
struct Slots {
  const char *type, *group, *component;
  std::span<const Vector2> places;
};
constexpr Slots kSlots[] = {
    {"Site", "Site", "FieldSlot", kSites},
    {"WildShellfish", "Shellfish", "FieldSlot", kBeach},
    {"TreasureBox", "TreasureBox", "FieldSlot", kHideouts},
    {"WildAnimal", "Animal", "AnimalSlot", kHaunts},
};

// The places where people appear, and those that the game points to.
constexpr std::pair<const char*, Vector2> kSpawnPoints[] = {{"TownEntry", {0, -1}}, {"StationEntry", {0, -28}}};
constexpr std::pair<const char*, Vector2> kSpots[] = {
    {"AdvertLetter", {-3, -1}}, {"BrandPet", {5, 13}}, {"FishingGuide", {-44, -14}}, {"InstallGuide", {-16, 12}}};
// Places that lessons use. No plants grow around them.
constexpr Vector2 kLessons[] = {{4, 52}, {-61, -48.3f}, {-86, -44}, {-91, -36}};

bool IsTaken(Vector2 place) {
  auto isNear = [&](std::optional<Vector2> other, float room) { return other && Distance(*other, place) < room; };
  bool isAtPier = std::abs(place.x - kPierEnd.x) < 3 && place.y > kPierEnd.y - 4 && place.y < kPierEnd.y + 12;
  bool isAtDragons = isNear(kDeliveryPot - Vector2(6.5f, 0), 5);
  return isAtPier || isAtDragons || isNear(kUptown, kUptownReach + 1) ||
         std::ranges::any_of(kLessons, [&](Vector2 lesson) { return isNear(lesson, 3); }) ||
         std::ranges::any_of(kBeach, [&](Vector2 slot) { return isNear(slot, 2); }) ||
         std::ranges::any_of(kFixtures, [&](const Fixture& one) { return isNear(one.inTown, one.room); });
}

// Limits of the camera. It can be dragged as far as the railroad at first, and beyond it once the crossing is open.
constexpr const char* kCameraLimits = R"(<TraitOutdoorCamera>
  <rangeXLocked enable="true" min="-90" max="42"/> <rangeYLocked enable="true" min="-62" max="58"/>
  <rangeXUnlocked enable="true" min="-90" max="70"/> <rangeYUnlocked enable="true" min="-62" max="58"/>
  <rangeXLockedOfBirdsEye enable="true" min="-75" max="30"/> <rangeYLockedOfBirdsEye enable="true" min="-50" max="45"/>
  <rangeXUnlockedOfBirdsEye enable="true" min="-75" max="55"/>
  <rangeYUnlockedOfBirdsEye enable="true" min="-50" max="45"/>
</TraitOutdoorCamera>)";

// Makes the ground that all maps share.
Figure MakeBareGround() {
  Figure ground{.Parts = {MakeTerrain(), MakeWater(), MakeCurrents()}};
  ground.Components += kCameraLimits;
  ground.Add({.Name = "offset"}).Add({.Name = "_Scripted Props"});
  for (auto& [name, place] : kSpawnPoints) {
    Figure& point = ground.Add(town::Spot(name, At(place)));
    point.Tag = "EditorObject";
    point.Components = fmt::format(R"(<OutdoorSpawnPoint spotType="{}"/>)", name);
  }
  Figure& spots = ground.Add({.Name = "Spots"});
  std::string positions;
  for (auto& [name, place] : kSpots) {
    spots.Add(town::Spot(name, At(place)));
    positions += fmt::format(R"(positionFor{}="{} {}" )", name, place.x, place.y);
  }
  ground.Components += fmt::format(
      R"(<Ground trainSocket="{0}/Pier/TrainSocket" trainSocket2="{0}/Pier/TrainSocket2" )"
      R"(trainPlatformSocket="{0}/Pier/TrainPlatformSocket" pond="{0}/Pond" trainStation="{0}/TrainStation" bridgeMain="{0}/Bridge" )"
      R"(bridgesBroken="{0}/Bridge/Broken" bridgesUnbroken="{0}/Bridge/Unbroken" waterFlowPath="Currents/Flow/0" )"
      R"(riverPath="Currents/River/0, Currents/River/1" seaPath="Currents/Sea/0, Currents/Sea/1" {1}/>)",
      "offset/_Scripted Props", positions);

  // Each lantern hangs from the arm of its post.
  std::vector<Vector3> lanterns;
  for (Vector2 post : kLamps) lanterns.push_back(At(post + Vector2(0.47f, 0.17f), 1.8f));
  for (float side : {-1.0f, 1.0f}) lanterns.push_back(At(kPierEnd + Vector2(side * 2, 0.3f), 1.9f));
  town::AddLamps(ground.Add({.Name = "Lamps"}), lanterns, 6);
  return ground;
}

// Adds the ground of a map with the things that stand on it, and the map's layers of cells.
void AddLand(Filler& filler, Figure ground, std::string name, const std::string& map,
             std::optional<Vector2> Fixture::* where) {
  ground.Name = std::move(name);
  Figure& fixtures = ground.Part("offset/_Scripted Props");
  for (const Fixture& fixture : kFixtures) {
    if (fixture.*where) fixtures.Add(fixture.make()).Position = At(*(fixture.*where));
  }
  std::string fields;
  for (auto [field, prop] : kGroundProps) {
    if (std::ranges::count(fixtures.Parts, prop, &Figure::Name))
      fields += fmt::format(R"( {}="offset/_Scripted Props/{}")", field, prop);
  }
  ground.Components.insert(ground.Components.find("<Ground ") + std::string_view("<Ground").size(), fields);
  filler.AddTemplate("World", ground);

  std::vector<Vector2> kept(std::begin(kHideouts), std::end(kHideouts));
  kept.insert(kept.end(), std::begin(kHaunts), std::end(kHaunts));
  for (const auto& layer : MakeMapLayers(fixtures.Parts, kept))
    filler.AddFile("GameData", fmt::format("Maps/Map{}.{}.bytes", map, layer.first), [layer] { return layer.second; });
}

// Makes an object for each field slot of a town. The game finds a site by the number of its design, and all others by
// the number of their slot.
Figure MakeSlots(std::string name, const std::vector<Row>& rows, int town) {
  Figure all{.Name = std::move(name)};
  for (const Slots& slots : kSlots) {
    Figure& group = all.Add({.Name = slots.group});
    for (const Row& row : rows) {
      if (row.Name != slots.type || row.Number("TownID") != town) continue;
      if (group.Parts.size() == slots.places.size())
        throw std::runtime_error(fmt::format("The land has no place for field slot {}.", row.Id));
      std::string number =
          row.Name == "Site" ? std::to_string(row.Number("ReferenceID")) : fmt::format("{:03}", row.Id);
      group.Add(town::Spot(number, At(slots.places[group.Parts.size()]))).Components =
          fmt::format(R"(<{} slotIndex="{}"/>)", slots.component, row.Id);
    }
  }
  return all;
}

}  // namespace

void FillLand(Filler& filler) {
  const Figure bare = MakeBareGround();
  for (const Row& town : filler.Rows("Town", "Name")) {
    std::string map = fmt::format("{:02}", town.Number("MapNo"));
    AddLand(filler, bare, "ground" + map, map, &Fixture::inTown);
    filler.AddTemplate("World", MakeSlots("FieldSlot_nft" + map, filler.Rows("FieldSlot", "Type"), town.Id));
  }
  AddLand(filler, bare, "ground_alliance", "Alliance", &Fixture::onGuildLand);
  filler.AddTemplate("World", MakeSlots("FieldSlot_nft", {}, 0));

  Figure scenery = MakeScenery(IsTaken);
  scenery.Name = "ground_deco_nft";
  filler.AddTemplate("World", scenery);
  filler.AddTemplate("World", MakeFerry("Train_MyTown", kRed));
  filler.AddTemplate("World", MakeFerry("Train_OtherTown", kBlue));

  filler.AddPicture("World", "Land/Grain", PaintGrain);
  filler.AddPicture("World", "Land/Ripples", PaintRipples);
  filler.AddPicture("World", "Land/Dot", PaintDot);
}

}  // namespace standins
