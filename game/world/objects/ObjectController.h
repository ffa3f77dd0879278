#pragma once

#include "engine/reactive/ReactiveValue.h"
#include "engine/scene/Ref.h"
#include "game/foundation/LockableBase.h"
#include "game/foundation/grid/InstanceID.h"

#include <memory>

// Stands for one thing of the town for as long as the town has it, while its scene object comes and goes. It belongs to
// the manager of its kind, by std::shared_ptr. Its lock keeps a second request about the thing from being sent.
// It can own guarded callbacks, which end when it is despawned.
class ObjectController : public LockableBase,
                         public engine::Watchable,
                         public std::enable_shared_from_this<ObjectController> {
 public:
  ObjectController() = default;
  explicit ObjectController(const InstanceID& id) : ControllerID(id) {}

  const InstanceID& ID() const { return ControllerID.Value(); }
  void SetID(const InstanceID& id) { ControllerID = id; }

  // The player has gone from one world into the other.
  virtual void ResetPhysics() {}

  // The scene object's Identity follows it.
  engine::ReactiveValue<InstanceID> ControllerID;
  bool Loaded = false;  // the scene object is there
};
