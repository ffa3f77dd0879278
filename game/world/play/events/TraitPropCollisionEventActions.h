#pragma once

#include "engine/scene/Component.h"

#include <string>
#include <vector>

// The actions that start when a character walks into a prop or out of it. Each operation takes an id and acts once for
// each entry with that id.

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

// Turns the object into a dance floor.
class TraitPropCollisionEventActionZone final : public engine::Component {
 public:
  struct Zone {
    std::string id;
  };
  void ZoneEnter(const std::string& id);
  void ZoneExit(const std::string& id);

  std::vector<Zone> zones;
};
