/*
 * Walks the player's character up to a wild animal, has it kick, and goes back to the basic state
 * once the character is no longer kicking. Enter() prepares the screen and queues Approach(),
 * which starts the walk; the walk's callback sets hasArrived_, and only from then on does Update()
 * check the character's state. The animal is held weakly, so it can vanish during the walk.
 */
#include "game/interaction/work/UIStateKickAnimal.h"

#include "game/characters/AvatarManager.h"
#include "game/characters/CharacterState.h"
#include "game/characters/PlayerCharacter.h"
#include "game/characters/camera/CameraStates.h"
#include "game/characters/camera/PlayerCamera.h"
#include "game/core/jobs/JobHelper.h"
#include "game/interaction/work/PlayerAtWork.h"
#include "game/npc/dialog/DialogManager.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/world/animals/AnimalController.h"

engine::SceneObject* UIStateKickAnimal::GetViewTarget() const {
  auto animal = animalCtrl.lock();
  return animal ? animal->AnimalObject() : nullptr;
}

void UIStateKickAnimal::Enter() {
  UIStateBase::Enter();
  WidgetManager::Instance().Hide("Dialog Widget");
  ShrinkMainHUD();
  UIManager::Instance().HideSideWidgets(false, false);
  if (auto animal = animalCtrl.lock()) animal->UpdateIdleStateForce();
  JobHelper::Push(Core::Action<>(engine::Guarded(this, [this] { Approach(); })));
  DialogManager::Instance().ResetRangeEvents();
  UIManager::Instance().DeselectObject();
  // Saved before the camera changes its state, because Leave() sets this rate again.
  currentZoomRate = PlayerAtWork::ZoomRate();
  if (PlayerCamera* camera = PlayerCamera::Find()) camera->ChangeState(std::make_shared<CameraStateKickAnimal>());
}

void UIStateKickAnimal::Approach() {
  // Serves as both callbacks of MoveTo() and is called directly if the player or the animal is
  // missing, because without hasArrived_ Update() would never end the state.
  Core::Action<> shoot = engine::Guarded(this, [this] {
    hasArrived_ = true;
    AnimalController::LetPlayerKick(animalCtrl, true);
  });
  PlayerCharacter* player = AvatarManager::Instance().GetPlayerCharacter();
  engine::SceneObject* animal = GetViewTarget();
  if (!player || !animal) return shoot();
  player->MoveTo(animal->Position(), 3, shoot, shoot);
}

void UIStateKickAnimal::Update() {
  if (!hasArrived_) return;
  // The kick ends this state. If it was refused or interrupted, the state ends here, so that touches work again.
  const PlayerCharacter* player = AvatarManager::Instance().GetPlayerCharacter();
  if (!player || player->GetCurrentCharacterState() != E_CHARACTER_STATE::KICK_WILDANIMAL) {
    UIManager::Instance().ChangeToBasicState();
  }
}

void UIStateKickAnimal::Leave() {
  PlayerAtWork::SetZoomRate(currentZoomRate);
  UIStateBase::Leave();
}
