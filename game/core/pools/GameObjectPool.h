#pragma once

#include "engine/scene/SceneObject.h"

#include <cstdint>
#include <deque>
#include <map>
#include <string>
#include <vector>

// Objects of one kind that nobody needs at the moment, kept under the number of what they are: fields, say, or trees.
class GameObjectPool {
 public:
  // So many objects are kept of each number, and so many numbers count as wanted lately. The total is what a compaction
  // leaves; a negative one goes by the other two.
  GameObjectPool(const std::string& poolName, engine::SceneObject* parent, int recentAddedSlotBufferSize,
                 int perSlotObjectLimit, int totalObjectLimit = -1);

  // The one that has waited longest, switched on; nothing when there is none.
  engine::SceneObject* Load(std::uint32_t id);
  // Switches it off and keeps it. False when it was destroyed instead.
  bool Free(std::uint32_t id, engine::SceneObject* object);
  bool Contains(std::uint32_t id) const;

  // Destroys what nobody has wanted lately and what is too much, or everything.
  void CompactPool(bool trashAll);
  // Only when the pool is fairly full.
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
  std::vector<std::uint32_t> rasBuffer_;  // a ring of the numbers that came last; 0 where there is none yet
  std::size_t rasIndex_ = 0;
};
