/*
 * Finds the waypoint file that goes with the shown town and puts its routes into the pool.
 * LoadWaypoints() fetches the text, one ReadWaypoints() parses it, and the other adds the routes
 * under the number of the current interior. Unreadable input is signalled with
 * std::invalid_argument, which Attempt() turns into a warning, so one bad route does not keep the
 * others out.
 */
#include "engine/scene/TextAsset.h"
#include "game/core/GameManager.h"
#include "game/core/assets/ResourceHelper.h"
#include "game/data/DataManager.h"
#include "game/data/town/TownData.h"
#include "game/data/town/WorldSceneData.h"
#include "game/foundation/Debug.h"
#include "game/npc/NPCManager.h"
#include "game/npc/behaviortree/XMLReader.h"

#include <cmath>

namespace {

// The order of the tests matters: a negative town number wins over the land check, and the map
// type counts only if neither applies. Map type 3 gives "Maps/Map03.Npc.xml".
std::string RouteFileOf(const TownData& town) {
  if (town.TownRefID < 0) return "Maps/MapAlliance.Npc.xml";
  if (town.IsNftLand()) return "Maps/NFTLand.Npc.xml";
  return fmt::format("Maps/Map{:02}.Npc.xml", GameManager::GetMapType());
}

float CoordinateOf(const XMLReader::XMLNode& point, std::string_view name) {
  // NAN as the default lets the test below reject a missing attribute and an infinite value alike.
  float value = point.GetAttributeAsFloat(name, NAN);
  if (!std::isfinite(value)) throw std::invalid_argument(fmt::format("line {}: the point has no {}", point.line, name));
  return value;
}

std::vector<engine::Vector3> PointsOf(const XMLReader::XMLNode& route) {
  if (route.children.empty()) throw std::invalid_argument(fmt::format("line {}: the route has no points", route.line));
  std::vector<engine::Vector3> points;
  for (auto& point : route.children) {
    points.push_back({CoordinateOf(*point, "X"), CoordinateOf(*point, "Y"), CoordinateOf(*point, "Z")});
  }
  return points;
}

}  // namespace

void NPCManager::LoadWaypoints() {
  const DataManager& data = DataManager::Instance();
  if (!data.IsOutdoor() || !data.Town) return;
  std::string name = RouteFileOf(*data.Town);
  auto file = ResourceHelper::Load<engine::TextAsset>(E_BUNDLE_TYPE::GameData, -1, name);
  if (!file) return DCon::LogWarning("Cannot load resource: Name=" + name);
  ReadWaypoints(*file->Bytes, name);
}

// Runs `step`. If it throws std::invalid_argument, logs a warning with the file's name.
static void Attempt(std::string_view fileName, auto step) {
  try {
    step();
  } catch (const std::invalid_argument& error) {
    DCon::LogWarning("{}, {}", fileName, error.what());
  }
}

void NPCManager::ReadWaypoints(std::string_view text, std::string_view fileName) {
  XMLReader reader;
  Attempt(fileName, [&] { reader.Parse(text); });
  ReadWaypoints(reader, fileName);
}

void NPCManager::ReadWaypoints(const XMLReader& reader, std::string_view fileName) {
  std::int32_t room = DataManager::Instance().GetWorldScene().InteriorRefID;
  for (auto& route : reader.GetRootNode().children) {
    Attempt(fileName, [&] {
      // The arguments are evaluated before Add() runs, so a route with an unreadable point never
      // reaches the pool.
      waypointPool.Add(route->GetAttribute("Group", {}, "fixed"), room, route->GetAttributeAsInt("ID"),
                       PointsOf(*route));
    });
  }
  waypointPool.CheckValidityAll(room);
}
