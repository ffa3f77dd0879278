#pragma once

#include "engine/platform/Log.h"
#include "engine/scene/Ref.h"
#include "game/npc/behaviortree/Blackboard.h"

#include <memory>

class AgentData;
class CharacterBase;
class Identity;
class MyAvatarData;

// What expressions can name of the game. (The beginning of each: they tell nothing yet.)

struct NpcRefVariable final : BehaviorTree::IBVariable {
  NpcRefVariable() { engine::Pending("NpcRefVariable"); }
};
struct BuildingRefVariable final : BehaviorTree::IBVariable {
  BuildingRefVariable() { engine::Pending("BuildingRefVariable"); }
};
struct StringDictionaryVariable final : BehaviorTree::IBVariable {
  StringDictionaryVariable() { engine::Pending("StringDictionaryVariable"); }
};
struct LogicVariable final : BehaviorTree::IBVariable {
  LogicVariable() { engine::Pending("LogicVariable"); }
};
struct MathVariable final : BehaviorTree::IBVariable {
  MathVariable() { engine::Pending("MathVariable"); }
};
struct DateTimeVariable final : BehaviorTree::IBVariable {
  DateTimeVariable() { engine::Pending("DateTimeVariable"); }
};
struct WorldSceneVariable final : BehaviorTree::IBVariable {
  WorldSceneVariable() { engine::Pending("WorldSceneVariable"); }
};
struct TownVariable final : BehaviorTree::IBVariable {
  TownVariable() { engine::Pending("TownVariable"); }
};
struct CharacterVariable final : BehaviorTree::IBVariable {
  CharacterVariable(engine::Ref<Identity>, engine::Ref<CharacterBase>) { engine::Pending("CharacterVariable"); }
};
struct AvatarDataVariable final : BehaviorTree::IBVariable {
  explicit AvatarDataVariable(std::shared_ptr<MyAvatarData>) { engine::Pending("AvatarDataVariable"); }
};
struct AgentStateVariable final : BehaviorTree::IBVariable {
  explicit AgentStateVariable(const AgentData&) { engine::Pending("AgentStateVariable"); }
};
struct GameConfigVariable final : BehaviorTree::IBVariable {
  GameConfigVariable() { engine::Pending("GameConfigVariable"); }
};
struct NpcManagerVariable final : BehaviorTree::IBVariable {
  NpcManagerVariable() { engine::Pending("NpcManagerVariable"); }
};
