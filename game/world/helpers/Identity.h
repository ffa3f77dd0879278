#pragma once

#include "engine/reactive/ReactiveValue.h"
#include "engine/scene/Component.h"
#include "game/foundation/grid/InstanceID.h"

#include <string>

// Tells which tree, building or neighbour of the town a scene object shows.
class Identity final : public engine::Component {
 public:
  // An undefined one for an object that shows nothing of the town.
  static InstanceID Of(const engine::SceneObject* object);

  void Set(const InstanceID& id, std::int32_t designId);
  // Follows an identifier that changes: a new building gets its number from the server when it already stands there.
  // Ends when the component is set anew (scene objects serve again) or destroyed.
  void Set(const engine::ReactiveValue<InstanceID>& id, std::int32_t designId);

  const InstanceID& ID() const { return instanceID; }
  // The name that players see.
  std::string GetUIName() const;

  InstanceID instanceID;
  std::int32_t refID = 0;  // the object's key in its design table
  std::string objectTag;

 private:
  engine::Subscription following_;
};
