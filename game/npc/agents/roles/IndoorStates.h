#pragma once

#include "game/npc/agents/roles/RoleState.h"

namespace engine {
class SceneObject;
}

// The roles in rooms. Such a one appears when the player enters its kind of room, and is gone everywhere else.
class IndoorState : public RoleState {
 public:
  void OnCatch(const EventBase& eventData) override;

 protected:
  static constexpr EventBits kComingAndGoing = EventBits::WorldAction | EventBits::CharacterAction;

  IndoorState(AgentData& agentData, std::string_view id, EventBits mask, IdentifierType room)
      : RoleState(agentData, id, mask), room(room) {}

  virtual void OnCatchSceneChanged() = 0;
  // Its own place in the room, by its design.
  engine::Vector2 IndoorPos() const;
  void SpawnAt(const InstanceID& interiorID, engine::Vector2 point) const;

  const IdentifierType room;
};

// Stands behind the counter, or at its own place in a room that has none.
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

// Comes to the chair while the player sits in it.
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

// Looks at the fish, wanders on and looks again; a coin over its head when it has one for the player.
class NTAgentStateAquariumVisitor_Default final : public IndoorState {
 public:
  static constexpr std::string_view StateID = "AquariumVisitor_Default";
  // With fewer it has nothing to give yet.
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

// Until the aquarium picks it.
struct NTAgentStateAquariumVisitor_Inactive final : PassiveState {
  static constexpr std::string_view StateID = "AquariumVisitor_Inactive";
  explicit NTAgentStateAquariumVisitor_Inactive(AgentData& agentData) : PassiveState(agentData, StateID) {}
  void OnEnter() override;
};
