#pragma once

#include "engine/reactive/ReactiveValue.h"
#include "engine/scene/Component.h"
#include "game/foundation/grid/InstanceID.h"

#include <string>

// Tells which thing or character of the town a scene object shows.
class Identity final : public engine::Component {
 public:
  // Returns an undefined id if the object shows nothing of the town.
  static InstanceID Of(const engine::SceneObject* object);

  void Set(const InstanceID& id, std::int32_t designId);
  // Follows an identifier that changes: a new building stands in the town before the server gives it a number. Ends
  // when Set() is called again, because scene objects are reused, or when the component is destroyed.
  void Set(const engine::ReactiveValue<InstanceID>& id, std::int32_t designId);

  const InstanceID& ID() const { return instanceID; }
  // Returns the name of the player or NPC that the object shows, or "Unnamed".
  std::string GetUIName() const;

  InstanceID instanceID;
  std::int32_t refID = 0;  // the object's number in its design table
  std::string objectTag;

 private:
  engine::Subscription following_;
};
