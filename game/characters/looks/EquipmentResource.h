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
  // The object that holds the model on the character.
  engine::Ref<engine::SceneObject> HolderObject;
  EquipmentSocket Socket;
  // Names of the clips that this piece has added to the character, by their keys in humanAnimClipNames.
  std::unordered_map<std::string, std::string> AnimClipNames;
  // 1 for a piece that is worn. If a tool had a higher count, taking it off would only lower the count.
  int EquipCount = 0;
  // The character's LinkedHairType when the piece was put on.
  std::int32_t LinkedHairType = 0;
};
