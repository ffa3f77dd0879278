#pragma once

#include "engine/reactive/Subscription.h"
#include "game/core/events/EventArgs.h"
#include "game/npc/agents/roles/RoleState.h"

class OutdoorGridObjectController;
namespace engine {
class SceneObject;
}

// A hired worker. MASTER_WORK_ACTION_CHANGE events tell it where to go.
class NTAgentStateMasterWorkActive final : public RoleState {
 public:
  static constexpr std::string_view StateID = "NTAgentStateMasterWorkActive";
  explicit NTAgentStateMasterWorkActive(AgentData& agentData)
      : RoleState(agentData, StateID, EventBits::CharacterAction) {}
  // When a town is unloaded, its agents are destroyed without a call of OnLeave().
  ~NTAgentStateMasterWorkActive() override { RemoveMarker(); }

  void OnCatch(const EventBase& eventData) override;
  void OnEnter() override;
  void OnLeave() override;

  void OnMasterWorkActionChange(const MasterWorkActionChangeArgs& args);
  // Returns where the worker stands while it works on `ctrl`.
  engine::Vector2 GetWorkPosition(Kivra::WorkKind workKind, OutdoorGridObjectController& ctrl) const;
  void SetMaster2WorkTargetPostion(Kivra::WorkKind workKind, OutdoorGridObjectController& ctrl) const;

 private:
  void OnCatchSpawned() override { spawned = true; }
  void ShowMarker();
  void RemoveMarker();

  bool spawned = false;
  engine::SubscriptionSet subscribe;
  engine::Ref<engine::SceneObject> widgetObj;  // shows that the worker waits for its goods to be collected
};
