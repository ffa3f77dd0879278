#pragma once

#include "engine/math/Vector.h"
#include "game/design/Contents.h"
#include "game/design/EquipmentSocket.h"
#include "game/world/traits/PoolableComponent.h"

#include <string>

class CharacterBase;

// Properties of the models of clothes, tails and mannequins.

class TraitCharacterAccSocket final : public engine::Component {
 public:
  engine::Vector3 offset, eulerAngle;
};

class TraitCharacterAttachment final : public engine::Component {
 public:
  EquipmentSocket socket = EquipmentSocket::Undefined;
};

class TraitCharacterChildEquipment final : public PoolableComponent {
 public:
  std::string modelName;
  int bundleNumber = 0;
  EquipmentSocket socket = EquipmentSocket::Undefined;
  engine::Ref<CharacterBase> actor;
};

// Names the clips of a tail. They are in the equipment archive `bundleNumber` or, if that is below 0, with the
// characters' own clips.
class TraitCharacterTail final : public engine::Component {
 public:
  std::string animSetName;
  int bundleNumber = 0;
};

class TraitMannequin final : public engine::Component {
 public:
  int PartMaleHairColorRefID = 0, PartMaleSkinColorRefID = 0;
  int PartMaleBodyID = GameConfig::Contents::PartMaleBodyRefId,
      PartMaleHairID = GameConfig::Contents::PartMaleHairRefId,
      PartMaleFaceID = GameConfig::Contents::PartMaleFaceRefId;
  int PartFemaleHairColorRefID = 0, PartFemaleSkinColorRefID = 0;
  int PartFemaleBodyID = GameConfig::Contents::PartFemaleBodyRefId,
      PartFemaleHairID = GameConfig::Contents::PartFemaleHairRefId,
      PartFemaleFaceID = GameConfig::Contents::PartFemaleFaceRefId;
};
