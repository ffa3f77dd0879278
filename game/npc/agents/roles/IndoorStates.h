#pragma once

#include "game/npc/agents/roles/RoleState.h"

namespace engine {
class SceneObject;
}

// Roles in rooms. The agent only appears when the player enters a room of the type `room`, and disappears in all other
// scenes.
class IndoorState : public RoleState {
 public:
  void OnCatch(const EventBase& eventData) override;

 protected:
  static constexpr EventBits kComingAndGoing = EventBits::WorldAction | EventBits::CharacterAction;

  IndoorState(AgentData& agentData, std::string_view id, EventBits mask, IdentifierType room)
      : RoleState(agentData, id, mask), room(room) {}

  virtual void OnCatchSceneChanged() = 0;
  // Returns the agent's position in the room, from its design.
  engine::Vector2 IndoorPos() const;
  void SpawnAt(const InstanceID& interiorID, engine::Vector2 point) const;

  const IdentifierType room;
};

// Stands behind the counter, or at IndoorPos() if the room has no counter.
class KeeperState : public IndoorState {
 protected:
  using IndoorState::IndoorState;

 private:
  void OnCatchSpawned() override;
  void OnCatchSceneChanged() override;
};

struct NTAgentStateIndoorShopkeeper_Default final : KeeperState {
  static constexpr std::string_view StateID = "IndoorShopkeeper_Default";
  explicit NTAgentStateIndoorShopkeeper_Default(AgentData& agentData)
      : KeeperState(agentData, StateID, kComingAndGoing, IdentifierType::ShopInterior) {}
};

struct NTAgentStateCraftShopKeeper_Default final : KeeperState {
  static constexpr std::string_view StateID = "CraftShopkeeper_Default";
  explicit NTAgentStateCraftShopKeeper_Default(AgentData& agentData)
      : KeeperState(agentData, StateID, kComingAndGoing | EventBits::UIAction, IdentifierType::CraftShopInterior) {}
};

// The hairdresser, who comes to the chair while the player sits in it.
class NTAgentStateHairDesigner_Default final : public KeeperState {
 public:
  static constexpr std::string_view StateID = "HairDesigner_Default";
  explicit NTAgentStateHairDesigner_Default(AgentData& agentData)
      : KeeperState(agentData, StateID, kComingAndGoing | EventBits::UIAction, IdentifierType::BeautyShopInterior) {}
  void OnCatch(const EventBase& eventData) override;

 private:
  static engine::Routine MoveToMakeover(engine::Ref<AgentData> agent);
  static engine::Routine BackToWelcomeStage(engine::Ref<AgentData> agent, engine::Vector2 stage);
};

// The visitor looks at the fish, walks on a little and looks again. A coin over its head shows that it has coins for
// the player.
class NTAgentStateAquariumVisitor_Default final : public IndoorState {
 public:
  static constexpr std::string_view StateID = "AquariumVisitor_Default";
  // A visitor with fewer coins has nothing to give yet.
  static constexpr int kLeastCoins = 10;

  explicit NTAgentStateAquariumVisitor_Default(AgentData& agentData)
      : IndoorState(agentData, StateID, kComingAndGoing | EventBits::UIAction, IdentifierType::AquariumInterior) {}
  void OnEnter() override;
  void OnLeave() override;
  void OnUpdate() override;

 private:
  void OnCatchSpawned() override;
  void OnCatchSceneChanged() override;

  bool spawned = false;
  engine::Ref<engine::SceneObject> rewardObj;
  bool playedAnim = false;
};

// The state of a visitor who is not in the aquarium.
struct NTAgentStateAquariumVisitor_Inactive final : PassiveState {
  static constexpr std::string_view StateID = "AquariumVisitor_Inactive";
  explicit NTAgentStateAquariumVisitor_Inactive(AgentData& agentData) : PassiveState(agentData, StateID) {}
  void OnEnter() override;
};
