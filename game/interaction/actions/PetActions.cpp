/*
 * Turns taps and drags on pets into screens, work states, requests or a walk. A tap is first
 * redirected to the pet's own scene object, then offered by type, and finally resolved by looking
 * the pet up in PetManager again, so nothing about the pet is kept between these steps. Feeding is
 * a separate drag action whose food item is chosen when it is constructed, and the brand pets have
 * their own talk action.
 */
#include "game/interaction/actions/PetActions.h"

#include "game/characters/AvatarManager.h"
#include "game/characters/PlayerCharacter.h"
#include "game/characters/pets/FieldPetController.h"
#include "game/characters/pets/PetManager.h"
#include "game/core/events/WorldEventManager.h"
#include "game/data/DataManager.h"
#include "game/data/pets/FieldPetData.h"
#include "game/data/player/MyAvatarData.h"
#include "game/design/BlueprintStorage.h"
#include "game/interaction/work/SingleWorkStates.h"
#include "game/interaction/work/UIStatePetFeed.h"
#include "game/net/requests/PetRequests.h"
#include "game/npc/dialog/Talk.h"
#include "game/services/SoundManager.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/framework/backscreens/BackscreenEmpty.h"
#include "game/ui/screens/pets/PetFeedWidget.h"
#include "game/ui/screens/pets/PetInfoWidget.h"
#include "game/ui/screens/storage/StorageItemChooseButton.h"
#include "game/ui/screens/storage/StorageTicketChooseButton.h"
#include "game/world/helpers/Identity.h"
#include "schema/design/Stuff.h"
#include "schema/design/Ticket.h"
#include "schema/wire/Money.h"

namespace {

// Either lookup can come back empty, for a missing design or a token the player has no entry for,
// and both count as having none.
bool HasPetCareToken() {
  auto design = BlueprintStorage::Instance().GetTokenByType(Kivra::Blueprint::TokenType::PetCare);
  auto* token = design ? Me().TokenList.Find(design->Type()) : nullptr;
  return token && (*token)->TokenCount() >= 1;
}

// The back screen is shown before the widgets that belong on it. Food is added only if the caller
// asks for it and the pet can grow; a pet that cannot be fed now gets the cool time widget in its
// place.
void ShowPetInfo(const PetManager::Pet& pet, bool withFood) {
  WidgetManager& widgets = WidgetManager::Instance();
  widgets.Show(BackscreenEmpty::kID);
  widgets.Show(PetInfoWidget::kID, pet.Object->object);
  std::string_view food = pet.CanFeed ? PetFeedWidget::kID : PetFeedCoolTimeWidget::kID;
  if (withFood && pet.CanGrow) widgets.Show(food, pet.Object->object);
}

// Returns false if the pet cannot be selected now.
bool SelectPet(const PetManager::Pet& pet) {
  // The object is tested first because a failed lookup in PetManager has none, and Ctrl is used
  // only after that.
  if (!pet.Object || pet.Ctrl->IsLocked()) return false;
  DataManager& game = DataManager::Instance();
  const InstanceID id = pet.Ctrl->ID();
  // The cast gives null for a pet with another kind of controller, so such a pet never counts as
  // cared for.
  auto resident = std::dynamic_pointer_cast<FieldPetController>(pet.Ctrl);
  bool isCaredFor = resident && resident->Data->HelperId != 0;
  bool isAtHome = game.IsInMyTown();
  // Caring needs all four conditions. A visitor without a token, or one who taps a pet that
  // already has a helper, goes on to the plain info below.
  if (!isAtHome && resident && !isCaredFor && HasPetCareToken()) {
    UIManager::Instance().ChangeState(std::make_shared<UIStatePetCare>(resident));
    return true;
  }
  // Whatever passes this test is at home and cared for. Being cared for implies that resident is
  // not null, so the code below uses it without a check.
  if (!isAtHome || !isCaredFor) {
    // At home, food goes with every pet except another avatar's MyPet: if MyAvatarID is 5, a MyPet
    // with number 7 shows its info alone.
    ShowPetInfo(pet, isAtHome && (id.Type() != IdentifierType::MyPet || id.No() == game.MyAvatarID));
    return true;
  }
  UIManager::Instance().DeselectObject();  // otherwise the next tap on the pet would only do this
  // The lock is taken before the request goes out and is handed to its Unlock. While it is held,
  // the IsLocked test at the top turns further taps away, so the reward is not requested twice.
  resident->TryLock();
  NetworkHelper::SendFieldPetCareRewardCollect(pet.Object->object->Position(), static_cast<std::int32_t>(id.No()), {})
      ->Unlock(resident);
  return true;
}

}  // namespace

// Target and identity are replaced together so that they describe the same pet. Indoors, without
// an identity or for an unknown ID, both stay as they were.
void PetActionSelect::FilterTarget(engine::Ref<engine::SceneObject>& target, engine::Ref<Identity>& identity) {
  if (!identity || !DataManager::Instance().IsOutdoor()) return;
  if (PetObject* pet = PetManager::Instance().Find(identity->ID()).Object) {
    target = pet->object;
    identity = pet->identity();
  }
}

ActionState PetActionSelect::UpdateTarget(const InputTarget& target) {
  IdentifierType type = target.idType();
  bool isPet = type == IdentifierType::FieldPet || type == IdentifierType::MyPet || type == IdentifierType::ElfPet;
  return Offer(target, DefaultIf(isPet && DataManager::Instance().IsOutdoor()));
}

void PetActionSelect::Run() {
  engine::SceneObject* target = context->target();
  // When there is no identity or the pet refuses the selection, the tap ends in a deselect and a
  // sound.
  if (context->identity() && SelectPet(PetManager::Instance().Find(context->identity()->ID()))) return;
  UIManager::Instance().DeselectObject();
  if (target) SoundManager::Instance().PlayGameObject(-1, "3D-Crop-Select", 0.5f, false, target);
}

PetActionFeedDrag::PetActionFeedDrag(const InputTarget& target, std::int32_t itemRefID)
    : DragAction(ActionButtonID::PetFeed), food_(std::make_shared<UIContextItemChooseButton>(target)) {
  // The base class's context and food_ share one object, so the values filled in below are seen
  // through both.
  context = food_;
  food_->itemRefID = itemRefID;
  auto stuffRef = Designs().Stuff->Item(itemRefID);
  if (!stuffRef) return;
  food_->stuffType = stuffRef->Type();
  // The limit itself is enough: with a limit of 10, level 10 returns here, while level 9 makes the
  // action inactive and records the 10.
  if (Me().Level >= stuffRef->LevLimit()) return;
  SetActionInactive(ActionInactiveReason::NotEnoughLevel);
  levLimit = stuffRef->LevLimit();
}

std::shared_ptr<UIStateBase> PetActionFeedDrag::MakeWork() const {
  return std::make_shared<UIStatePetFeed>(Target(), food_->itemRefID);
}

void PetActionFeedDrag::DragMove(engine::SceneObject* handle) {
  WorkStroke::DragMove(handle);
  // The dragged handle carries one of two button types, and only the item button needs the stuff
  // type as well.
  if (auto* button = handle->GetComponent<StorageItemChooseButton>()) {
    button->UpdateQty1InProgress(food_->itemRefID, food_->stuffType);
  } else if (auto* ticket = handle->GetComponent<StorageTicketChooseButton>()) {
    ticket->UpdateQty1InProgress(food_->itemRefID);
  }
}

ActionState BrandPetSelectTalk::UpdateTarget(const InputTarget& target) {
  return Offer(target, ActiveIf(target.idType() == IdentifierType::BrandPet));
}

void BrandPetSelectTalk::Run() {
  engine::SceneObject* target = context->target();
  auto* talk = target ? target->GetComponent<Talk>() : nullptr;
  auto* pet = talk && talk->IsEnabled() ? target->GetComponent<BrandPetObject>() : nullptr;
  PlayerCharacter* player = AvatarManager::Instance().GetPlayerCharacter();
  if (!pet || !player) return;
  // The pet has to change state before the walk begins, because its position is read just once, in
  // the call to MoveTo.
  pet->SetStateTalk();
  // Both callbacks hold raw pointers and can run after this method has returned, which is why they
  // are tied to the pet.
  Core::Action<> greet = engine::Guarded(pet, [target] {
    WorldEventManager::Instance().SendEvent(E_WORLD_EVENT::PLAYER_APPROACH_TARGET, {engine::Ref(target)});
  });
  Core::Action<> walkOn = engine::Guarded(pet, [pet] { pet->SetStateWalk(); });
  player->MoveTo(target->Position(), 1.5f, greet, walkOn, ReleasePropOptions::None, MoveToOptions::None);
}
