/*
 * Moves, dresses and places the character of a hired worker. A change of work enters through
 * OnWorkActionChange, which looks up the workplace, gets a standing place from PlaceAtWork and
 * then either walks the character there or puts it there at once. The record in Data is shared
 * with the manager of the workers: UpdatePositionFromSpawnLoc writes the start position into it,
 * and OnTargetReached writes the place after a walk. SetData therefore has to come before the
 * outfit and the start position are applied.
 */
#include "game/characters/masters/Master.h"

#include "engine/scene/Declare.h"
#include "game/characters/AvatarManager.h"
#include "game/characters/CharacterHelper.h"
#include "game/characters/PlayerCharacter.h"
#include "game/characters/states/WorkStates.h"
#include "game/core/GameManager.h"
#include "game/core/events/EventArgs.h"
#include "game/data/DataManager.h"
#include "game/data/avatar/AvatarAppearenceData.h"
#include "game/data/people/MasterData.h"
#include "game/data/town/WorldSceneData.h"
#include "game/foundation/LayerDef.h"
#include "game/foundation/scene/Discard.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/framework/components/placement/TFollowObject.h"
#include "game/world/CachedSceneObjects.h"
#include "game/world/fields/TreeController.h"
#include "game/world/helpers/Identity.h"
#include "game/world/helpers/MathFunctions.h"
#include "game/world/helpers/SceneHelper.h"
#include "game/world/paths/TargetPos.h"
#include "schema/design/Npc.h"
#include "schema/wire/Common.h"
#include "schema/wire/Master.h"

#include <algorithm>

static const engine::Declares<Master, CharacterBase> declaredMaster("Master");

void Master::Awake() {
  TownCharacter::Awake();
  InitBones("human", Kivra::Blueprint::Gender::Both);
  InitAnimation({"human"});
  walkSpeed = 1.2f;
  runSpeed = 5.5f;
}

void Master::OnEnable() {
  // A character from the pool may have been started in another town.
  playerCharacter = AvatarManager::Instance().GetPlayerCharacter();
  if (widgetObj) widgetObj->SetActive(true);
}

void Master::OnDisable() {
  TownCharacter::OnDisable();
  if (widgetObj) widgetObj->SetActive(false);
}

void Master::Update() {
  TownCharacter::Update();
  UpdateMove(LookAtPlayer, StepAwayFromPlayer);
}

// The result is that of OnGiving alone. What the base class returns for the message is dropped.
bool Master::OnMessage(const std::shared_ptr<const EventBase>& msg) {
  TownCharacter::OnMessage(msg);
  return OnGiving(*msg);
}

void Master::OnFreeResource() {
  // The next worker that gets this character from the pool must not finish its walk or hold its tool.
  StopPathMove(false);
  BeIdle();
  TownCharacter::OnFreeResource();
  // OnEnable shows the marker whenever widgetObj is set, so a marker left here would appear over
  // the next worker that gets this character.
  Discard(widgetObj);
}

void Master::ResetMove() {
  // While the character rides, nothing is reset, so it keeps its followTarget too.
  if (onRiding) return;
  StandInPlace();
  followTarget = nullptr;
}

void Master::OnTargetReached() {
  TownCharacter::OnTargetReached();
  // Despawn takes the record away, so Data can be nullptr here. A hidden character does not
  // overwrite the stored place either.
  if (!Data || !object->IsActive()) return;
  Data->Position.x = currentPosition.x;
  Data->Position.y = currentPosition.y;
  Data->Position.height = currentHeight;
  Data->Position.angle = currentAngle;
}

// Needs a record with an Appearence, because both pointers are followed without a test.
void Master::ApplyOutfit() { CharacterHelper::ApplyOutfit(*Data->Appearence, this); }

bool Master::UpdatePositionFromSpawnLoc() {
  if (!GameManager::Scene->World) return false;
  for (Identity* thing : GameManager::Scene->World->GetComponentsInChildren<Identity>()) {
    // The first work house found decides the place. Any others are not looked at.
    if (thing->ID().Type() != IdentifierType::MasterWorkHouse) continue;
    engine::Vector2 place = MathFunctions::GetLogicPosByPhysicPos(thing->object->Position());
    Data->Position.x = place.x;
    Data->Position.y = place.y;
    Data->Position.height = MathFunctions::GetWorldHeightByPhysicPos(thing->object->Position());
    Data->Position.interiorID = DataManager::Instance().GetWorldScene().InteriorID;
    Data->Position.direction = {};
    return true;
  }
  // Data->Position is unchanged here, so a caller that ignores the result goes on with the place
  // stored before.
  return false;
}

void Master::OnWorkActionChange(const MasterWorkActionChangeArgs& args) {
  using Action = MasterWorkActionChangeArgs::ActionType;
  auto workplace = MasterData::FindCtrl(args.workKind, args.id);
  if (!workplace) return;
  // MoveTo is the action that makes the character walk. The others below put it at the workplace
  // without a walk.
  if (args.actionType == Action::MoveTo) {
    engine::Vector2 place = GetWorkPosition(args.workKind, *workplace);
    return MoveTo(Reactive::TargetPos(place.x, place.y));
  }
  // A worker that has already arrived is not moved again for Make, so it starts from the place it
  // walked to. If it is still on its way when Make comes, it is put at the workplace at once.
  if (args.actionType != Action::Make || !IsArrived(false)) SetMaster2WorkTargetPostion(args.workKind, *workplace);
  if (args.actionType == Action::WaitCollect) ShowWaitMarker();
  if (args.actionType == Action::Make && args.workKind == Kivra::WorkKind::Tree) {
    ChangeState(std::make_shared<CharacterStateShakeTree>(std::dynamic_pointer_cast<TreeController>(workplace), [] {}));
  }
}

void Master::ShowWaitMarker() {
  // The marker is spawned at the first WaitCollect and used again for later ones. Spawn may give
  // nothing, and then the worker has no sign.
  if (!widgetObj) widgetObj = WidgetManager::Instance().Spawn("Master/MasterWaitCollectWidget");
  if (!widgetObj) return;
  auto* follow = widgetObj->GetComponent<TFollowObject>();
  follow->height = 2.5f;
  follow->SetTarget(object);
}

// Looks for an empty cell around the building's body and hands the search half of the longer side
// in whole numbers: an area of 3 by 5 gives 5 / 2 = 2. Without a shown model, a PhysicalObject or
// a known size there is nothing to search around, and the building's own position is returned.
static engine::Vector2 FreePlaceBeside(const GridObjectController& building) {
  constexpr float kBestDistance = 5;
  auto* shown = dynamic_cast<const HolderController*>(&building);
  engine::SceneObject* model = shown ? shown->GetSceneObject() : nullptr;
  auto* body = model ? model->GetComponent<PhysicalObject>() : nullptr;
  const auto& size = building.Placement.AreaSize;
  if (!body || !size) return building.Placement.GetLogicPos();
  GridPos cell;
  float height = 0, angle = 0;
  SceneHelper::FindEmptyPositionAroundActor(body, kBestDistance, std::max<int>(size->Width(), size->Height()) / 2, cell,
                                            height, angle);
  return MathFunctions::GetLogicPosByGridPos(cell);
}

engine::Vector2 Master::PlaceAtWork(Kivra::WorkKind workKind, const GridObjectController& ctrl, engine::Vector2 from) {
  constexpr float kPoleLength = 1.5f;
  engine::Vector2 place = ctrl.Placement.GetLogicPos();
  switch (workKind) {
    case Kivra::WorkKind::Farm:
      return place;
    case Kivra::WorkKind::Ranch:
    case Kivra::WorkKind::Factory:
      return FreePlaceBeside(ctrl);
    case Kivra::WorkKind::Tree:
      // Stops the worker 1.5 short of the tree on the side it comes from. With the tree at (10, 0)
      // and the worker at (4, 0), the direction is (1, 0) and the place is (8.5, 0).
      return place - (place - from).Normalized() * kPoleLength;
    default:
      // Kinds of work without a rule above give the zero vector, not the position of the
      // workplace.
      return {};
  }
}

engine::Vector2 Master::GetWorkPosition(Kivra::WorkKind workKind, const GridObjectController& ctrl) const {
  return PlaceAtWork(workKind, ctrl, currentPosition);
}

void Master::SetMaster2WorkTargetPostion(Kivra::WorkKind workKind, const GridObjectController& ctrl) {
  engine::Vector2 place = GetWorkPosition(workKind, ctrl);
  // The path that the character was on does not begin at its new place.
  if (IsPathRequested() || moveType == MoveType::Path) StopPathMove(false);
  SetPosition(place);
  SetHeight(MathFunctions::GetRaycastHeightByLogicPos(place, LayerDef::maskForGroundHeight));
  ForceUpdatePhysics();
}

// Accepts a TargetPos and ignores other targets. The position is turned into a point on the ground
// and passed to the inherited overload, which stays visible only through the using-declaration in
// the class.
void Master::MoveTo(const Reactive::TargetBase& target) {
  auto* place = dynamic_cast<const Reactive::TargetPos*>(&target);
  if (!place) return;
  moveType = MoveType::Fixed;
  MoveTo(MathFunctions::GetRayCastPhysicPosByLogicPos({place->x, place->y}, LayerDef::maskForGroundHeight));
}
