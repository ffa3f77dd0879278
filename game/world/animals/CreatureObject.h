#pragma once

#include "engine/platform/Log.h"
#include "engine/routine/Routine.h"
#include "game/foundation/scene/GOAction.h"
#include "game/world/objects/OverlayObject.h"

#include <string_view>

// A creature in the scene, and the base of the pets. (The beginning of it.)
class CreatureObject : public OverlayObject {
 public:
  void SetAnimWalk(std::string_view /*clip*/, float /*walkSpeed*/) { engine::Pending("CreatureObject.SetAnimWalk"); }
  void MoveTo(float /*x*/, float /*y*/, GOAction<>::Pointer /*stopHandler*/) {
    engine::Pending("CreatureObject.MoveTo");
  }
  void ChangeState(engine::Routine /*routine*/, int /*tag*/) { engine::Pending("CreatureObject.ChangeState"); }
  float PlayAnimation(std::string_view /*clip*/, float /*normalizedTime*/) {
    engine::Pending("CreatureObject.PlayAnimation");
    return 0;
  }
  engine::SceneObject* EquipSocketItem(std::string_view /*socketName*/, int /*bundleNumber*/,
                                       std::string_view /*resName*/) {
    engine::Pending("CreatureObject.EquipSocketItem");
    return nullptr;
  }
  // Of the idle clip that plays; 0 is the usual one.
  int IdleIndex() const { return idleIndex; }

 private:
  int idleIndex = 0;
};
