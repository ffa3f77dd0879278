#pragma once

#include "engine/scene/Ref.h"
#include "game/npc/variables/BlackboardVariableBase.h"

class CharacterBase;
class Identity;
class MyAvatarData;
struct WorldSceneData;

// Variables about the place where the player is and the people there, for scripts. The tables in the .cpp list the
// properties and methods of each.

struct WorldSceneVariable final : BlackboardVariableBase {
  // Without `scene`, the variable always describes the current scene.
  explicit WorldSceneVariable(std::shared_ptr<const WorldSceneData> scene = {})
      : BlackboardVariableBase(BComplexType::WorldScene), worldSceneData(std::move(scene)) {}
  ValuePtr GetProperty(std::string_view name) override;
  ValuePtr Call(std::string_view method, Parameters parameters) override;
  bool Knows(std::string_view member) const override;
  const WorldSceneData& Scene() const;

  const std::shared_ptr<const WorldSceneData> worldSceneData;
};

struct TownVariable final : BlackboardVariableBase {
  TownVariable() : BlackboardVariableBase(BComplexType::Town) {}
  ValuePtr GetProperty(std::string_view name) override;
  bool Knows(std::string_view member) const override;
};

// The signed-in player's data.
struct AvatarDataVariable final : BlackboardVariableBase {
  explicit AvatarDataVariable(std::shared_ptr<MyAvatarData> avatarData)
      : BlackboardVariableBase(BComplexType::AvatarData), avatarData(std::move(avatarData)) {}
  ValuePtr GetProperty(std::string_view name) override;
  ValuePtr Call(std::string_view method, Parameters parameters) override;
  bool Knows(std::string_view member) const override;

  const std::shared_ptr<MyAvatarData> avatarData;
};

// A character in the scene. Once the character is gone, its name is empty, and its other properties are the null value.
struct CharacterVariable final : BlackboardVariableBase {
  CharacterVariable(engine::Ref<Identity> identity, engine::Ref<CharacterBase> character)
      : BlackboardVariableBase(BComplexType::Character), identity(identity), Character(character) {}
  explicit CharacterVariable(CharacterBase& character);
  ValuePtr GetProperty(std::string_view name) override;
  ValuePtr Call(std::string_view method, Parameters parameters) override;
  bool Knows(std::string_view member) const override;

  const engine::Ref<Identity> identity;
  const engine::Ref<CharacterBase> Character;
};
