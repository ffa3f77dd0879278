#pragma once

#include "engine/math/Vector.h"
#include "engine/scene/Ref.h"
#include "game/npc/agents/AgentData.h"
#include "game/npc/agents/INTAgentState.h"
#include "game/npc/dialog/script/EventBits.h"
#include "schema/design/Forward.h"

#include <optional>

// What the roles of the townsfolk share. A design names its role by the StateID, letter for letter: OutdoorStates.h,
// IndoorStates.h and MasterWorkState.h have them.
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

  // Its own character has appeared.
  virtual void OnCatchSpawned() {}

  void Log(std::string_view what) const;
  std::shared_ptr<Kivra::Blueprint::Npc> Design() const;
  // Nothing unless it can be seen.
  CharacterBase* ShownCharacter() const;
  // Draws a point around the character, once. Nothing when one cannot walk there, or something stands there that is to
  // be avoided.
  std::optional<engine::Vector2> DrawPointAround(bool avoidOccupied) const;
  void MoveTo(bool run, bool lookAtPlayer, engine::Vector2 point) const;

  const engine::Ref<AgentData> agentData;

 private:
  const std::string_view id_;
  const EventBits mask_;
};

// Waits for nothing and does nothing.
class PassiveState : public RoleState {
 public:
  PassiveState(AgentData& agentData, std::string_view id) : RoleState(agentData, id, EventBits::None) {}
  void OnEnter() override { Log("Enter"); }
};

// While a film plays, and after having run off.
struct NTAgentStateInactive final : PassiveState {
  static constexpr std::string_view StateID = "Inactive";
  explicit NTAgentStateInactive(AgentData& agentData) : PassiveState(agentData, StateID) {}
};

// One who is not in the town at present.
struct NTAgentStateOutdoorFixed_NonExists final : PassiveState {
  static constexpr std::string_view StateID = "OutdoorFixed_NonExists";
  explicit NTAgentStateOutdoorFixed_NonExists(AgentData& agentData) : PassiveState(agentData, StateID) {}
};
