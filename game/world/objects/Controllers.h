#pragma once

#include "game/core/events/WorldEventManager.h"
#include "game/foundation/containers/KVList.h"

#include <memory>

// What every manager does with its list of HolderControllers.
namespace Controllers {

template <class Key, class Controller>
using List = KVList<Key, std::shared_ptr<Controller>>;

// The controller of what the player has been placing, taken out of the list: the server has accepted it, and it goes on
// under its real number. Nothing when there is none of that kind.
template <class Kind, class Key, class Controller>
std::shared_ptr<Kind> TakePreview(List<Key, Controller>& all, const std::type_identity_t<Key>& previewKey) {
  auto preview = std::dynamic_pointer_cast<Kind>(all.Find(previewKey));
  if (preview) all.Remove(previewKey);
  return preview;
}

template <class Key, class Controller>
void Despawn(List<Key, Controller>& all, const std::type_identity_t<Key>& key) {
  auto controller = all.Find(key);
  if (!controller) return;
  controller->Remove();
  all.Remove(key);
}

template <class Key, class Controller>
void DespawnAll(List<Key, Controller>& all) {
  for (const auto& [key, controller] : all) controller->Remove();
  all.Clear();
}

// For a manager's constructor: whenever the player steps out of a building, what has changed meanwhile is shown.
template <class Key, class Controller>
void ResetPhysicsOutdoors(List<Key, Controller>& all) {
  auto reset = [&all] {
    for (const auto& [key, controller] : all) controller->ResetPhysics();
  };
  WorldEventManager::Instance().OnResetPhysicsOutdoorsAsObservable().Subscribe(reset).ForTheProcess();
}

}  // namespace Controllers
