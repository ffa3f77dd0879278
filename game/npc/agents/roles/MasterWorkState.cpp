/*
 * Runs a hired worker outdoors. Entering the state spawns it, and MASTER_WORK_ACTION_CHANGE events
 * meant for it then become walks, direct placements, tree shaking or a marker that follows it.
 * Places come from Master::PlaceAtWork(). The marker is kept in `widgetObj` and removed on
 * leaving, when a scene is prepared, and in the destructor.
 */
#include "game/npc/agents/roles/MasterWorkState.h"

#include "engine/scene/Scene.h"
#include "game/characters/masters/Master.h"
#include "game/characters/states/WorkStates.h"
#include "game/core/events/WorldEventManager.h"
#include "game/data/people/MasterData.h"
#include "game/foundation/LayerDef.h"
#include "game/foundation/scene/Discard.h"
#include "game/npc/EventParameters.h"
#include "game/npc/agents/NTAgentHelper.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/framework/components/placement/TFollowObject.h"
#include "game/world/fields/TreeController.h"
#include "game/world/helpers/Identity.h"
#include "game/world/helpers/MathFunctions.h"
#include "game/world/paths/MoveTargets.h"
#include "game/world/paths/TargetPos.h"
#include "schema/wire/Common.h"
#include "schema/wire/Master.h"

namespace {

// Takes the first work house found under "Object Root" and uses its x and z as the logic position:
// a house at (4, 0, 7) gives (4, 7). Without a root or a house, the worker appears at the player.
NTAgentHelper::Target WorkHouseOrPlayer() {
  if (engine::SceneObject* root = engine::Scenes::Find("Object Root")) {
    for (Identity* thing : root->GetComponentsInChildren<Identity>()) {
      if (thing->ID().Type() != IdentifierType::MasterWorkHouse) continue;
      engine::Vector3 place = thing->object->Position();
      return std::make_shared<Reactive::TargetPos>(place.x, place.z);
    }
  }
  return std::make_shared<Reactive::TargetPlayer>();
}

}  // namespace

void NTAgentStateMasterWorkActive::OnEnter() {
  RoleState::OnEnter();
  NTAgentHelper::SpawnAtOutdoor(*agentData, WorkHouseOrPlayer(), true);
  // The callback holds `this`, so the subscription is tied to `subscribe`, which OnLeave() clears.
  WorldEventManager::Instance().OnScenePrepareAsObservable().Subscribe([this] { RemoveMarker(); }).EndWith(subscribe);
}

void NTAgentStateMasterWorkActive::OnLeave() {
  RoleState::OnLeave();
  NTAgentHelper::Despawn(*agentData);
  subscribe.Clear();
  RemoveMarker();
}

void NTAgentStateMasterWorkActive::OnCatch(const EventBase& eventData) {
  if (!EventParameters::Is(eventData, E_WORLD_EVENT::MASTER_WORK_ACTION_CHANGE)) return RoleState::OnCatch(eventData);
  auto* args = eventData.GetParam<MasterWorkActionChangeArgs>(0);
  // Events for other workers, or while the target is not active, are dropped here and not handed
  // to RoleState.
  if (args && args->instanceID == agentData->agentID && agentData->isTargetActive) OnMasterWorkActionChange(*args);
}

void NTAgentStateMasterWorkActive::OnMasterWorkActionChange(const MasterWorkActionChangeArgs& args) {
  using Action = MasterWorkActionChangeArgs::ActionType;
  auto ctrl = MasterData::FindCtrl(args.workKind, args.id);
  // GetWorkPosition(), SetMaster2WorkTargetPostion() and ShowMarker() use the character without a
  // null check and rely on this one. Anyone who calls them from elsewhere must check first.
  if (!ctrl || !agentData->character) return;
  switch (args.actionType) {
    case Action::MoveTo:
      return MoveTo(true, true, GetWorkPosition(args.workKind, *ctrl));
    case Action::Make:
      // A worker that is still walking is put straight at its place, so that the work does not
      // start on the way; one that has arrived is not moved.
      if (!agentData->character->IsArrived(false)) SetMaster2WorkTargetPostion(args.workKind, *ctrl);
      if (args.workKind != Kivra::WorkKind::Tree) return;
      // The cast is unchecked and relies on the kind Tree having a TreeController as its
      // controller. The weak pointer keeps the state from prolonging the tree's life.
      return NTAgentHelper::ChangeCharacterState<CharacterStateShakeTree>(
          *agentData, std::weak_ptr(std::static_pointer_cast<TreeController>(ctrl)), [] {});
    case Action::SetPos:
      return SetMaster2WorkTargetPostion(args.workKind, *ctrl);
    case Action::WaitCollect:
      NTAgentHelper::SetPosition(*agentData, GetWorkPosition(args.workKind, *ctrl));
      return ShowMarker();
  }
}

engine::Vector2 NTAgentStateMasterWorkActive::GetWorkPosition(Kivra::WorkKind workKind,
                                                              OutdoorGridObjectController& ctrl) const {
  return Master::PlaceAtWork(workKind, ctrl, agentData->character->currentPosition);
}

void NTAgentStateMasterWorkActive::SetMaster2WorkTargetPostion(Kivra::WorkKind workKind,
                                                               OutdoorGridObjectController& ctrl) const {
  engine::Vector2 place = GetWorkPosition(workKind, ctrl);
  NTAgentHelper::SetPosition(*agentData, place);
  // A logic position has no height, so the height is taken from a raycast against the ground
  // layers at the same place.
  agentData->character->SetHeight(MathFunctions::GetRaycastHeightByLogicPos(place, LayerDef::maskForGroundHeight));
}

void NTAgentStateMasterWorkActive::ShowMarker() {
  // A repeated WaitCollect reuses the present marker and only sets its target again, so markers do
  // not pile up.
  if (!widgetObj) widgetObj = WidgetManager::Instance().Spawn("Master/MasterWaitCollectWidget");
  auto* follower = widgetObj ? widgetObj->GetComponent<TFollowObject>() : nullptr;
  if (!follower) return;
  follower->SetTarget(agentData->character->object);
  follower->selfTarget = widgetObj;
  follower->height = 2.5f;
}

void NTAgentStateMasterWorkActive::RemoveMarker() { Discard(widgetObj); }
