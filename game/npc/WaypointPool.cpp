/*
 * Stores paths by number and keeps two indexes under a key made of a room prefix and a group name:
 * all paths of the group, and its free paths by level. Get() and GetRandom() lend a path by taking
 * its number out of a free set. Release() finds the group through the first index, which lending
 * leaves alone, and puts the number back. The three containers have to change together, because
 * numbers found in the sets are looked up in `waypoints` without a check.
 */
#include "game/npc/WaypointPool.h"

#include "game/data/grid/Grid.h"
#include "game/foundation/containers/Sequence.h"
#include "game/world/grid/GridSystem.h"
#include "game/world/helpers/MathFunctions.h"

#include <algorithm>

// Room 12 gives "I12_", so its group "shop" has the key "I12_shop". Outdoors the key is the bare
// group name.
std::string WaypointPool::GetWaypointGroupPrefix(std::int32_t interiorRefID) {
  return interiorRefID == 0 ? std::string() : "I" + std::to_string(interiorRefID) + "_";
}

// Returns whether `key` consists of `prefix` and one of `groupIDs`.
static bool Names(std::string_view key, const std::string& prefix, const std::vector<std::string>& groupIDs) {
  // The rest of the key must equal a group name in full. With the empty outdoor prefix, "I12_shop"
  // therefore does not match the group "shop".
  if (!key.starts_with(prefix)) return false;
  return std::ranges::find(groupIDs, key.substr(prefix.size())) != groupIDs.end();
}

void WaypointPool::Add(const std::string& groupID, std::int32_t interiorRefID, std::int32_t id,
                       std::vector<engine::Vector3> data) {
  std::string key = GetWaypointGroupPrefix(interiorRefID) + groupID;
  auto path = std::make_shared<Waypoints>();
  path->waypointID = nextID++;
  path->interiorRefID = interiorRefID;
  path->id = id;
  path->data = std::move(data);
  groupIDSet[key].insert(path->waypointID);
  // Nothing here sets `level`, so a new path goes into the set of its default level, 0.
  groupFreeSet[key][path->level].insert(path->waypointID);
  waypoints.Add(path->waypointID, path);
}

std::shared_ptr<Waypoints> WaypointPool::Lend(std::set<std::int32_t>& free, std::int32_t waypointID) {
  // `waypointID` is a copy. The caller's number lives in the set itself and is gone after this
  // line.
  free.erase(waypointID);
  return waypoints.At(waypointID);
}

std::shared_ptr<Waypoints> WaypointPool::Get(std::int32_t interiorRefID, const std::vector<std::string>& groupIDs,
                                             std::int32_t level, std::int32_t id) {
  std::string prefix = GetWaypointGroupPrefix(interiorRefID);
  for (auto& [key, levels] : groupFreeSet) {
    if (!Names(key, prefix, groupIDs)) continue;
    // Tries the highest permitted level first. A level of 7 is cut to 4, the last index of the
    // array, and a negative level finds nothing.
    for (int i = std::min(level, MaxLevel - 1); i >= 0; --i) {
      auto found = std::ranges::find_if(levels[i], [&](int path) { return waypoints.At(path)->id == id; });
      if (found != levels[i].end()) return Lend(levels[i], *found);
    }
  }
  return nullptr;
}

std::shared_ptr<Waypoints> WaypointPool::GetRandom(std::int32_t interiorRefID, const std::vector<std::string>& groupIDs,
                                                   std::int32_t level, bool validOnly) {
  std::string prefix = GetWaypointGroupPrefix(interiorRefID);
  std::vector<std::set<std::int32_t>*> sets;
  int total = 0;
  for (auto& [key, levels] : groupFreeSet) {
    if (!Names(key, prefix, groupIDs)) continue;
    for (int i = 0; i <= std::min(level, MaxLevel - 1); ++i) {
      sets.push_back(&levels[i]);
      total += static_cast<int>(levels[i].size());
    }
  }
  if (total == 0) return nullptr;

  // The more free paths a set has, the more likely it is drawn.
  int draw = Random().Next(total);
  // With sets of 2, 0 and 3 paths, `total` is 5. A draw of 2 becomes 0 after the first set, stays
  // 0 at the empty one and falls to -3 at the third, which is chosen. An empty set cannot be
  // chosen.
  auto set = std::ranges::find_if(sets, [&](auto* free) { return (draw -= static_cast<int>(free->size())) < 0; });
  std::vector<std::int32_t> paths((*set)->begin(), (*set)->end());
  Shuffle(paths);
  // The preference applies within the drawn set. If all its paths are invalid, one of them is lent
  // anyway.
  auto valid = std::ranges::find_if(paths, [&](int path) { return !validOnly || !waypoints.At(path)->invalid; });
  return Lend(**set, valid == paths.end() ? paths.front() : *valid);
}

void WaypointPool::Release(std::int32_t waypointID) {
  for (auto& [key, ids] : groupIDSet) {
    // Releasing a free path again changes nothing, since the number is already in the set.
    if (ids.contains(waypointID)) return void(groupFreeSet[key][waypoints.At(waypointID)->level].insert(waypointID));
  }
}

bool WaypointPool::IsWaypointInGroup(std::int32_t waypointID, std::int32_t interiorRefID,
                                     const std::vector<std::string>& groupIDs, std::int32_t id) const {
  std::string prefix = GetWaypointGroupPrefix(interiorRefID);
  return std::ranges::any_of(groupIDSet, [&](auto& group) {
    return Names(group.first, prefix, groupIDs) && group.second.contains(waypointID) &&
           (id == 0 || waypoints.At(waypointID)->id == id);
  });
}

// `nextID` goes on counting, so a number released after this matches no group instead of freeing a
// new path.
void WaypointPool::Clear() {
  waypoints.clear();
  groupIDSet.clear();
  groupFreeSet.clear();
}

void WaypointPool::ClearInterior(std::int32_t interiorRefID) {
  if (interiorRefID == 0) return Clear();
  std::string prefix = GetWaypointGroupPrefix(interiorRefID);
  std::vector<std::string> keys;
  for (auto& [key, ids] : groupIDSet) {
    if (!key.starts_with(prefix)) continue;
    for (std::int32_t path : ids) waypoints.Remove(path);
    // The keys are collected first, because removing entries inside the loop would disturb it.
    keys.push_back(key);
  }
  for (const std::string& key : keys) {
    groupIDSet.Remove(key);
    groupFreeSet.Remove(key);
  }
}

void WaypointPool::CheckValidityAll(std::int32_t interiorRefID) {
  if (interiorRefID != 0) return;
  for (auto& [waypointID, path] : waypoints) {
    // Paths with more than three points lead along roads, so they are not checked.
    if (path->interiorRefID != 0 || path->data.empty() || path->data.size() > 3) continue;
    // Written in both directions, so a path becomes valid again once its points are clear.
    path->invalid = !std::ranges::all_of(path->data, [](auto& point) { return IsValidPoint(true, point); });
  }
}

bool WaypointPool::IsValidPoint(bool isOutdoor, const engine::Vector3& point) {
  const Grid* grid = GridSystem::Instance().GetGrid(isOutdoor, MathFunctions::GetGridPosByLogicPos({point.x, point.y}));
  // A point without a grid cell counts as free.
  return !grid || !grid->HasOccupant();
}
