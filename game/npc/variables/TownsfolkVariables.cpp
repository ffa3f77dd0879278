/*
 * Lets scripts read townsfolk: their agents, designs, data and current states. Tables map property
 * names to functions that use their pointers unchecked, so GetProperty tests the variable's own
 * pointer before it enters a table. An NpcRefVariable or BuildingRefVariable without a design acts
 * as a factory, whose method "New" returns a variable with one. AgentVariable prepares its
 * variables for design and data in its constructor, and its properties "NpcRef" and "Data" hand
 * out these same objects.
 */
#include "game/npc/variables/TownsfolkVariables.h"

#include "engine/platform/log/Log.h"
#include "game/characters/AvatarManager.h"
#include "game/characters/PlayerCharacter.h"
#include "game/data/DataManager.h"
#include "game/data/town/WorldSceneData.h"
#include "game/design/BlueprintExtensions.h"
#include "game/design/BlueprintStorage.h"
#include "game/foundation/ServerTime.h"
#include "game/npc/NPCManager.h"
#include "game/npc/NpcData.h"
#include "game/npc/agents/AgentData.h"
#include "game/npc/variables/PosVariable.h"
#include "game/npc/variables/ValueVariables.h"
#include "game/npc/variables/WorldVariables.h"
#include "schema/design/Building.h"
#include "schema/design/Npc.h"
#include "schema/text/World.h"
#include "schema/wire/Common.h"

#include <random>

namespace townsfolk {
namespace {

using BehaviorTree::MakeBool;
using BehaviorTree::MakeInt;
using BehaviorTree::MakeString;
using BehaviorTree::Parameters;
using BehaviorTree::ValuePtr;
using BehaviorTree::Const::Null;
using Base = BlackboardVariableBase;

// Looks the character up anew on each use. The result can be nullptr, so callers have to test it.
NPC* CharacterOf(const AgentVariable& agent) { return NPCManager::Instance().GetNPC(agent.agentData->agentID); }

// Returns a random number between the two parameters. It is the same for everybody in a town for one hour.
ValuePtr SelectIndoorSequence(AgentVariable&, Parameters p) {
  // Held in 64 bits, because high - low + 1 can exceed 32 bits when the limits are far apart.
  std::int64_t low = Base::GetInt(p[0]), high = Base::GetInt(p[1]);
  if (high < low) return MakeInt(static_cast<std::int32_t>(low));
  engine::DateTime now = ServerNow();
  // The seed changes with the hour, the day and the town but not with the player. Casting to
  // unsigned lets the sum wrap without undefined behavior.
  std::uint32_t seed = static_cast<std::uint32_t>(now.Hour()) + static_cast<std::uint32_t>(now.Date().Ticks) +
                       static_cast<std::uint32_t>(DataManager::Instance().GetWorldScene().TownID);
  // The C++ standard fixes the output of mt19937 for a given seed, but not that of its
  // distributions, so the number is reduced by hand to be the same on every device. The shift
  // leaves 31 bits, so it is not negative.
  auto drawn = static_cast<std::int64_t>(std::mt19937(seed)() >> 1);
  // Both limits can be drawn: with low 3, high 5 and a drawn 10, it is 3 + 10 % 3 = 4.
  return MakeInt(static_cast<std::int32_t>(low + drawn % (high - low + 1)));
}

// The functions rely on agentData being set. An agent can exist without a character in the scene;
// then IsVisible is false, and the properties that need the character are null.
constexpr Base::Property<AgentVariable> kAgentProperties[] = {
    {"Exists", [](auto& agent) { return MakeBool(agent.agentData->isTargetExists); }},
    {"InstanceID",
     [](auto& agent) -> ValuePtr { return std::make_shared<InstanceIDVariable>(agent.agentData->agentID); }},
    {"Data", [](auto& agent) -> ValuePtr { return agent.npcDataVar; }},
    {"NpcRef", [](auto& agent) -> ValuePtr { return agent.npcRefVar; }},
    {"DistanceFromPlayer",
     [](auto& agent) {
       const CharacterBase *npc = CharacterOf(agent), *player = AvatarManager::Instance().GetPlayerCharacter();
       // Null and not 0, which a script would take for standing next to the player.
       if (!npc || !player) return Null();
       return BehaviorTree::MakeFloat(engine::Distance(npc->currentPosition, player->currentPosition));
     }},
    {"IsVisible", [](auto& agent) { return MakeBool(CharacterOf(agent) && CharacterOf(agent)->IsVisible()); }},
    {"Character",
     [](auto& agent) -> ValuePtr {
       CharacterBase* character = agent.agentData->character.Get();
       return character ? std::make_shared<CharacterVariable>(*character) : Null();
     }},
};

constexpr Base::Method<AgentVariable> kAgentMethods[] = {{"SelectIndoorSequence", 2, 2, SelectIndoorSequence}};

constexpr Base::Property<NpcRefVariable> kDesignProperties[] = {
    {"ID", [](auto& design) { return MakeInt(design.npcRef->ID()); }},
    {"BuildingID", [](auto& design) { return MakeInt(design.npcRef->BuildingID()); }},
    {"IndoorPos",
     [](auto& design) -> ValuePtr {
       // The indoor place is optional in a design. It has two coordinates, so the height is 0.
       auto place = design.npcRef->IndoorPos();
       return place ? std::make_shared<PosVariable>(engine::Vector2{place->X(), place->Y()}, 0) : Null();
     }},
};

// NpcRef creates a new variable at each access, unlike the property of the same name of an agent.
constexpr Base::Property<NpcDataVariable> kDataProperties[] = {
    {"ID", [](auto& data) { return BehaviorTree::MakeLong(data.npcData->id.No()); }},
    {"Name", [](auto& data) { return MakeString(BlueprintExtensions::L10N(data.npcData->npcRef)->ExtName()); }},
    {"Gender", [](auto& data) { return MakeString(std::string(NameOf(data.npcData->npcRef->Gender()))); }},
    {"NpcRef", [](auto& data) -> ValuePtr { return std::make_shared<NpcRefVariable>(data.npcData->npcRef); }},
};

// For methods that are not in a table: CallFrom does not check their number of parameters, so it
// is done here, before parameters[0] is read.
std::int32_t OnlyNumber(Parameters parameters) {
  if (parameters.size() != 1) Base::RefuseParameters();
  return Base::GetInt(parameters[0]);
}

}  // namespace
}  // namespace townsfolk

BehaviorTree::ValuePtr NpcRefVariable::GetProperty(std::string_view name) {
  // The functions in the table dereference npcRef, so they must not run without it.
  if (npcRef) return GetFrom(townsfolk::kDesignProperties, name);
  engine::LogWarning("[Dialog] Current NpcRef is not instance: Property={}", name);
  return BehaviorTree::Const::Null();
}

// Accepts the names of both forms, with and without a design, because the name alone does not tell
// which one a script will have.
bool NpcRefVariable::Knows(std::string_view member) const {
  return member == "New" || IsIn(member, townsfolk::kDesignProperties);
}

BehaviorTree::ValuePtr NpcRefVariable::Call(std::string_view method, Parameters parameters) {
  // "New" exists only on the variable without a design. On one that has a design, nullptr makes
  // the call end with MethodNotFound.
  if (npcRef || method != "New") return nullptr;
  return std::make_shared<NpcRefVariable>(Designs().Npc->Item(townsfolk::OnlyNumber(parameters)));
}

BehaviorTree::ValuePtr BuildingRefVariable::GetProperty(std::string_view name) {
  // Without a design, even "ID" is null; unlike NpcRefVariable, this is not logged.
  return buildingRef && name == "ID" ? BehaviorTree::MakeInt(buildingRef->ID()) : BehaviorTree::Const::Null();
}

bool BuildingRefVariable::Knows(std::string_view member) const { return member == "New" || member == "ID"; }

BehaviorTree::ValuePtr BuildingRefVariable::Call(std::string_view method, Parameters parameters) {
  // Follows the same rule as NpcRefVariable: only the empty variable can create others.
  if (buildingRef || method != "New") return nullptr;
  return std::make_shared<BuildingRefVariable>(Designs().Shop->Item(townsfolk::OnlyNumber(parameters)));
}

BehaviorTree::ValuePtr NpcDataVariable::GetProperty(std::string_view name) {
  return npcData ? GetFrom(townsfolk::kDataProperties, name) : BehaviorTree::Const::Null();
}

BehaviorTree::ValuePtr NpcDataVariable::Call(std::string_view method, Parameters) {
  // Both methods answer without looking at their parameters, so a wrong number of them is not
  // refused.
  return method == "HasOrder" || method == "HasDeliverableBoardOrder" ? BehaviorTree::MakeBool(false) : nullptr;
}

bool NpcManagerVariable::Knows(std::string_view member) const { return member == "Exists"; }

BehaviorTree::ValuePtr NpcManagerVariable::Call(std::string_view method, Parameters parameters) {
  if (method != "Exists") return nullptr;
  auto slot = NPCManager::Instance().GetDataList().Find(townsfolk::OnlyNumber(parameters));
  // Being in the list is not enough: the entry also needs a place to spawn.
  return BehaviorTree::MakeBool(slot && slot->spawnLoc());
}

AgentVariable::AgentVariable(AgentData& agent) : BlackboardVariableBase(BComplexType::AgentState), agentData(&agent) {
  // Agents of other types have no design, so npcRefVar and npcDataVar stay unset for them.
  if (agent.agentID.Type() != IdentifierType::Npc) return;
  // The number of an Npc's identifier doubles as the ID of its design, which has 32 bits.
  auto design = Designs().Npc->Item(static_cast<std::int32_t>(agent.agentID.No()));
  npcRefVar = std::make_shared<NpcRefVariable>(design);
  npcDataVar = std::make_shared<NpcDataVariable>(NPCManager::Instance().GetData(agent.agentID));
}

BehaviorTree::ValuePtr AgentVariable::GetProperty(std::string_view name) {
  return agentData ? GetFrom(townsfolk::kAgentProperties, name) : BehaviorTree::Const::Null();
}

BehaviorTree::ValuePtr AgentVariable::Call(std::string_view method, Parameters parameters) {
  return CallFrom(townsfolk::kAgentMethods, method, parameters);
}

// Has the same type as AgentVariable, so GetType gives the same name for both, although their
// properties differ.
AgentStateVariable::AgentStateVariable(AgentData& agent)
    : BlackboardVariableBase(BComplexType::AgentState), agentData(&agent) {}

BehaviorTree::ValuePtr AgentStateVariable::GetProperty(std::string_view name) {
  // The agent, its current level and that level's state can each be absent, so they are followed
  // one by one. FrameCount needs just the level and is there even without a state.
  auto level = agentData ? agentData->currentExec : nullptr;
  auto state = level ? level->currentState : nullptr;
  if (state && name == "GroupID") return BehaviorTree::MakeString(state->GroupID());
  if (state && name == "ID") return BehaviorTree::MakeString(state->ID());
  if (level && name == "FrameCount") return BehaviorTree::MakeInt(level->frameCount);
  return BehaviorTree::Const::Null();
}
