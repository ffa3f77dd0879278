/*
 * Opens screens as a player would, by selecting a thing in the town.
 */
#include "tests/game/longday/openers/Openers.h"

#include "game/characters/camera/CameraController.h"
#include "game/core/GameManager.h"
#include "game/world/CachedSceneObjects.h"

#include <fmt/format.h>

// Number 0 matches any thing of the kind, and the first active one wins. Throws if there is none.
static engine::SceneObject* FindThing(IdentifierType kind, std::int64_t number) {
  for (auto* thing : AllActive<Identity>()) {
    if (thing->ID().Type() == kind && (number == 0 || thing->ID().No() == number)) return thing->object;
  }
  throw std::runtime_error(fmt::format("There is no {} {}", ToString(kind), number));
}

// The search waits until the opener is called, since the tables are built before any town exists.
Opener ByTouching(IdentifierType kind, std::int64_t number) {
  return [=](std::string_view) {
    engine::SceneObject* thing = FindThing(kind, number);
    GameManager::Scene->CameraController->SetLookAtTarget(thing->Position());  // a player also sees what they touch
    Interface().SelectTarget(thing);
  };
}
