/*
 * Registers the variables under the names by which scripts reach them. SetScriptVariables fills a
 * blackboard that the caller passes, while DataManager fills its own in two steps:
 * InitializeBlackboard creates it with the general variables, then SetSceneDataToBlackboard adds
 * those about the scene, the townsfolk and the player.
 */
#include "game/npc/variables/Variables.h"

#include "game/characters/CharacterBase.h"
#include "game/data/DataManager.h"
#include "game/data/player/MyAvatarData.h"
#include "game/world/helpers/Identity.h"

void SetScriptVariables(BehaviorTree::Blackboard& blackboard) {
  blackboard.SetStaticVar(BVariableName::BuildingRef, std::make_shared<BuildingRefVariable>());
  blackboard.SetStaticVar(BVariableName::GameConfig, std::make_shared<GameConfigVariable>());
  blackboard.SetStaticVar(BVariableName::String, std::make_shared<StringDictionaryVariable>());
  blackboard.SetStaticVar(BVariableName::Logic, std::make_shared<LogicVariable>());
  blackboard.SetStaticVar(BVariableName::Math, std::make_shared<MathVariable>());
  blackboard.SetStaticVar(BVariableName::DateTime, std::make_shared<DateTimeVariable>());
  blackboard.SetStaticVar(BVariableName::World, std::make_shared<WorldSceneVariable>());
  blackboard.SetStaticVar(BVariableName::Town, std::make_shared<TownVariable>());
  // Without player data, neither Player nor MyAvatar is set here. Both keep the objects found now,
  // so replacing MyAvatar later does not change them.
  if (auto me = DataManager::Instance().MyAvatar) {
    blackboard.SetStaticVar(BVariableName::Player, std::make_shared<CharacterVariable>(me->Identity, me->Character));
    blackboard.SetStaticVar(BVariableName::MyAvatar, std::make_shared<AvatarDataVariable>(me));
  }
}

void DataManager::InitializeBlackboard() {
  // An existing blackboard is kept, so whoever shares it still sees the same object after a
  // repeated call.
  if (!Blackboard) Blackboard = std::make_shared<BehaviorTree::Blackboard>();
  Blackboard->SetStaticVar("GameConfig", std::make_shared<GameConfigVariable>());
  Blackboard->SetStaticVar("String", std::make_shared<StringDictionaryVariable>());
  Blackboard->SetStaticVar("Logic", std::make_shared<LogicVariable>());
  Blackboard->SetStaticVar("DateTime", std::make_shared<DateTimeVariable>());
  Blackboard->SetStaticVar("Math", std::make_shared<MathVariable>());
}

// InitializeBlackboard must have run before, because Blackboard is used unchecked. MyAvatar may be
// empty: its variable then answers properties with the null value.
void DataManager::SetSceneDataToBlackboard() {
  Blackboard->SetStaticVar("World", std::make_shared<WorldSceneVariable>());
  Blackboard->SetStaticVar("NpcMgr", std::make_shared<NpcManagerVariable>());
  Blackboard->SetStaticVar("MyAvatar", std::make_shared<AvatarDataVariable>(MyAvatar));
}
