/*
 * Parks freed objects, inactive, below a container object and hands them out again, oldest first.
 * Free() notes the number as recent and Load() does not, so the ring tells CompactPool() which
 * numbers were returned lately. The object count follows the entries in the slots, including those
 * whose object was destroyed meanwhile.
 */
#include "game/core/pools/GameObjectPool.h"

#include "game/world/traits/PoolableComponent.h"
#include "game/world/traits/TraitIgnorePooling.h"

#include <algorithm>

using engine::SceneObject;

GameObjectPool::GameObjectPool(const std::string& poolName, SceneObject* parent, int recentAddedSlotBufferSize,
                               int perSlotObjectLimit, int totalObjectLimit)
    : container_(SceneObject::New(poolName, parent)),
      perSlotObjectLimit_(perSlotObjectLimit),
      totalObjectLimit_(totalObjectLimit),
      rasBuffer_(static_cast<std::size_t>(std::max(recentAddedSlotBufferSize, 0))) {
  // For example, 4 objects for each number and 64 recent numbers give 4 * 32 = 128. The max()
  // leaves room for one full slot if the buffer holds fewer than two numbers.
  if (totalObjectLimit < 0) totalObjectLimit_ = perSlotObjectLimit * std::max(1, recentAddedSlotBufferSize / 2);
}

SceneObject* GameObjectPool::Load(std::uint32_t id) {
  loadCount_++;
  auto found = freeObjects_.find(id);
  if (found == freeObjects_.end() || found->second.empty()) return nullptr;
  hitCount_++;
  objectCount_--;
  SceneObject* object = found->second.front().Get();
  found->second.pop_front();
  if (!object) return nullptr;
  object->SetActive(true);
  for (auto* component : object->GetComponents<PoolableComponent>()) component->SendResourceLoadEvent();
  return object;
}

bool GameObjectPool::Free(std::uint32_t id, SceneObject* object) {
  SetRecentAddedSlot(id);
  Slot& slot = freeObjects_[id];
  if (static_cast<int>(slot.size()) >= perSlotObjectLimit_ || object->GetComponent<TraitIgnorePooling>()) {
    object->Destroy();
    return false;
  }
  for (auto* component : object->GetComponents<PoolableComponent>()) component->SendResourceFreeEvent();
  object->SetActive(false);
  object->EndGuardsOfTree();
  object->SetParent(container_.Get());
  slot.emplace_back(object);
  objectCount_++;
  return true;
}

bool GameObjectPool::Contains(std::uint32_t id) const {
  auto found = freeObjects_.find(id);
  return found != freeObjects_.end() && !found->second.empty();
}

void GameObjectPool::SetRecentAddedSlot(std::uint32_t id) {
  // Only the current entry is compared, so a number can stand in the ring twice. The first number
  // fills entry 0, because the index moves on only from a used entry.
  if (rasBuffer_.empty() || rasBuffer_[rasIndex_] == id) return;
  if (rasBuffer_[rasIndex_] != 0) rasIndex_ = (rasIndex_ + 1) % rasBuffer_.size();
  rasBuffer_[rasIndex_] = id;
}

bool GameObjectPool::IsRecent(std::uint32_t id) const { return std::ranges::count(rasBuffer_, id) > 0; }

void GameObjectPool::DestroyFirst(Slot& slot) {
  if (SceneObject* object = slot.front().Get()) object->Destroy();
  slot.pop_front();
}

void GameObjectPool::CompactPool(bool trashAll) {
  objectCount_ = 0;
  for (auto& [id, slot] : freeObjects_) {
    int kept = 0;
    // Slots are visited by rising number. With a limit of 6 and three recent slots of 4 objects,
    // they keep 4, 2 and 0.
    if (!trashAll && IsRecent(id)) kept = std::min(static_cast<int>(slot.size()), totalObjectLimit_ - objectCount_);
    while (static_cast<int>(slot.size()) > kept) DestroyFirst(slot);
    objectCount_ += kept;
  }
}

void GameObjectPool::ScheduledCompactPool() {
  if (objectCount_ > totalObjectLimit_ * 2 / 3) CompactPool(false);
}
