/*
 * Prepares the town for the lemur's game and puts it back afterwards. Both states replace the UI's
 * action controller through OfferOnly() and return the old one with RestoreActions() when they are
 * left. The countdown offers no actions, and the game offers only the selection of gems. The game
 * state also hides animals and shellfish, changes the music and aims the camera at the gem field
 * until the game data reports the end.
 */
#include "game/interaction/games/LemurGameStates.h"

#include "game/characters/AvatarManager.h"
#include "game/characters/camera/CameraController.h"
#include "game/characters/camera/CameraStates.h"
#include "game/characters/camera/PlayerCamera.h"
#include "game/core/GameManager.h"
#include "game/data/DataManager.h"
#include "game/data/events/LemurGameData.h"
#include "game/data/town/TownData.h"
#include "game/interaction/TargetActionController.h"
#include "game/interaction/actions/LemurGameActions.h"
#include "game/services/SoundManager.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/screens/hud/MainHUDWidget.h"
#include "game/ui/screens/lemur/LemurGameCountdownWidget.h"
#include "game/ui/screens/lemur/LemurGameHUDWidget.h"
#include "game/ui/screens/lemur/LemurGameMyScoreWidget.h"
#include "game/ui/screens/lemur/LemurGameRankBoardWidget.h"
#include "game/world/CachedSceneObjects.h"
#include "game/world/animals/AnimalManager.h"
#include "game/world/finds/ShellfishManager.h"
#include "game/world/lemurs/LemurGameManager.h"
#include "game/world/lemurs/LemurPlayController.h"

namespace {

constexpr std::string_view kCountdown = LemurGameCountdownWidget::kID, kTownsScore = LemurGameHUDWidget::kID,
                           kMyScore = LemurGameMyScoreWidget::kID, kLeaders = LemurGameRankBoardWidget::kID;

CameraController* TownCamera() { return GameManager::Scene ? GameManager::Scene->CameraController.Get() : nullptr; }

}  // namespace

void LemurGameStateBase::OfferOnly(std::vector<std::shared_ptr<ITargetAction>> actions) {
  UIManager& ui = UIManager::Instance();
  ui.DeselectObject();  // closes an open menu, because its actions are about to be replaced
  // Installs the new controller and keeps the old one in a single step. A second call without
  // RestoreActions() in between would keep the restricted controller as the default, and the
  // town's own would be lost.
  defaultActionCtrl = std::exchange(ui.ActionCtrl, std::make_shared<TargetActionController>(std::move(actions)));
}

void LemurGameStateBase::RestoreActions() {
  // The move empties defaultActionCtrl, so a repeated call, or one without OfferOnly() before it,
  // changes nothing.
  if (defaultActionCtrl) UIManager::Instance().ActionCtrl = std::move(defaultActionCtrl);
}

void UIStateLemurGameReady::Enter() {
  UIStateBase::Enter();
  WidgetManager::Instance().Hide("Dialog Widget");
  if (MainHUDWidget* hud = MainHUDWidget::Find())
    DataManager::Instance().IsInMyTown() ? hud->ShrinkAll() : hud->ShrinkExceptBottomAll(true);
  UIManager::Instance().HideSideWidgets(false, false);
  WidgetManager::Instance().Show(kCountdown);
  OfferOnly({});
  if (PlayerCharacter* player = AvatarManager::Instance().GetPlayerCharacter())
    player->ReleasePropAndDoAction(player->object->Position(), [] {}, {});
}

void UIStateLemurGameReady::Leave() {
  RestoreActions();
  WidgetManager::Instance().Hide(kCountdown);
  UIStateBase::Leave();
}

void UIStateLemurGame::Enter() {
  UIStateBase::Enter();
  AnimalManager::Instance().HideAll();
  ShellfishManager::Instance().HideAll();
  WidgetManager::Instance().Hide("Dialog Widget");
  ClearScreen();
  for (std::string_view panel : {kTownsScore, kMyScore, kLeaders}) WidgetManager::Instance().Show(panel);
  SoundManager::Instance().PlayBackground(0, "BGM-LemurGame", 0.8f);
  SoundManager::Instance().StopAmbience();
  OfferOnly({LemurGemActionSelect::New()});
  LookAtField();
  // The collider stays off for the whole game, and Leave() turns it on again.
  if (const auto& lemur = LemurGameManager::Instance().LemurPlay) lemur->DisableLemurCollider();
}

void UIStateLemurGame::LookAtField() {
  CameraController* camera = TownCamera();
  if (!camera) return;
  if (PlayerCamera* player = PlayerCamera::Find()) player->ChangeState(std::make_shared<CameraStateLemurGame>());
  // Leave() returns to these two values.
  oldZoomRate = camera->currentZoomRate;
  oldYaw = camera->currentOutdoorYaw;
  const LemurGameData& game = *DataManager::Instance().Town->LemurGame;
  // Only this subscription notices the end of the game while the state is active. AddTo() ties it
  // to the state, whose pointer the callback holds.
  auto watch = game.State.Subscribe([this](LemurGameState state) {
    if (state == LemurGameState::Finished) OnFinished();
  });
  DisposableExtensions::AddTo(std::move(watch), this);
  // The field's position is flat, so its y becomes the depth on the ground: (12, 30) turns into
  // {12, 0, 30}.
  camera->SetLookAtGround({game.GemFieldPos().x, 0, game.GemFieldPos().y});
}

void UIStateLemurGame::OnFinished() {
  // From here on HasCameraStateControl() returns false, even if there is no town camera to turn
  // back to the player.
  enableCameraControl = false;
  CameraController* camera = TownCamera();
  if (!camera) return;
  camera->SetZoomRate(1.5f);
  camera->SetLookAtTarget(AvatarManager::FindPlayer());
}

void UIStateLemurGame::Leave() {
  RestoreActions();
  if (const auto& lemur = LemurGameManager::Instance().LemurPlay) lemur->EnableLemurCollider();
  for (std::string_view panel : {kMyScore, kLeaders}) WidgetManager::Instance().Hide(panel);
  // Animals, shellfish and the town's sound return only if the town is still loaded. When the
  // state ends because the town is being left, they stay as they are.
  if (GameManager::TownScenePhase.Value() == TownScenePhase::Loaded) {
    AnimalManager::Instance().UnhideAll();
    ShellfishManager::Instance().UnhideAll();
    SoundManager::Instance().PlayBgmAndAmbienceSound();
  }
  if (CameraController* camera = TownCamera()) {
    camera->SetZoomRate(oldZoomRate);
    camera->SetYaw(oldYaw);
  }
  UIStateBase::Leave();
}
