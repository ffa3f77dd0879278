#pragma once

#include "engine/scene/Ref.h"
#include "game/npc/variables/BlackboardVariableBase.h"
#include "schema/design/Forward.h"

class AgentData;
class NpcData;

// Variables about the townsfolk, for scripts. The tables in the .cpp list the properties and methods of each.

// The design of one of the townsfolk. The variable without a design creates the others: $NpcRef.New(2001).
struct NpcRefVariable final : BlackboardVariableBase {
  explicit NpcRefVariable(std::shared_ptr<Kivra::Blueprint::Npc> npcRef = {})
      : BlackboardVariableBase(BComplexType::NpcRef), npcRef(std::move(npcRef)) {}
  ValuePtr GetProperty(std::string_view name) override;
  ValuePtr Call(std::string_view method, Parameters parameters) override;
  bool Knows(std::string_view member) const override;

  const std::shared_ptr<Kivra::Blueprint::Npc> npcRef;
};

// The design of a shop. "New" works as in NpcRefVariable.
struct BuildingRefVariable final : BlackboardVariableBase {
  explicit BuildingRefVariable(std::shared_ptr<Kivra::Blueprint::Shop> buildingRef = {})
      : BlackboardVariableBase(BComplexType::BuildingRef), buildingRef(std::move(buildingRef)) {}
  ValuePtr GetProperty(std::string_view name) override;
  ValuePtr Call(std::string_view method, Parameters parameters) override;
  bool Knows(std::string_view member) const override;

  const std::shared_ptr<Kivra::Blueprint::Shop> buildingRef;
};

struct NpcDataVariable final : BlackboardVariableBase {
  explicit NpcDataVariable(std::shared_ptr<NpcData> npcData)
      : BlackboardVariableBase(BComplexType::NpcData), npcData(std::move(npcData)) {}
  ValuePtr GetProperty(std::string_view name) override;
  ValuePtr Call(std::string_view method, Parameters parameters) override;

  const std::shared_ptr<NpcData> npcData;
};

struct NpcManagerVariable final : BlackboardVariableBase {
  NpcManagerVariable() : BlackboardVariableBase(BComplexType::NpcManager) {}
  ValuePtr Call(std::string_view method, Parameters parameters) override;
  bool Knows(std::string_view member) const override;
};

// AgentVariable and AgentStateVariable are on the agent's own blackboard, so they must not keep the agent alive.
struct AgentVariable final : BlackboardVariableBase {
  explicit AgentVariable(AgentData& agent);
  ValuePtr GetProperty(std::string_view name) override;
  ValuePtr Call(std::string_view method, Parameters parameters) override;

  const engine::Ref<AgentData> agentData;
  // nullptr if the agent is not one of the townsfolk.
  std::shared_ptr<NpcRefVariable> npcRefVar;
  std::shared_ptr<NpcDataVariable> npcDataVar;
};

struct AgentStateVariable final : BlackboardVariableBase {
  explicit AgentStateVariable(AgentData& agent);
  ValuePtr GetProperty(std::string_view name) override;

  const engine::Ref<AgentData> agentData;
};
