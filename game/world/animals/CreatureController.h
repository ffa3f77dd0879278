#pragma once

#include "engine/math/Vector.h"
#include "engine/routine/Routine.h"
#include "game/foundation/scene/GOAction.h"
#include "game/world/objects/ObjectController.h"

#include <memory>
#include <string>

class CreatureObject;
class CreatureState;

// Shows a creature in the town and controls it. While `Object` is empty, only the Spawn functions have an effect.
class CreatureController final : public ObjectController {
 public:
  using ObjectController::ObjectController;

  // `Object` stays empty if there is no such model.
  void Spawn(int bundleNumber, const std::string& resName, const std::string& animSetName, bool isOutdoor,
             engine::Vector2 logicPos);
  // For a creature that does not stand on the ground, such as a bird in its nest.
  void SpawnNonPhysics(int bundleNumber, const std::string& resName, const std::string& animSetName, bool isOutdoor,
                       engine::SceneObject* attachPoint, bool attachAsChild);
  void Despawn();
  void ResetPhysics() override;

  void SetAnimIdle(const std::string& clip, bool autoIdle);
  void SetAnimExtraIdle(const std::string& clip);
  void SetAnimWalk(const std::string& clip, float walkSpeed);
  void SetAnimRun(const std::string& clip, float runSpeed, float runThreshold, float walkThreshold);
  void MoveTo(float x, float y, GOAction<>::Pointer stopHandler);
  void SetHeight(float height);
  // Returns the seconds after which the next clip should start.
  float PlayAnimation(const std::string& clip);
  void ChangeState(std::shared_ptr<CreatureState> state);
  void ChangeState(engine::Routine routine, int tag);

  engine::Ref<CreatureObject> Object;

 private:
  bool CreateModel(int bundleNumber, const std::string& resName, const std::string& animSetName, bool isOutdoor);
};
