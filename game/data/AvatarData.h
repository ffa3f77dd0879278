#pragma once

#include "engine/reactive/ReactiveValue.h"
#include "engine/scene/Ref.h"
#include "game/data/LocalPosition.h"

#include <string>

class CharacterBase;
class Identity;

// An avatar in the town: the player's or a visitor's. (The beginning of it.)
class AvatarData {
 public:
  explicit AvatarData(std::int64_t id) : ID(id) {}
  virtual ~AvatarData() = default;

  // Remembers where the character stands.
  void SavePosition(const CharacterBase& character, const InstanceID& interior);

  std::int64_t ID;
  engine::ReactiveValue<std::string> Nickname;
  LocalPosition Position;
  // In the scene, when they are there.
  engine::Ref<::Identity> Identity;
  engine::Ref<CharacterBase> Character;
};
