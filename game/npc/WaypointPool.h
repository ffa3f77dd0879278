#pragma once

#include "engine/math/Vector.h"
#include "engine/thrift/OrderedMap.h"

#include <array>
#include <cstdint>
#include <memory>
#include <set>
#include <string>
#include <string_view>
#include <vector>

// A path that is drawn into a map for the townsfolk to walk.
struct Waypoints {
  std::int32_t waypointID = 0;     // in the pool
  std::int32_t interiorRefID = 0;  // the kind of room that it is drawn into; 0 outdoors
  std::int32_t id = 0;             // in its group; 0 when the map gives it none
  std::int32_t level = 0;
  std::vector<engine::Vector3> data;  // x and y on the ground
  bool invalid = false;               // something stands on it
};

// Lends the paths of the town that is shown to the townsfolk, so that no two of them walk the same one. Paths belong to
// groups by name, and each room has groups of its own.
class WaypointPool {
 public:
  static constexpr int MaxLevel = 5;

  void Add(const std::string& groupID, std::int32_t interiorRefID, std::int32_t id, std::vector<engine::Vector3> data);

  // Lends a certain path of one of the groups, up to a level; nothing when none is free.
  std::shared_ptr<Waypoints> Get(std::int32_t interiorRefID, const std::vector<std::string>& groupIDs,
                                 std::int32_t level, std::int32_t id);
  // Lends any path. With validOnly, one on which something stands only when the draw leaves no other.
  std::shared_ptr<Waypoints> GetRandom(std::int32_t interiorRefID, const std::vector<std::string>& groupIDs,
                                       std::int32_t level, bool validOnly);
  void Release(std::int32_t waypointID);
  // Any path of the groups will do when id is 0.
  bool IsWaypointInGroup(std::int32_t waypointID, std::int32_t interiorRefID, const std::vector<std::string>& groupIDs,
                         std::int32_t id) const;

  void Clear();
  // With 0, everything.
  void ClearInterior(std::int32_t interiorRefID);

  // Looks where something stands on the short paths outdoors.
  void CheckValidityAll(std::int32_t interiorRefID);
  static bool IsValidPoint(bool isOutdoor, const engine::Vector3& point);

  static std::string GetWaypointGroupPrefix(std::int32_t interiorRefID);

 private:
  using Free = std::array<std::set<std::int32_t>, MaxLevel>;  // by level

  std::shared_ptr<Waypoints> Lend(std::set<std::int32_t>& free, std::int32_t waypointID);

  engine::OrderedMap<std::int32_t, std::shared_ptr<Waypoints>> waypoints;
  engine::OrderedMap<std::string, std::set<std::int32_t>> groupIDSet;
  engine::OrderedMap<std::string, Free> groupFreeSet;
  std::int32_t nextID = 1;
};
