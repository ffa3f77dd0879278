/*
 * Starts and stops the live pictures of elves, the player's avatar and pets, which UIManager
 * renders. An elf's picture is tied to the texture widget passed along, while the avatar and pet
 * pictures go through render targets that UIManager holds. Dragging turns the elf or the avatar.
 */
#include "game/ui/screens/pets/PetLookViews.h"

#include "engine/render/materials/Texture.h"
#include "engine/scene/Declare.h"
#include "engine/widgets/TextureWidget.h"
#include "game/characters/AvatarManager.h"
#include "game/data/avatar/AvatarAppearenceData.h"
#include "game/data/player/MyAvatarData.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/screens/avatar/AvatarLookView.h"

static const engine::Declares<ElfPetLookView> declaredElfPetLookView("ElfPetLookView", [](auto& type) {
  type.Field("uiTexture", &ElfPetLookView::uiTexture);
  type.Operation("OnDrag", &ElfPetLookView::OnDrag);
});
static const engine::Declares<PlayerLookView> declaredPlayerLookView("PlayerLookView", [](auto& type) {
  type.Field("uiTexture", &PlayerLookView::uiTexture);
  type.Operation("OnDrag", &PlayerLookView::OnDrag);
});
static const engine::Declares<PetLookView> declaredPetLookView("PetLookView");

void ElfPetLookView::ShowElfPetView() {
  // Stops the old picture even if there is no new elf, so the widget does not go on showing the
  // previous one.
  HideElfPetView();
  if (elfPet) UIManager::Instance().StartElfPetLookView(uiTexture.Get(), *elfPet, 1);
}

void ElfPetLookView::HideElfPetView() {
  UIManager::Instance().StopElfPetLookView(uiTexture.Get());
  if (uiTexture) uiTexture->texture = nullptr;
}

// Only the sideways part counts, with its sign reversed: a step of 10 turns the view by -10.
void ElfPetLookView::OnDrag(engine::Vector2 step) { UIManager::Instance().TurnLookView(uiTexture.Get(), -step.x); }

void PlayerLookView::ShowAppearence(bool, float viewportSize) {
  auto me = AvatarManager::Instance().GetMyAvatar();
  // Without an avatar this becomes null and the method ends before a view is started.
  avatarAppearence = me ? me->Appearence : nullptr;
  if (!avatarAppearence) return;
  UIManager& ui = UIManager::Instance();
  ui.StartAvatarLookView(*avatarAppearence, viewportSize);
  uiTexture->texture = ui.characterViewRT;
}

void PlayerLookView::HideAppearence() {
  // Also makes a second call harmless, for example from OnDestroy() after the screen has hidden
  // the view itself.
  if (!uiTexture || !uiTexture->texture) return;
  // All screens share this view, so it is only stopped if no other screen has taken it over.
  UIManager& ui = UIManager::Instance();
  if (uiTexture->texture == ui.characterViewRT) ui.StopAvatarLookView();
  uiTexture->texture = nullptr;
}

void PlayerLookView::OnDrag(engine::Vector2 step) {
  if (AvatarLookView::Model) AvatarLookView::Model->Rotate({0, -step.x, 0});
}

void PetLookView::ShowPetView(const Kivra::Blueprint::Pet* pet) {
  // Dropped first, so that a null pet leaves no picture of the last one for the screen to show.
  UIManager::Instance().petViewRT = nullptr;
  if (pet) UIManager::Instance().StartPetLookView(*pet);
}

void PetLookView::HidePetView() { UIManager::Instance().StopPetLookView(); }
