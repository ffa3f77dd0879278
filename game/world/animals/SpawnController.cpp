/*
 * Holds spawns back in two lists: those that wait for a timer and those that are hidden. When a
 * timer from SpawnAt() fires, the entry leaves the first list and is either spawned or, while the
 * lemur game is open, moved to the second, which UnhideAll() empties by spawning everything in it.
 */
#include "game/world/animals/SpawnController.h"

#include "engine/math/Random.h"
#include "game/ui/framework/UIManager.h"

#include <algorithm>

void SpawnController::SpawnAt(engine::DateTime time, const InstanceID& id, Core::Action<> spawn) {
  // A second call for the same id replaces the earlier timer, so one id cannot spawn twice from
  // this list.
  StopWaiting(id);
  Core::Action<> come = [this, id, spawn] {
    std::erase_if(waiting_, [&](const Waiting& each) { return each.id == id; });
    UIManager::Instance().GetCurrentState() == UIState::LemurGame ? Hide(id, spawn) : spawn();
  };
  waiting_.push_back({id, TimerManager::Instance().RunAt(time, come)});
}

bool SpawnController::StopWaiting(const InstanceID& id) {
  auto found = std::ranges::find(waiting_, id, &Waiting::id);
  if (found == waiting_.end()) return false;
  found->timer.Dispose();
  waiting_.erase(found);
  return true;
}

void SpawnController::Remove(const InstanceID& id) {
  if (!StopWaiting(id)) std::erase_if(hiddens, [&](const Hidden& each) { return each.id == id; });
}

void SpawnController::UnhideAll() {
  // The member is emptied before the first spawn runs, so a spawn that calls Hide() adds to the
  // new list and does not disturb this loop.
  for (const Hidden& hidden : std::exchange(hiddens, {})) hidden.spawn();
}

void SpawnController::Clear() {
  for (Waiting& each : std::exchange(waiting_, {})) each.timer.Dispose();
  hiddens.clear();
}

std::int32_t PopRandomSlot(std::vector<std::int32_t>& emptySlots) {
  if (emptySlots.empty()) return -1;
  auto drawn = emptySlots.begin() + engine::RandomRange(0, static_cast<int>(emptySlots.size()));
  std::int32_t slot = *drawn;
  emptySlots.erase(drawn);
  return slot;
}
