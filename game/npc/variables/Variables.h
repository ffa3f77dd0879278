#pragma once

#include "engine/platform/Log.h"
#include "engine/scene/Ref.h"
#include "game/npc/behaviortree/Blackboard.h"
#include "game/npc/variables/ServiceVariables.h"

#include <memory>

class AgentData;
class CharacterBase;
class Identity;
class MyAvatarData;

// What expressions can name of the game. (The beginning of each: they tell nothing yet.)

struct NpcRefVariable final : BlackboardVariableBase {
  NpcRefVariable() : BlackboardVariableBase(BComplexType::NpcRef) { engine::Pending("NpcRefVariable"); }
};
struct BuildingRefVariable final : BlackboardVariableBase {
  BuildingRefVariable() : BlackboardVariableBase(BComplexType::BuildingRef) { engine::Pending("BuildingRefVariable"); }
};
struct WorldSceneVariable final : BlackboardVariableBase {
  WorldSceneVariable() : BlackboardVariableBase(BComplexType::WorldScene) { engine::Pending("WorldSceneVariable"); }
};
struct TownVariable final : BlackboardVariableBase {
  TownVariable() : BlackboardVariableBase(BComplexType::Town) { engine::Pending("TownVariable"); }
};
struct CharacterVariable final : BlackboardVariableBase {
  CharacterVariable(engine::Ref<Identity>, engine::Ref<CharacterBase>)
      : BlackboardVariableBase(BComplexType::Character) {
    engine::Pending("CharacterVariable");
  }
};
struct AvatarDataVariable final : BlackboardVariableBase {
  explicit AvatarDataVariable(std::shared_ptr<MyAvatarData>) : BlackboardVariableBase(BComplexType::AvatarData) {
    engine::Pending("AvatarDataVariable");
  }
};
struct AgentStateVariable final : BlackboardVariableBase {
  explicit AgentStateVariable(const AgentData&) : BlackboardVariableBase(BComplexType::AgentState) {
    engine::Pending("AgentStateVariable");
  }
};
struct NpcManagerVariable final : BlackboardVariableBase {
  NpcManagerVariable() : BlackboardVariableBase(BComplexType::NpcManager) { engine::Pending("NpcManagerVariable"); }
};
