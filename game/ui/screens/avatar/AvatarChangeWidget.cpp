/*
 * Lets the player try another gender, hair, face and colours on the character in the scene, and
 * sends the look once it is confirmed. OnUpdateView() and a change of gender both rebuild the part
 * lists, draw a random look and fill the rows of the first tab. Choices are kept as indices into
 * those lists and as colour refs, and ApplyPart() hands them to looks::TryOn() with the working
 * copy `appearence`. OnClickChangeAvatar() just opens the confirming dialog; SendOutfit() sends
 * the look and ResetToOriginalLook() takes it off. Both clear isTrying_, so that OnBeginShrink()
 * does not dress the character a second time.
 */
#include "game/ui/screens/avatar/AvatarChangeWidget.h"

#include "engine/scene/Declare.h"
#include "game/characters/AvatarManager.h"
#include "game/characters/CharacterHelper.h"
#include "game/characters/PlayerCharacter.h"
#include "game/characters/states/ActionStates.h"
#include "game/characters/states/BasicStates.h"
#include "game/data/DataManager.h"
#include "game/data/player/MyAvatarData.h"
#include "game/foundation/LockStorage.h"
#include "game/foundation/LockableBase.h"
#include "game/jobs/player/ProfileJobs.h"
#include "game/net/requests/OutfitRequests.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/screens/avatar/AccountWidget.h"
#include "schema/design/Avatar.h"
#include "schema/design/Clothing.h"
#include "schema/design/Npc.h"

#include <algorithm>

static const engine::Declares<AvatarChangeWidget, PopupBaseSlideH> declaredAvatarChangeWidget(
    "AvatarChangeWidget", [](auto& type) {
      type.Field("genderButtons", &AvatarChangeWidget::genderButtons);
      type.Field("table", &AvatarChangeWidget::table);
      type.Operation("OnClickMale", &AvatarChangeWidget::OnClickMale);
      type.Operation("OnClickFemale", &AvatarChangeWidget::OnClickFemale);
      type.Operation("OnRandom", &AvatarChangeWidget::OnRandom);
      type.Operation("OnClickPart", &AvatarChangeWidget::OnClickPart);
      type.Operation("OnClickChangeAvatar", &AvatarChangeWidget::OnClickChangeAvatar);
      type.Operation("OnClickClose", &AvatarChangeWidget::OnClickClose);
      type.Operation("OnNavigateBack", &AvatarChangeWidget::OnNavigateBack);
    });

// Returns null if there is no player character, so a caller that uses the result has to test it.
// Reset() ignores it, because the rows and the drawn look do not depend on it.
static CharacterBase* ReadyPlayerForChange() {
  CharacterBase* player = AvatarManager::Instance().GetPlayerCharacter();
  if (!player) return nullptr;
  player->isOutdoor = DataManager::Instance().IsOutdoor();
  player->ImmediatePartsLoading = true;
  player->ForceUpdatePhysics();
  return player;
}

void AvatarChangeWidget::Awake() {
  PopupBaseSlideH::Awake();
  hairColors = looks::FirstHairColors();
  // Puts the highest SortKey() first. Colours with equal keys keep the order in which
  // FirstHairColors() returned them.
  std::ranges::stable_sort(hairColors, std::greater(), [](const auto& color) { return color->SortKey(); });
  skinColors = looks::SkinColors();
}

void AvatarChangeWidget::Start() { SetupViewTransform(object->At("Child")); }

// Works on a copy, so that trying parts on leaves the look in Me().Appearence as the one to go
// back to. ShowGender() draws at random, so the character changes as soon as the screen is filled.
void AvatarChangeWidget::OnUpdateView() {
  appearence.CopyFrom(*Me().Appearence);
  gender = appearence.Gender;
  ShowGender();
}

// Covers a shrink that went through neither OnClickClose() nor SendOutfit(). After those two the
// flag is already false.
void AvatarChangeWidget::OnBeginShrink() {
  if (isTrying_) ResetToOriginalLook();
}

void AvatarChangeWidget::OnClickMale() { Reset(Kivra::Blueprint::Gender::Male); }
void AvatarChangeWidget::OnClickFemale() { Reset(Kivra::Blueprint::Gender::Female); }

// Prepares the character before ShowGender() puts new parts on it, so that ImmediatePartsLoading
// is already set for them.
void AvatarChangeWidget::Reset(Kivra::Blueprint::Gender newGender) {
  if (!IsExpanded()) return;
  appearence.Gender = gender = newGender;
  ReadyPlayerForChange();
  ShowGender();
}

// The order matters: the draw needs the lists for the new gender, and the rows mark the indices
// that the draw has chosen.
void AvatarChangeWidget::ShowGender() {
  CachePartsData();
  SelectRandomParts();
  ActivatePart(0);
  looks::UpdateGenderButtons(*genderButtons, gender);
}

void AvatarChangeWidget::CachePartsData() {
  using enum Kivra::Blueprint::Gender;
  hairParts.clear();
  faceParts.clear();
  looks::ForEachMakeItem([this](const Kivra::Blueprint::AvatarMakeItem& row, const auto& part) {
    // Any gender other than Female counts as Male here. With Male chosen, rows for Male and Both
    // pass and rows for Female are skipped.
    if (row.Gender() != Both && row.Gender() != (gender == Female ? Female : Male)) return;
    EquipmentSocket socket = EquipmentExtensionMethods::GetSocket(*part);
    if (socket == EquipmentSocket::Hair) hairParts.push_back(part);
    if (socket == EquipmentSocket::Face) faceParts.push_back(part);
  });
}

// Each colour is drawn before the part that shows it, because ApplyPart() reads the colour refs.
// The first call therefore still carries the previous skin colour, and the second one brings both
// new colours.
void AvatarChangeWidget::SelectRandomParts() {
  hairIndex = looks::RandomPlace(hairParts.size());
  hairColorRef = looks::At(hairColors, looks::RandomPlace(hairColors.size()));
  ApplyPart(looks::At(hairParts, hairIndex));
  faceIndex = looks::RandomPlace(faceParts.size());
  skinColorRef = looks::At(skinColors, looks::RandomPlace(skinColors.size()));
  ApplyPart(looks::At(faceParts, faceIndex));
  PlayAnim();
}

void AvatarChangeWidget::ApplyPart(const std::shared_ptr<Kivra::Blueprint::Equipment>& part) {
  // The flag is raised but never lowered here: a later part that fails to go on does not undo the
  // ones before it.
  if (looks::TryOn(appearence, part, looks::IDOf(hairColorRef), looks::IDOf(skinColorRef))) isTrying_ = true;
}

void AvatarChangeWidget::PlayAnim() {
  if (CharacterBase* player = AvatarManager::Instance().GetPlayerCharacter()) {
    player->ChangeState(std::make_shared<CharacterStateChangePart>(), true);
  }
  looks::PlayMakeOverSound();
}

void AvatarChangeWidget::OnRandom() {
  if (!IsExpanded()) return;
  SelectRandomParts();
  // Draws the open tab again, because its marks still show the indices from before the draw.
  ActivatePart(table->CurrentPartIndex());
}

void AvatarChangeWidget::OnClickPart(engine::SceneObject* tab) {
  int number = LookTabs::NumberOf(tab);
  if (number >= 0 && number != table->CurrentPartIndex()) ActivatePart(number);
}

// Tab 0 is hair, and any other number shows the face. The colour rows get -1 as the chosen place,
// so no swatch is marked until the player picks one, even though a random colour is worn.
void AvatarChangeWidget::ActivatePart(int tab) {
  auto to = [this](auto operation) { return std::bind_front(operation, this); };
  table->ActivatePart(tab);
  if (tab == 0) {
    table->ShowParts("Item", LookTabs::SlotsOf(hairParts, hairIndex), to(&AvatarChangeWidget::OnSelectHair));
    table->ShowColors("Color", LookTabs::SlotsOf(hairColors, -1), to(&AvatarChangeWidget::OnSelectHairHue));
  } else {
    table->ShowParts("Item", LookTabs::SlotsOf(faceParts, faceIndex), to(&AvatarChangeWidget::OnSelectFace));
    table->ShowColors("Color", LookTabs::SlotsOf(skinColors, -1), to(&AvatarChangeWidget::OnSelectSkinColor));
  }
}

void AvatarChangeWidget::ShowChoice(const std::shared_ptr<Kivra::Blueprint::Equipment>& part, std::string_view row,
                                    const engine::SceneObject& slot) {
  ApplyPart(part);
  PlayAnim();
  table->Mark(row, slot.Name());
}

void AvatarChangeWidget::OnSelectHair(engine::SceneObject* slot) {
  int place = LookTabs::NumberOf(slot);
  // IsExpanded() is tested first, so that a tap during the slide does not change hairIndex. With
  // hairIndex 2, a tap on slot 5 stores 5 and gets 2 back, so the part is shown; a second tap gets
  // 5 back and does nothing.
  if (IsExpanded() && std::exchange(hairIndex, place) != place) ShowChoice(looks::At(hairParts, place), "Item", *slot);
}

void AvatarChangeWidget::OnSelectFace(engine::SceneObject* slot) {
  int place = LookTabs::NumberOf(slot);
  if (IsExpanded() && std::exchange(faceIndex, place) != place) ShowChoice(looks::At(faceParts, place), "Item", *slot);
}

void AvatarChangeWidget::OnSelectHairHue(engine::SceneObject* slot) {
  auto color = looks::At(hairColors, LookTabs::NumberOf(slot));
  if (!IsExpanded() || std::exchange(hairColorRef, color) == color) return;
  // A colour is not applied by itself: the current hair is put on again and takes the new colour
  // with it.
  ShowChoice(looks::At(hairParts, hairIndex), "Color", *slot);
}

void AvatarChangeWidget::OnSelectSkinColor(engine::SceneObject* slot) {
  auto color = looks::At(skinColors, LookTabs::NumberOf(slot));
  if (!IsExpanded() || std::exchange(skinColorRef, color) == color) return;
  ShowChoice(looks::At(faceParts, faceIndex), "Color", *slot);
}

void AvatarChangeWidget::OnClickChangeAvatar() {
  if (!IsExpanded()) return;
  // If the player has refused the change before, the character wears the old look again. Shows the new look, so that
  // the player sees what they agree to.
  if (!isTrying_) {
    // The indices and colour refs outlive ResetToOriginalLook(), so these calls bring back the
    // same look and not a new random one.
    ApplyPart(looks::At(hairParts, hairIndex));
    ApplyPart(looks::At(faceParts, faceIndex));
  }
  AccountWidget::Open(AccountWidget::AccountWidgetState::ResetConfirm);
}

void AvatarChangeWidget::SendOutfit() {
  // OutfitOriginReplaced tells whether the free change has been used. From then on the request
  // that costs crystals is sent.
  auto send = Me().OutfitOriginReplaced ? NetworkHelper::SendOutfitOriginReplaceCrystal
                                        : NetworkHelper::SendOutfitOriginReplace;
  // The bag is locked before the request leaves, and the request is then given the lock to
  // release.
  LockStorage::ClothBag->TryLock();
  send(gender, looks::IDOf(looks::At(faceParts, faceIndex)), looks::IDOf(skinColorRef),
       looks::IDOf(looks::At(hairParts, hairIndex)), looks::IDOf(hairColorRef))
      ->Unlock(LockStorage::ClothBag);
  isTrying_ = false;  // the answer dresses the character, also after a failure
  WidgetManager::Instance().Hide(AccountWidget::kID);
  UIManager::Instance().ChangeToBasicState();
}

// Called on a refusal in the dialog and on closing. It also turns gravity on again and dresses the
// character from the stored data, which the trial has not touched.
void AvatarChangeWidget::ResetToOriginalLook() {
  isTrying_ = false;
  if (CharacterBase* player = ReadyPlayerForChange()) player->useGravity = true;
  Jobs::DressPlayerAsStored();
}

void AvatarChangeWidget::OnClickClose() {
  if (!IsExpanded()) return;
  // Runs even if nothing is being tried on, and before the change of state, so that
  // OnBeginShrink() finds isTrying_ false.
  ResetToOriginalLook();
  UIManager::Instance().ChangeToBasicState();
}
