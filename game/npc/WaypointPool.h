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
  std::int32_t waypointID = 0;     // the path's number in the pool
  std::int32_t interiorRefID = 0;  // the design of the room that the path lies in; 0 outdoors
  std::int32_t id = 0;             // the path's number in its group; 0 if the map gives none
  std::int32_t level = 0;
  std::vector<engine::Vector3> data;  // x and y are positions on the ground
  bool invalid = false;               // CheckValidityAll() has found something on the path
};

// The paths of the current town. Each can be lent to one of the townsfolk at a time, so that no two of them walk the
// same path. Paths belong to named groups, and each room has groups of its own.
class WaypointPool {
 public:
  static constexpr int MaxLevel = 5;

  void Add(const std::string& groupID, std::int32_t interiorRefID, std::int32_t id, std::vector<engine::Vector3> data);

  // Lends the free path with this `id` in one of the groups, if its level is not above `level`. Returns nullptr if
  // there is none.
  std::shared_ptr<Waypoints> Get(std::int32_t interiorRefID, const std::vector<std::string>& groupIDs,
                                 std::int32_t level, std::int32_t id);
  // Lends a random free path of the groups, if its level is not above `level`. Returns nullptr if there is none. If
  // `validOnly` is true, prefers paths on which nothing stands.
  std::shared_ptr<Waypoints> GetRandom(std::int32_t interiorRefID, const std::vector<std::string>& groupIDs,
                                       std::int32_t level, bool validOnly);
  void Release(std::int32_t waypointID);
  // If `id` is 0, any path of the groups matches.
  bool IsWaypointInGroup(std::int32_t waypointID, std::int32_t interiorRefID, const std::vector<std::string>& groupIDs,
                         std::int32_t id) const;

  void Clear();
  // Removes the room's paths, or all paths if `interiorRefID` is 0.
  void ClearInterior(std::int32_t interiorRefID);

  // Marks outdoor paths of up to three points as invalid if something stands on a point. Does nothing for a room.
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
