#pragma once

#include "game/core/events/WorldEventManager.h"
#include "game/foundation/containers/KVList.h"

#include <memory>

// Functions that the managers share for their lists of controllers.
namespace Controllers {

template <class Key, class Controller>
using List = KVList<Key, std::shared_ptr<Controller>>;

// Takes the controller of the thing that the player is placing out of the list and returns it, so that it can be added
// again under its real number. Returns nullptr if there is none of this kind.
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

// Call this in a manager's constructor. Whenever the player comes back outdoors, all controllers in the list then
// update their scene objects.
template <class Key, class Controller>
void ResetPhysicsOutdoors(List<Key, Controller>& all) {
  auto reset = [&all] {
    for (const auto& [key, controller] : all) controller->ResetPhysics();
  };
  WorldEventManager::Instance().OnResetPhysicsOutdoorsAsObservable().Subscribe(reset).ForTheProcess();
}

}  // namespace Controllers
