/*
 * Gives lessons their shared tools: default stages, films, a finger demonstration, parts of the
 * HUD and the exit of a room. The stages run as routines that yield until the game or the server
 * has caught up. A lesson that hides the exit with HideIndoorWarp() hands it back to
 * ShowIndoorWarp(), and Finally() cleans up whatever is left. The HUD flags are members, so they
 * keep their values while no HUD exists.
 */
#include "game/tutorial/TutorialBase.h"

#include "engine/scene/Declare.h"
#include "game/characters/PlayerCharacter.h"
#include "game/characters/camera/CameraController.h"
#include "game/core/GameManager.h"
#include "game/core/assets/ResourceHelper.h"
#include "game/core/config/GameConfig.h"
#include "game/data/DataManager.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/town/TownData.h"
#include "game/design/Contents.h"
#include "game/design/ParseNumber.h"
#include "game/foundation/LayerDef.h"
#include "game/foundation/scene/GetOrAddComponent.h"
#include "game/net/requests/TutorialRequests.h"
#include "game/npc/agents/NTAgentHelper.h"
#include "game/npc/agents/PlayerHelper.h"
#include "game/tutorial/CutsceneManager.h"
#include "game/tutorial/movies/MovieController.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/framework/components/effects/EffectWidget.h"
#include "game/ui/framework/locators/ArrowWidget.h"
#include "game/ui/screens/hud/MainHUDWidget.h"
#include "game/ui/screens/quests/QuestWidget.h"
#include "game/world/CachedSceneObjects.h"
#include "game/world/helpers/MathFunctions.h"
#include "game/world/helpers/SceneHelper.h"
#include "game/world/markers/Warp.h"
#include "schema/design/Level.h"
#include "schema/wire/Tutorial.h"

static const engine::Declares<TutorialBase::WarpFX> declaredWarpFX("WarpFX");

namespace {

// Returns an empty handle if there is no scene, the prefab cannot be spawned or it has no
// MovieController.
engine::RoutineHandle BeginMovie(const std::string& name, bool multiPlay) {
  if (GameManager::CurrentScene == SceneType::None) return {};
  engine::SceneObject* object = ResourceHelper::SpawnPrefab(E_BUNDLE_TYPE::GameData, "Movie/" + name, nullptr);
  auto* movie = object ? object->GetComponent<MovieController>() : nullptr;
  if (!movie) return {};
  movie->multiPlay = multiPlay;
  // PlayMovies() calls this after the last step, so the spawned object does not outlive its film.
  movie->onFinish = GOAction<>::New(object)->OnLive([object] { object->Destroy(); });
  return movie->StartRoutine(movie->PlayMovies());
}

// Does nothing while there is no HUD. The callers set their flag first, so the wish to show the
// part is not lost.
void WithHud(void (MainHUDWidget::*show)()) {
  if (MainHUDWidget* hud = MainHUDWidget::Find()) (hud->*show)();
}

}  // namespace

void TutorialBase::WarpFX::OnClick() {
  CharacterBase* player = PlayerHelper::GetPlayer();
  engine::Ref<Warp> exit = SceneHelper::FindExitWarp();
  if (!player || !exit) return;
  // The walk takes time and the exit may be gone when the player arrives, so it is held by a Ref
  // and checked again.
  Core::Action<> leave = [exit] {
    if (exit) exit->OnWarp();
  };
  player->MoveTo(exit->object->Position(), 0, leave, Core::Action<>());
}

bool TutorialBase::GetPlayerSpawnPointOnGameStart(engine::Vector3& position, engine::Vector3& eulerAngles) const {
  // Both results are set even though the answer is false, so the caller does not read leftover
  // values.
  position = eulerAngles = {};
  return false;
}

engine::Routine TutorialBase::Prepare() { return LeaveBuilding(); }

engine::Routine TutorialBase::LeaveBuilding() {
  if (DataManager::Instance().IsOutdoor()) co_return;
  if (Warp* exit = SceneHelper::FindExitWarp()) exit->OnWarp();
  // Being outdoors is not enough: the transition must be over too, or the lesson would begin
  // during the change of scene. Without an exit this waits until the player gets out in some other
  // way.
  co_yield NTAgentHelper::Routines::WaitUntil([] {
    return DataManager::Instance().IsOutdoor() && UIManager::Instance().GetCurrentState() != UIState::Transition;
  });
}

engine::Routine TutorialBase::Play() { co_return; }

void TutorialBase::Finally() {
  StopAnim();
  // During the Dialog state the talk stays open.
  if (UIManager::Instance().GetCurrentState() != UIState::Dialog) WidgetManager::Instance().Hide("Dialog Widget");
  // Covers a lesson that ends between HideIndoorWarp() and ShowIndoorWarp(). Otherwise the player
  // would be left in a room without an exit.
  if (hiddenWarp_) hiddenWarp_->object->SetActive(true);
}

bool TutorialBase::IsCanPlay() const { return GameManager::IsTownActive() && IsGivenHere(); }

bool TutorialBase::IsGivenHere() {
  const DataManager& data = DataManager::Instance();
  return data.IsInMyTown() && data.Town->TownRefID == GameConfig::Contents::TownRefID_Default;
}

bool TutorialBase::IsSuspendTutor(int lv) {
  // Builds that are not for phones compare with the fixed number 10. There a player with
  // tutorialVersion 9 and level 6 gives true for `lv` 5, but at level 5 the answer is false.
  std::int32_t storeVersion = GameConfig::Build::IsForPhones() ? 0 : 10;
  if (GameConfig::Build::IsForPhones()) TryParseNumber(GameConfig::Build::StoreVersion(), storeVersion);
  const DataManager& data = DataManager::Instance();
  return data.tutorialVersion < storeVersion && Me().Level > lv;
}

engine::Routine TutorialBase::Close(std::int32_t tutorialRef) {
  // Uses this lesson's own number: the main line of lessons may have gone on without it.
  const CutsceneManager& lessons = CutsceneManager::Instance();
  auto lesson = tutorialRef == 0 ? lessons.GetCurrentTutorial() : nullptr;
  // If no current lesson or no row for it is found, the number stays 0 and is sent like that.
  if (auto row = lesson ? lessons.GetTutorialRef(*lesson) : nullptr) tutorialRef = row->ID();
  // The flag is shared with the handler, because the answer may come after this routine has been
  // stopped and its local variables are gone.
  auto isKnown = std::make_shared<bool>(false);
  NetworkHelper::SendTutorialSave(tutorialRef, Kivra::TutorialState::Closed, [isKnown] { *isKnown = true; });
  while (!*isKnown) co_yield nullptr;
}

engine::Routine TutorialBase::StartMovie(std::string name) {
  // Must be true here: without it PlayMovies() waits until tutorial mode ends, while the lesson
  // waits for the film.
  engine::RoutineHandle movie = BeginMovie(name, true);
  while (movie.IsRunning()) co_yield nullptr;
}

void TutorialBase::PlayMovie(const std::string& name, bool multiPlay) { BeginMovie(name, multiPlay); }

void TutorialBase::StartAnim(engine::Routine playAnimation) {
  if (!animCoroutine) animCoroutine = NTAgentHelper::PlayAndWait(std::move(playAnimation));
}

void TutorialBase::StopAnim() {
  if (animCoroutine) NTAgentHelper::StopRoutine(*animCoroutine);
  // HasAnim() and StartAnim() look only at whether a handle is stored, so it has to be cleared
  // even if the demonstration ended by itself.
  animCoroutine.reset();
  WidgetManager::Instance().Hide("Finger Widget");
  WidgetManager::Instance().Hide(EffectWidget::kID);
}

// Parts of the HUD.

void TutorialBase::ShowShopButton() {
  showHudShopButton = true;
  WithHud(&MainHUDWidget::ShowShopButton);
}

void TutorialBase::ShowSocialButton() {
  showHudSocialButton = true;
  UIManager::Instance().SetTabIndex(UITabs::Social, 0);
  UIManager::Instance().SetPanelOffset({});
  WithHud(&MainHUDWidget::ShowSocialButton);
}

void TutorialBase::ShowHomeButton() {
  showHudBackMyTownButton = true;
  WithHud(&MainHUDWidget::ShowBackMyTownButton);
}

void TutorialBase::ShowQuestWidget() {
  showHudQuest = true;
  WidgetManager::Instance().Show(QuestWidget::kID);
}

void TutorialBase::HideWidgets() {
  showHudShopButton = showHudSocialButton = showHudBackMyTownButton = showHudQuest = false;
  UIManager::Instance().HideSideWidgets(true, false);
  if (MainHUDWidget* hud = MainHUDWidget::Find()) {
    hud->HideSocialMenu();  // otherwise the menu would come back with the buttons
    hud->ShrinkBottom(false);
  }
}

// The exit of a room.

Warp* TutorialBase::HideIndoorWarp() {
  PlayerCharacter* player = PlayerHelper::GetPlayer();
  // With the player as the only target, nothing else in the town reacts to touches.
  // TownTarget::Find() treats this as having no target.
  UIManager::Instance().SetExclusiveTouchTarget(player ? player->object : nullptr);
  hiddenWarp_ = SceneHelper::FindExitWarp();
  if (hiddenWarp_) hiddenWarp_->object->SetActive(false);
  return hiddenWarp_.Get();
}

void TutorialBase::ShowIndoorWarp(Warp* warp) {
  UIManager& ui = UIManager::Instance();
  if (!warp) return ui.ClearExclusiveTouchTarget();
  warp->object->SetActive(true);
  // The marker belongs on the ground, so the height is taken from a ray cast at the exit and not
  // from the exit itself.
  engine::Vector3 ground =
      MathFunctions::GetRayCastPhysicPosByPhysicPos(warp->object->Position(), LayerDef::maskForGroundHeight);
  // Borrows the marker used for fishing: its "FishingSpot" part is switched off and WarpFX makes a
  // touch lead to the exit.
  engine::SceneObject* marker = ui.SetFishingTarget(ground);
  if (marker) {
    if (engine::SceneObject* water = marker->Find("FishingSpot")) water->SetActive(false);
    GOHelper::GetOrAddComponent<WarpFX>(marker);
    ui.SetExclusiveTouchTarget(marker);
  }
  if (auto* arrow = WidgetManager::Instance().Show<ArrowWidget>("Touch Arrow Back Widget")) {
    arrow->SetTarget(marker ? marker : warp->object, 0);  // not at the exit itself, which is as high as the room
  }
  if (auto& camera = GameManager::Scene->CameraController) camera->SetLookAtTarget(warp->object);
}
