/*
 * Feeds one particular pet with the item dragged onto it. OnCheckTarget() lets only that pet
 * through, OnCheckStuff() may offer to buy missing food, and OnAddTarget() locks the pet.
 * TryAllTargets() then sends the request that fits the kind of pet, and the answer ends the state.
 * The lock is kept in locked_ from the selection until Leave().
 */
#include "game/interaction/work/UIStatePetFeed.h"

#include "game/characters/pets/ElfPetController.h"
#include "game/characters/pets/PetManager.h"
#include "game/data/DataManager.h"
#include "game/data/pets/ElfPetData.h"
#include "game/data/player/MyAvatarData.h"
#include "game/design/BlueprintStorage.h"
#include "game/interaction/work/PlayerAtWork.h"
#include "game/net/requests/PetRequests.h"
#include "game/services/SoundManager.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/world/helpers/Identity.h"
#include "schema/design/Elf.h"
#include "schema/wire/FieldPet.h"

#include <iterator>

namespace {

PetManager::Pet PetShownBy(const engine::SceneObject* object) {
  return PetManager::Instance().Find(Identity::Of(object));
}

// Compares the elf with the last record of the level table. If that record has 500 points, an elf
// with 500 has learned all and one with 499 has not. The check for an empty table must come first,
// because std::prev() needs an element before end().
bool HasLearnedAll(const ElfPetController& elf) {
  const auto& levels = Designs().ElfLevel->Records();
  return !levels.empty() && elf.Data->Exp() >= std::prev(levels.end())->second->Exp();
}

}  // namespace

UIStatePetFeed::UIStatePetFeed(engine::SceneObject* pet, std::int32_t ticketRefID)
    : WorkStateBase(UIState::PetFeed), ticketRefID(ticketRefID), pet_(pet) {
  firstTarget = pet;
}

void UIStatePetFeed::Enter() {
  WorkStateBase::Enter();
  ApplyTouchParams();
}

bool UIStatePetFeed::OnCheckTarget(engine::SceneObject* target) {
  PetManager::Pet pet = PetShownBy(target);
  return !isSelectLock && pet.Object && pet.Object->object == pet_.Get() && !pet.Ctrl->IsLocked() && pet.CanFeed;
}

// Only elves are checked for food here. An elf that has learned all passes too, so that
// IsPetExpMax() can turn it away with an alert in TryAllTargets().
bool UIStatePetFeed::OnCheckStuff(engine::SceneObject* target) {
  auto elf = std::dynamic_pointer_cast<ElfPetController>(PetShownBy(target).Ctrl);
  // The player is not asked to pay for food that the elf would refuse.
  if (!elf || HasLearnedAll(*elf) || Me().GetStuffCount(ticketRefID) > 0) return true;
  OfferForCrystals(ticketRefID, target);
  return false;
}

void UIStatePetFeed::OnAddTarget(const Selection& selection) {
  PetManager::Pet pet = PetShownBy(selection->gameObject.Get());
  // If the lock is refused, locked_ stays empty, and TryAllTargets() ends the state without a
  // request.
  if (!pet.Object || !pet.Ctrl->TryLock()) return;
  locked_ = pet.Ctrl;
  SoundManager::Instance().PlayGameObject(-1, "3D-Crop-Seed", 0.6f, false, pet.Object->object);
}

bool UIStatePetFeed::IsPetExpMax(const Selection& selection) {
  auto elf = std::dynamic_pointer_cast<ElfPetController>(PetShownBy(selection->gameObject.Get()).Ctrl);
  if (!elf || !HasLearnedAll(*elf)) return false;
  WidgetManager::Instance().Alert(AlertMessageType::Prohibition, "Pet_Feed_No");
  return true;
}

void UIStatePetFeed::TryAllTargets() {
  // While the offer for crystals is open, letting go must not end the state. OfferForCrystals()
  // clears the lock before it calls this method again.
  if (isSelectLock) return;
  auto pet = locked_.lock();
  // The test for an empty list has to stand before front(), which needs at least one element.
  if (!pet || multiTargets.empty() || IsPetExpMax(multiTargets.front()))
    return UIManager::Instance().ChangeToBasicState();

  NetworkHelper::Context request;
  auto leave = [](const std::string&) { UIManager::Instance().ChangeToBasicState(); };
  if (pet->ID().Type() == IdentifierType::ElfPet) {
    request = NetworkHelper::SendElfFeedPutReq(pet->ID().No(), ticketRefID)->Then(GetUIStateHostage(), leave);
  } else if (pet->ID().Type() == IdentifierType::MyPet) {
    request = NetworkHelper::SendMyPetFeedPut(ticketRefID)->Then(GetUIStateHostage(), leave);
  } else {
    // Field pets answer with a result code, so a lack of food is reported to the player here
    // before the state ends.
    auto afterAnswer =
        GOAction<Kivra::FieldPetResult>::New(GetUIStateHostage())->OnLive([](Kivra::FieldPetResult result) {
          if (result == Kivra::FieldPetResult::UnderflowTicket) {
            WidgetManager::Instance().Alert(AlertMessageType::Prohibition, "Alert_NotEnoughTicket");
          }
          UIManager::Instance().ChangeToBasicState();
        });
    request = NetworkHelper::SendFieldPetFeedPut(static_cast<std::int32_t>(pet->ID().No()), ticketRefID, afterAnswer);
  }
  PlayerAtWork::LetGoUnanswered(request, this);
}

void UIStatePetFeed::Leave() {
  // Unlocks only a pet that this state has locked itself and that still exists, whichever way the
  // state ends.
  if (auto pet = locked_.lock()) pet->Unlock();
  SoundManager::Instance().PlayUI(-1, "2D-Pop-UP", 0.5f, false);
  WorkStateBase::Leave();
}
