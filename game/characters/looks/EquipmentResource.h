#pragma once

#include "engine/scene/Ref.h"
#include "game/design/EquipmentSocket.h"

#include <cstdint>
#include <memory>
#include <string>
#include <unordered_map>

namespace engine {
class SceneObject;
}

// One piece of equipment on a character.
class EquipmentResource {
 public:
  explicit EquipmentResource(std::shared_ptr<const Kivra::Blueprint::Equipment> equipment);

  const std::string& ModelName() const;
  const std::string& AnimSet() const;

  std::shared_ptr<const Kivra::Blueprint::Equipment> EquipmentRef;
  // Holds its model on the character.
  engine::Ref<engine::SceneObject> HolderObject;
  EquipmentSocket Socket;
  // What its animation set has added to the character, by the names that the character knows.
  std::unordered_map<std::string, std::string> AnimClipNames;
  // How often it was put on: tools in a hand are taken off as often.
  int EquipCount = 0;
  // The cut that the character's hair had by then.
  std::int32_t LinkedHairType = 0;
};
