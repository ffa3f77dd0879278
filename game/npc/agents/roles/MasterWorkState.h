#pragma once

#include "engine/reactive/Subscription.h"
#include "game/core/events/EventArgs.h"
#include "game/npc/agents/roles/RoleState.h"

class OutdoorGridObjectController;
namespace engine {
class SceneObject;
}

// One of the townsfolk who works for the player: it begins at the work house, and goes wherever the notices that are
// addressed to it send it.
class NTAgentStateMasterWorkActive final : public RoleState {
 public:
  static constexpr std::string_view StateID = "NTAgentStateMasterWorkActive";
  explicit NTAgentStateMasterWorkActive(AgentData& agentData)
      : RoleState(agentData, StateID, EventBits::CharacterAction) {}
  // A town that is left drops its agents without their leaving their states.
  ~NTAgentStateMasterWorkActive() override { RemoveMarker(); }

  void OnCatch(const EventBase& eventData) override;
  void OnEnter() override;
  void OnLeave() override;

  void OnMasterWorkActionChange(const MasterWorkActionChangeArgs& args);
  // Where it stands to work on that.
  engine::Vector2 GetWorkPosition(Kivra::WorkKind workKind, OutdoorGridObjectController& ctrl) const;
  void SetMaster2WorkTargetPostion(Kivra::WorkKind workKind, OutdoorGridObjectController& ctrl) const;

 private:
  void OnCatchSpawned() override { spawned = true; }
  void ShowMarker();
  void RemoveMarker();

  bool spawned = false;
  engine::SubscriptionSet subscribe;
  engine::Ref<engine::SceneObject> widgetObj;  // says that it waits for its goods to be collected
};
