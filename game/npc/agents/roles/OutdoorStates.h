#pragma once

#include "game/npc/agents/roles/RoleState.h"

// The roles under the open sky. One's own spot is the route of the group "fixed" that has the design's number.
class OutdoorState : public RoleState {
 protected:
  using RoleState::RoleState;

  void SpawnAtOwnSpot() const;
  // True when it is not in the town at present; then this state has been replaced.
  bool LeaveIfAbsent() const;
  // Turns to where its design says, if that says anything.
  void LookAtDefaultPos() const;
};

// Stands at its spot, looks at the player and makes room.
class StandingState : public OutdoorState {
 public:
  StandingState(AgentData& agentData, std::string_view id) : OutdoorState(agentData, id, EventBits::CharacterAction) {}
  void OnEnter() override;

 private:
  void OnCatchSpawned() override;
};

struct NTAgentStateOutdoorFixed_Default final : StandingState {
  static constexpr std::string_view StateID = "OutdoorFixed_Default";
  explicit NTAgentStateOutdoorFixed_Default(AgentData& agentData) : StandingState(agentData, StateID) {}
};

struct NTAgentStateEventShop_Default final : StandingState {
  static constexpr std::string_view StateID = "EventShop_Default";
  explicit NTAgentStateEventShop_Default(AgentData& agentData) : StandingState(agentData, StateID) {}
};

// Begins at its spot, and now and then walks a few steps on.
class StrollingState : public OutdoorState {
 public:
  StrollingState(AgentData& agentData, std::string_view id, float restFrames, bool comesWhenAbsent)
      : OutdoorState(agentData, id, EventBits::CharacterAction),
        restFrames_(restFrames),
        comesWhenAbsent_(comesWhenAbsent) {}
  void OnEnter() override;
  void OnLeave() override {}
  void OnUpdate() override;

 private:
  void OnCatchSpawned() override;

  const float restFrames_;  // on average
  const bool comesWhenAbsent_;
  bool spawned = false;
};

struct NTAgentStateOutdoorFixed_Move final : StrollingState {
  static constexpr std::string_view StateID = "OutdoorFixed_Move";
  explicit NTAgentStateOutdoorFixed_Move(AgentData& agentData) : StrollingState(agentData, StateID, 500, false) {}
};

// While its event quest is open.
struct NTAgentStateOutdoorFixed_EventQuest final : StrollingState {
  static constexpr std::string_view StateID = "OutdoorFixed_EventQuest";
  explicit NTAgentStateOutdoorFixed_EventQuest(AgentData& agentData) : StrollingState(agentData, StateID, 100, true) {}
};

// And afterwards: it goes off, and is gone when it has arrived.
class NTAgentStateOutdoorFixed_RunAndDisappear final : public OutdoorState {
 public:
  static constexpr std::string_view StateID = "OutdoorFixed_RunAndDisappear";
  explicit NTAgentStateOutdoorFixed_RunAndDisappear(AgentData& agentData)
      : OutdoorState(agentData, StateID, EventBits::CharacterAction) {}
  void OnCatch(const EventBase&) override {}
  void OnEnter() override;
  void OnLeave() override {}
  void OnUpdate() override;

 private:
  void Disappear() const;
};

// Walks behind the player, and catches up at once when it is left far behind.
class NTAgentStateOutdoorFollow_Default final : public OutdoorState {
 public:
  static constexpr std::string_view StateID = "OutdoorFollow_Default";
  explicit NTAgentStateOutdoorFollow_Default(AgentData& agentData)
      : OutdoorState(agentData, StateID, EventBits::WorldAction | EventBits::CharacterAction) {}
  void OnEnter() override;
  void OnUpdate() override;

 private:
  void OnCatchSpawned() override;
  void SpawnAtPlayer() const;

  bool spawned = false;
};
