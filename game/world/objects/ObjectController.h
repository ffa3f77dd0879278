#pragma once

#include "engine/reactive/ReactiveValue.h"
#include "engine/scene/Ref.h"
#include "game/foundation/LockableBase.h"
#include "game/foundation/grid/InstanceID.h"

#include <memory>

// Stands for one thing of a town or a room. It stays while the thing's scene object is destroyed and created again. The
// manager of its kind owns it by std::shared_ptr. Its lock prevents a second request about the thing. It can own
// guarded callbacks, which end when it is despawned.
class ObjectController : public LockableBase,
                         public engine::Watchable,
                         public std::enable_shared_from_this<ObjectController> {
 public:
  ObjectController() = default;
  explicit ObjectController(const InstanceID& id) : ControllerID(id) {}

  const InstanceID& ID() const { return ControllerID.Value(); }
  void SetID(const InstanceID& id) { ControllerID = id; }

  // Updates the scene object after the player has gone indoors or outdoors.
  virtual void ResetPhysics() {}

  // The scene object's Identity follows this id.
  engine::ReactiveValue<InstanceID> ControllerID;
  bool Loaded = false;  // the scene object exists
};
