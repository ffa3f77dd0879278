#pragma once

#include "engine/math/Vector.h"
#include "engine/routine/Routine.h"
#include "game/world/objects/ObjectController.h"

#include <string>

class CreatureObject;

// Brings a creature into the town, and tells it what to do. (The beginning of it.)
class CreatureController final : public ObjectController {
 public:
  using ObjectController::ObjectController;

  // Without such a model Object stays empty.
  void Spawn(int bundleNumber, const std::string& resName, const std::string& animSetName, bool isOutdoor,
             engine::Vector2 logicPos);
  void Despawn();
  void SetAnimIdle(const std::string& clip, bool autoIdle);
  void SetAnimExtraIdle(const std::string& clip);
  // Gives the clip's length.
  float PlayAnimation(const std::string& clip);
  void ChangeState(engine::Routine routine, int tag);

  engine::Ref<CreatureObject> Object;
};
