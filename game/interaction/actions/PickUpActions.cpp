/*
 * Offers letters, advert letters, packages and daily gifts for picking up, and sends the player's
 * character to them. The four actions differ only in the identifier type, the lock, the collection
 * searched and the character state; two shared helpers do the rest. The find is looked up by ID
 * when the action runs, not remembered from the offer.
 */
#include "game/interaction/actions/PickUpActions.h"

#include "game/characters/AvatarManager.h"
#include "game/characters/PlayerCharacter.h"
#include "game/characters/states/WorkStates.h"
#include "game/data/DataManager.h"
#include "game/foundation/LockStorage.h"
#include "game/world/effects/SelectVFX.h"
#include "game/world/finds/DailyGiftController.h"
#include "game/world/finds/DailyGiftManager.h"
#include "game/world/finds/LetterAdvertController.h"
#include "game/world/finds/LetterController.h"
#include "game/world/finds/LetterManager.h"
#include "game/world/finds/PackageController.h"
#include "game/world/finds/PackageManager.h"
#include "game/world/helpers/Identity.h"

namespace {

// Things can be picked up only in the player's own town, and not while the request for another one of the same kind
// waits for its answer.
ActionState OfferToPickUp(const InputTarget& target, IdentifierType type, const std::shared_ptr<LockableBase>& guard) {
  // A null guard counts as unlocked, so a kind without a lock is limited by type and town alone.
  bool isFree = target.idType() == type && DataManager::Instance().IsInMyTown() && !(guard && guard->IsLocked());
  return DefaultIf(isFree);
}

// PickUp is the character state that takes over from the walk; it is built here with the find
// before the walk starts. Finds is any collection whose Find takes an identity's ID and returns
// something that tests as a pointer.
template <class PickUp, class Finds>
void WalkAndPickUp(const UIContextActionButton& touched, const Finds& finds) {
  auto find = touched.identity() ? finds.Find(touched.identity()->ID()) : nullptr;
  PlayerCharacter* player = AvatarManager::Instance().GetPlayerCharacter();
  // The find can be gone, or have no scene object, by the time the action runs. The tap then does
  // nothing, not even the selection effect.
  if (!find || !find->GetSceneObject() || !player) return;
  SceneHelper::SelectVFX::Play(touched.target());
  player->MoveTo(find->GetSceneObject()->Position(), 0.5f, std::make_shared<PickUp>(find));
}

}  // namespace

ActionState LetterActionSelect::UpdateTarget(const InputTarget& target) {
  return Offer(target, OfferToPickUp(target, IdentifierType::Letter, LockStorage::Letter));
}

void LetterActionSelect::Run() { WalkAndPickUp<CharacterStatePickUpLetter>(*context, LetterManager::Instance().Ctrls); }

ActionState LetterAdvertActionSelect::UpdateTarget(const InputTarget& target) {
  // There is no lock for advert letters, so no pending request holds this offer back.
  return Offer(target, OfferToPickUp(target, IdentifierType::LetterAdvert, nullptr));
}

void LetterAdvertActionSelect::Run() {
  WalkAndPickUp<CharacterStatePickUpLetterAd>(*context, LetterManager::Instance().AdCtrls);
}

ActionState PackageActionSelect::UpdateTarget(const InputTarget& target) {
  return Offer(target, OfferToPickUp(target, IdentifierType::Package, LockStorage::Package));
}

void PackageActionSelect::Run() {
  WalkAndPickUp<CharacterStatePickUpPackage>(*context, PackageManager::Instance().Ctrls);
}

ActionState DailyGiftActionSelect::UpdateTarget(const InputTarget& target) {
  return Offer(target, OfferToPickUp(target, IdentifierType::DailyGift, LockStorage::DailyGift));
}

void DailyGiftActionSelect::Run() {
  WalkAndPickUp<CharacterStatePickUpDailyGift>(*context, DailyGiftManager::Instance().Ctrls);
}
