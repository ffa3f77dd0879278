#pragma once

#include "engine/scene/SceneObject.h"

#include <cstdint>
#include <deque>
#include <map>
#include <string>
#include <vector>

// Unused objects of one kind, such as fields or trees, which are kept to be used again. Each is stored under the number
// of its design or model.
class GameObjectPool {
 public:
  // Up to `perSlotObjectLimit` objects are kept for each number. The last `recentAddedSlotBufferSize` numbers count as
  // recently used. CompactPool() keeps at most `totalObjectLimit` objects; if that is negative, it is calculated from
  // the other two.
  GameObjectPool(const std::string& poolName, engine::SceneObject* parent, int recentAddedSlotBufferSize,
                 int perSlotObjectLimit, int totalObjectLimit = -1);

  // Activates and returns the object that has been in the pool longest under this number. nullptr if there is none.
  engine::SceneObject* Load(std::uint32_t id);
  // Deactivates the object and keeps it. Returns false if the object was destroyed instead.
  bool Free(std::uint32_t id, engine::SceneObject* object);
  bool Contains(std::uint32_t id) const;

  // Destroys the objects that were not used recently and those above the limit, or all objects if `trashAll` is true.
  void CompactPool(bool trashAll);
  // Compacts the pool if it is more than two thirds full.
  void ScheduledCompactPool();

  int ObjectCount() const { return objectCount_; }
  int LoadCount() const { return loadCount_; }
  int HitCount() const { return hitCount_; }

 private:
  using Slot = std::deque<engine::Ref<engine::SceneObject>>;

  void SetRecentAddedSlot(std::uint32_t id);
  bool IsRecent(std::uint32_t id) const;
  static void DestroyFirst(Slot& slot);

  engine::Ref<engine::SceneObject> container_;
  std::map<std::uint32_t, Slot> freeObjects_;
  int perSlotObjectLimit_, totalObjectLimit_;
  int objectCount_ = 0, loadCount_ = 0, hitCount_ = 0;
  std::vector<std::uint32_t> rasBuffer_;  // a ring of the numbers that were used last; 0 in unused entries
  std::size_t rasIndex_ = 0;
};
