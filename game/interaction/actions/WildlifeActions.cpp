/*
 * Offers shellfish for gathering and wild animals for chasing away, both in the player's own town.
 * Gathering supplies a work state to the drag logic, while an animal goes straight into the
 * UIStateKickAnimal.
 */
#include "game/interaction/actions/WildlifeActions.h"

#include "game/data/DataManager.h"
#include "game/data/player/MyAvatarData.h"
#include "game/interaction/work/UIStateKickAnimal.h"
#include "game/interaction/work/WildWorkStates.h"
#include "game/ui/framework/UIManager.h"
#include "game/world/animals/AnimalController.h"
#include "game/world/animals/AnimalManager.h"
#include "game/world/finds/ShellfishController.h"
#include "game/world/finds/ShellfishManager.h"
#include "game/world/helpers/Identity.h"

ActionState ShellfishGather::UpdateTarget(const InputTarget& target) {
  const DataManager& data = DataManager::Instance();
  bool isOwn = target.idType() == IdentifierType::Shellfish && data.IsInMyTown();
  auto shellfish = isOwn ? ShellfishManager::Instance().Ctrls.Find(target.identity->ID()) : nullptr;
  if (!shellfish || shellfish->IsLocked()) return Offer(target, ActionState::Unavailable);
  std::int32_t level = ShellfishObject::LevelLimit();
  // With a level limit of 10, a player at level 9 gets the offer through OfferFromLevel, and one
  // at level 10 gets it as active.
  return Me().Level < level ? OfferFromLevel(target, level) : Offer(target, ActionState::Active);
}

std::shared_ptr<UIStateBase> ShellfishGather::MakeWork() const {
  return std::make_shared<UIStateShellfishPick>(Target());
}

ActionState WildAnimalSelect::UpdateTarget(const InputTarget& target) {
  // Not offered while a chase is the current state, so a touch during it does not start another
  // one.
  bool isOffered = target.idType() == IdentifierType::Animal && DataManager::Instance().IsInMyTown() &&
                   UIManager::Instance().GetCurrentState() != UIState::KickAnimal;
  return Offer(target, DefaultIf(isOffered));
}

void WildAnimalSelect::Run() {
  auto animal = context->identity() ? AnimalManager::Instance().Ctrls.Find(context->identity()->ID()) : nullptr;
  // UpdateTarget does not look at the animal's state, so touches on one that is leaving or locked
  // are dropped here.
  if (!animal || animal->IsLeaving() || animal->IsLocked()) return;
  UIManager::Instance().ChangeState(std::make_shared<UIStateKickAnimal>(animal));
}
