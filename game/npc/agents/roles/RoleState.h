#pragma once

#include "engine/math/Vector.h"
#include "engine/scene/Ref.h"
#include "game/npc/agents/AgentData.h"
#include "game/npc/agents/INTAgentState.h"
#include "game/npc/dialog/script/EventBits.h"
#include "schema/design/Forward.h"

#include <optional>

// Base of all roles of the townsfolk. A design names its role by the StateID, in the same letter case. The roles are in
// OutdoorStates.h, IndoorStates.h, MasterWorkState.h and at the end of this file.
class RoleState : public INTAgentState {
 public:
  std::string GroupID() const final { return ""; }
  std::string ID() const final { return std::string(id_); }
  std::int32_t Level() const final { return 0; }
  std::int32_t WaitEventMask() const final { return static_cast<std::int32_t>(mask_); }

  void OnCatch(const EventBase& eventData) override;
  void OnEnter() override;
  void OnLeave() override { Log("Leave"); }
  void OnUpdate() override {}

 protected:
  RoleState(AgentData& agentData, std::string_view id, EventBits mask) : agentData(&agentData), id_(id), mask_(mask) {}

  // Called when the agent's own character has appeared.
  virtual void OnCatchSpawned() {}

  void Log(std::string_view what) const;
  std::shared_ptr<Kivra::Blueprint::Npc> Design() const;
  // Returns the agent's character, or nullptr if it is missing or hidden.
  CharacterBase* ShownCharacter() const;
  // Draws one random point near the character. Returns an empty optional if it cannot be walked on or, with
  // `avoidOccupied`, if something stands there.
  std::optional<engine::Vector2> DrawPointAround(bool avoidOccupied) const;
  void MoveTo(bool run, bool lookAtPlayer, engine::Vector2 point) const;

  const engine::Ref<AgentData> agentData;

 private:
  const std::string_view id_;
  const EventBits mask_;
};

// Receives no events and does nothing.
class PassiveState : public RoleState {
 public:
  PassiveState(AgentData& agentData, std::string_view id) : RoleState(agentData, id, EventBits::None) {}
  void OnEnter() override { Log("Enter"); }
};

// Used while the agent arrives by train, and after it has run off.
struct NTAgentStateInactive final : PassiveState {
  static constexpr std::string_view StateID = "Inactive";
  explicit NTAgentStateInactive(AgentData& agentData) : PassiveState(agentData, StateID) {}
};

// Used while the agent is not in the town.
struct NTAgentStateOutdoorFixed_NonExists final : PassiveState {
  static constexpr std::string_view StateID = "OutdoorFixed_NonExists";
  explicit NTAgentStateOutdoorFixed_NonExists(AgentData& agentData) : PassiveState(agentData, StateID) {}
};
