#pragma once

#include "game/npc/agents/roles/RoleState.h"

// Roles outdoors. An agent's own spot is the route in the group "fixed" whose ID is the number of the agent's design.
class OutdoorState : public RoleState {
 protected:
  using RoleState::RoleState;

  void SpawnAtOwnSpot() const;
  // If the agent is not in the town at present, replaces this state and returns true.
  bool LeaveIfAbsent() const;
  // Turns the character to the position that its design names, if it names one.
  void LookAtDefaultPos() const;
};

// Stands at its own spot, looks at the player and makes room for them.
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

// Now and then walks a few steps.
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

  const float restFrames_;  // average number of frames between two attempts to walk
  const bool comesWhenAbsent_;
  bool spawned = false;
};

struct NTAgentStateOutdoorFixed_Move final : StrollingState {
  static constexpr std::string_view StateID = "OutdoorFixed_Move";
  explicit NTAgentStateOutdoorFixed_Move(AgentData& agentData) : StrollingState(agentData, StateID, 500, false) {}
};

// Used while the agent's event quest is open.
struct NTAgentStateOutdoorFixed_EventQuest final : StrollingState {
  static constexpr std::string_view StateID = "OutdoorFixed_EventQuest";
  explicit NTAgentStateOutdoorFixed_EventQuest(AgentData& agentData) : StrollingState(agentData, StateID, 100, true) {}
};

// Used after the event quest: the agent walks away, and disappears when it has arrived.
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

// Follows the player, and appears next to them if it has been left far behind.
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
