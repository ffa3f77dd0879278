/*
 * Compares each pair of creatures in the current scene once and reports those whose positions
 * nearly coincide.
 */
#include "tests/game/longday/CreatureFaults.h"

#include "engine/scene/SceneObject.h"
#include "game/core/GameManager.h"
#include "game/world/CachedSceneObjects.h"
#include "game/world/objects/PhysicalObject.h"

#include <fmt/format.h>

#include <cmath>

std::vector<std::string> CreaturesInEachOther() {
  constexpr float kApart = 0.4f, kHigh = 1;
  // One list for both groups, so that an animal is also compared with a person.
  std::vector<const PhysicalObject*> all;
  for (auto& group : {GameManager::Scene->AnimalGroup, GameManager::Scene->CharacterGroup}) {
    if (!group) continue;
    for (auto* creature : group->GetComponentsInChildren<PhysicalObject>()) all.push_back(creature);
  }
  std::vector<std::string> faults;
  for (std::size_t i = 0; i < all.size(); i++) {
    for (std::size_t j = 0; j < i; j++) {
      engine::Vector3 a = all[i]->object->Position(), b = all[j]->object->Position();
      // A pair is a fault only within both limits: a creature 0.3 away but 1.5 higher is none.
      if (std::hypot(a.x - b.x, a.z - b.z) > kApart || std::abs(a.y - b.y) > kHigh) continue;
      faults.push_back(fmt::format("{} stands inside {} at {:.1f}, {:.1f}", all[i]->object->Name(),
                                   all[j]->object->Name(), a.x, a.z));
    }
  }
  return faults;
}
