/*
 * Lets the player feed animals, gather their products and finish a ranch that has been built.
 * Feeding and gathering first replace a touched animal with its ranch, then look up the ranch
 * data, which exists only for a ranch in the player's own town, and are offered once the ranch is
 * past construction. Selecting a ranch is offered in any town, but there it only plays the touch
 * effect unless the ranch is the player's own.
 */
#include "game/interaction/actions/RanchActions.h"

#include "game/data/DataManager.h"
#include "game/data/town/production/RanchData.h"
#include "game/interaction/actions/ActionHelper.h"
#include "game/interaction/work/LivestockWorkStates.h"
#include "game/net/requests/Guard.h"
#include "game/net/requests/RanchRequests.h"
#include "game/tutorial/BeginnerGuide.h"
#include "game/ui/screens/storage/StorageItemChooseButton.h"
#include "game/world/helpers/Identity.h"
#include "game/world/ranches/LivestockObject.h"
#include "game/world/ranches/RanchController.h"
#include "game/world/ranches/RanchManager.h"
#include "schema/design/Livestock.h"
#include "schema/design/Stuff.h"
#include "schema/wire/Ranch.h"

namespace {

// If any link from the animal to its ranch's scene object is missing, both references stay on the
// animal. On success the identity is taken from the new target, so the two always match.
void LetAnimalStandForRanch(engine::Ref<engine::SceneObject>& target, engine::Ref<Identity>& identity) {
  if (!target || !identity || identity->ID().Type() != IdentifierType::Livestock) return;
  auto* animal = target->GetComponent<LivestockObject>();
  auto ranch = animal ? RanchManager::Instance().Ctrls.Find(animal->ranchNo) : nullptr;
  if (!ranch || !ranch->GetSceneObject()) return;
  target = ranch->GetSceneObject();
  identity = target->GetComponent<Identity>();
}

// Null stands for another type of target, another town or an unknown ranch, and callers treat
// these alike.
std::shared_ptr<RanchData> FindOwnRanch(const InputTarget& target) {
  if (target.idType() != IdentifierType::Ranch || !DataManager::Instance().IsInMyTown()) return nullptr;
  auto ranch = RanchManager::Instance().Find(target.identity->ID());
  return ranch ? ranch->Data : nullptr;
}

// Accepts null, so the result of FindOwnRanch can be passed in directly.
bool IsRanchInUse(const std::shared_ptr<RanchData>& ranch) {
  return ranch && ranch->RanchRef && ranch->RanchState != Kivra::RanchState::WaitForBuild;
}

}  // namespace

void RanchActionFeed::FilterTarget(engine::Ref<engine::SceneObject>& target, engine::Ref<Identity>& identity) {
  LetAnimalStandForRanch(target, identity);
}

ActionState RanchActionFeed::UpdateTarget(const InputTarget& target) {
  auto ranch = FindOwnRanch(target);
  if (!IsRanchInUse(ranch)) return Offer(target, ActionState::Unavailable);
  // A ranch without hungry animals still shows the feed, but inactive.
  Offer(target, ranch->CalcHungryLivestockCount() > 0 ? ActionState::Active : ActionState::Inactive);

  // The richer context replaces the one from the offer, so it has to be set after Offer. The
  // feed's ID is also kept in a field for MakeWork and DragMove.
  auto button = std::make_shared<UIContextItemChooseButton>(target);
  button->itemRefID = feedRefID_ = ranch->GetFeed();
  button->reqQty = 1;
  button->stuffType = Kivra::Blueprint::StuffType::Barn;
  context = button;
  return state;
}

std::shared_ptr<UIStateBase> RanchActionFeed::MakeWork() const {
  return std::make_shared<UIStateLivestockFeed>(feedRefID_);
}

void RanchActionFeed::DragMove(engine::SceneObject* handle) {
  engine::Ref<StorageItemChooseButton> button = handle ? handle->GetComponent<StorageItemChooseButton>() : nullptr;
  // The button and the feed are read before the base call, so the update below works with the
  // values from before that step.
  std::int32_t feed = feedRefID_;
  DragAction::DragMove(handle);
  if (button) button->UpdateQty1InProgress(feed, Kivra::Blueprint::StuffType::Barn);
}

void RanchActionGather::FilterTarget(engine::Ref<engine::SceneObject>& target, engine::Ref<Identity>& identity) {
  LetAnimalStandForRanch(target, identity);
}

ActionState RanchActionGather::UpdateTarget(const InputTarget& target) {
  ranchData = FindOwnRanch(target);
  if (!IsRanchInUse(ranchData)) return Offer(target, ActionState::Unavailable);
  Offer(target, ActionState::Active);
  // The offer starts as active, and UpdateState then corrects it: with 0 animals that have a
  // product, the returned state is Inactive.
  UpdateState();
  return state;
}

void RanchActionGather::UpdateState() {
  // Without a usable ranch the state is left as it was.
  if (IsRanchInUse(ranchData))
    state = ranchData->CalcLivestockCountHasProduct() > 0 ? ActionState::Active : ActionState::Inactive;
}

std::shared_ptr<UIStateBase> RanchActionGather::MakeWork() const { return std::make_shared<UIStateLivestockGather>(); }

ActionState RanchActionSelect::UpdateTarget(const InputTarget& target) {
  if (target.idType() != IdentifierType::Ranch) return Offer(target, ActionState::Unavailable);
  BeginnerGuide::OnClickRanch(target.identity->ID().No());
  return Offer(target, ActionState::RunAsDefault);
}

void RanchActionSelect::Run() {
  engine::SceneObject* target = context->target();
  // Null here means a ranch in another town or one that was not found; the touch effect is still
  // played for it.
  auto ranch = FindOwnRanch(context->inputTarget);
  if (!target) return;
  // This is the case where building time is still left. A ranch that gets past it with RanchState
  // at WaitForBuild is ready to be completed.
  if (ranch && ranch->IsWaitForBuild()) return ActionHelper::SelectConstruction(target, ranch->BuildAt);

  ActionHelper::PlayTouchVFX(target);
  // TryLock comes last, so the lock is taken only when a request will follow; if it fails, an
  // earlier one is still pending.
  if (!ranch || ranch->RanchState != Kivra::RanchState::WaitForBuild || !ranch->TryLock()) return;
  ranch->BuildState = RanchBuildState::COMPLETECLICKED;
  // The callback owns the guard, so the lock belongs to the answer and not to this method.
  NetworkHelper::SendRanchComplete(static_cast<std::int32_t>(ranch->RanchID),
                                   [lock = NetworkHelper::Guard(ranch)] { lock.Release(); });
}
