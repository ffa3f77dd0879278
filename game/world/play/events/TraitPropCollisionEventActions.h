#pragma once

#include "engine/scene/Component.h"

#include <string>
#include <vector>

// What walking into a prop can do. Each operation takes an id, and acts once for each entry that has it.

// Plays and stops the touch effects of the prop.
class TraitPropCollisionEventActionTouch final : public engine::Component {
 public:
  struct PropTouch {
    std::string id;
  };
  void Touch(const std::string& id);
  void Untouch(const std::string& id);

  std::vector<PropTouch> touches;
};

// Makes the object a dance floor.
class TraitPropCollisionEventActionZone final : public engine::Component {
 public:
  struct Zone {
    std::string id;
  };
  void ZoneEnter(const std::string& id);
  void ZoneExit(const std::string& id);

  std::vector<Zone> zones;
};
