/*
 * Moves the player between lands, buildings, towns and scenes. For lands and buildings, Hide
 * starts the fade and queues a job that waits for it, then Travel queues the job that changes the
 * place, so Hide has to come first. For other towns, the functions only switch the UI state and
 * leave the rest to it. The title and download scenes are opened after LeaveGame has taken the
 * running game down.
 */
#include "game/core/SceneTransitions.h"

#include "engine/platform/device/Device.h"
#include "engine/platform/log/Log.h"
#include "engine/scene/SceneObject.h"
#include "game/characters/input/InputManager.h"
#include "game/core/GameManager.h"
#include "game/core/assets/ResourceHelper.h"
#include "game/core/events/WorldEventManager.h"
#include "game/core/jobs/JobHelper.h"
#include "game/core/start/GameFlow.h"
#include "game/data/AccountInfo.h"
#include "game/data/DataManager.h"
#include "game/data/social/AssoicationData.h"
#include "game/data/town/TownData.h"
#include "game/data/town/WorldSceneData.h"
#include "game/design/Contents.h"
#include "game/interaction/states/UIStateIdle.h"
#include "game/interaction/states/UIStateTownLeave.h"
#include "game/interaction/states/UIStateTransition.h"
#include "game/jobs/town/ConfigureTownJob.h"
#include "game/jobs/town/TownSceneJobs.h"
#include "game/jobs/town/VisitJobs.h"
#include "game/net/NetworkManager.h"
#include "game/net/signin/AuthContext.h"
#include "game/scenes/DownloadSceneMain.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/framework/components/transition/UISceneTransition.h"
#include "schema/wire/Town.h"

#include <charconv>

namespace {

template <class State, class... Arguments>
void ChangeState(Arguments... arguments) {
  UIManager::Instance().ChangeState(std::make_shared<State>(arguments...));
}

// Callers give up when this is true, so that a second request does not queue another fade and
// another journey behind the first.
bool IsOnTheWay() {
  UIState state = UIManager::Instance().GetCurrentState();
  return state == UIState::Transition || state == UIState::TransitionPre;
}
// Whether a full-screen view is open.
bool IsInView() { return UIManager::Instance().GetCurrentState() == UIState::GUIView; }

// Hides the place, and adds a job that waits until it is hidden. The jobs after it can then change the place.
void Hide(SceneTransitionMode mode) {
  // The fade starts right here, while the wait takes its turn in the queue.
  SceneHelper::GetSceneTransition()->FadeOut(mode);
  JobHelper::Push(Jobs::WaitFadeOutCompletion());
}

// Adds the job that changes the place. If the job fails, the player returns to the title screen instead of staying on
// the transition screen.
void Travel(std::shared_ptr<IJob> job) { JobHelper::Push(AuthContext::Arrive(std::move(job))); }

// Returns true for all kinds of shops. The only other building that can be entered is the house, which has its own
// functions.
bool CanBeEntered(IdentifierType building) {
  using enum IdentifierType;
  return building == Shop || building == Aquarium || building == BeautyShop || building == CraftShop;
}
// Has to stay in step with CanBeEntered(). A kind of shop that is added only there could be
// entered, but LeaveBuilding() would just fade its interior back in.
bool IsInteriorOfShop(IdentifierType interior) {
  using enum IdentifierType;
  return interior == ShopInterior || interior == AquariumInterior || interior == BeautyShopInterior ||
         interior == CraftShopInterior;
}

// Unloads the game before another scene is loaded. Sends the event about it first, while everything still exists. The
// game's job queue is left empty, unlocked and paused; the next scene resumes it.
void LeaveGame(std::string_view operation) {
  engine::Log("SCENE_BEFORE_CHANGING (@{})", operation);
  ChangeState<UIStateIdle>();
  NetworkManager::Instance().EndAuthSessions();
  // A copy, so that the receivers of the event hold their own snapshot of the place that is being
  // left.
  auto place = std::make_shared<WorldSceneData>(DataManager::Instance().GetWorldScene());
  WorldEventManager::Instance().SendEvent(E_WORLD_EVENT::SCENE_BEFORE_CHANGING, {place, true});
  // Has to stay ahead of the lines below, which drop the jobs and unload what the receivers may
  // still use.
  WorldEventManager::Instance().FlushEvents();
  JobHelper::Clear();
  JobHelper::Unlock();
  JobHelper::Pause();
  // Uses FindSceneTransition(), because GetSceneTransition() would create a screen just to destroy
  // it.
  if (UISceneTransition* transition = SceneHelper::FindSceneTransition()) transition->DestroyAll();
  GameManager::UnloadGame();
}

// Phones with an old system get the simpler download scene. They report their version in the form "Android OS 9 /
// API-28"; computers use another form.
bool HasOldSystem() {
  const std::string& system = engine::Device::Describe().OperatingSystem;
  constexpr std::string_view kMark = "API-";
  std::size_t mark = system.find(kMark);
  int version = 0;
  if (mark == std::string::npos) return false;
  // Reading stops at the first character that is no digit, so text after the number does no harm.
  // "Android OS 9 / API-28" gives 28, which is above 19, and the result is false; "API-19" gives
  // true. Without digits after the mark the system does not count as old.
  auto read = std::from_chars(system.data() + mark + kMark.size(), system.data() + system.size(), version);
  return read.ec == std::errc() && version <= 19;
}

}  // namespace

UISceneTransition* SceneHelper::FindSceneTransition() {
  UISceneTransition* transition = UISceneTransition::Latest.Get();
  // A screen whose object is switched off counts as none, so GetSceneTransition() then makes a new
  // one.
  return transition && transition->object->IsActive() ? transition : nullptr;
}

UISceneTransition* SceneHelper::GetSceneTransition() {
  if (UISceneTransition* transition = FindSceneTransition()) return transition;
  engine::SceneObject* object =
      ResourceHelper::SpawnPrefab(E_BUNDLE_TYPE::UtilityObject, "UI Scene Transition", nullptr);
  // Callers use the result without testing it, so a missing template has to end here and not as a
  // null pointer.
  if (!object) throw std::runtime_error("There is no UI Scene Transition");
  object->SetTag("SceneTransition");
  return object->GetComponent<UISceneTransition>();
}

void SceneHelper::SwitchToSceneTransition() {
  InputManager::Instance().Enable2DInput();
  ChangeState<UIStateTransition>();
  GetSceneTransition()->Show();
  WidgetManager::Instance().sceneFXState = WidgetManager::SceneFXState::Idle;
}

void SceneHelper::RollbackLoadingScreen() {
  // Waits for a fade-out that may still be running, so that the fade-in does not start in the
  // middle of it.
  JobHelper::Push(Jobs::WaitFadeOutCompletion());
  // The screen is looked up when the job runs, not when it is queued. The basic UI state returns
  // only after the fade-in has called back.
  JobHelper::Push([] { GetSceneTransition()->FadeIn([] { UIManager::Instance().ChangeToBasicState(); }); });
}

void SceneHelper::LeaveTown(std::int64_t townID, bool tryVisitHouse, std::shared_ptr<WarpContext> warpCtx) {
  ChangeState<UIStateTownLeave>(townID, 0, tryVisitHouse, false, warpCtx);
}

void SceneHelper::LeaveTown(std::int64_t townID, std::int32_t townRefID) {
  ChangeState<UIStateTownLeave>(townID, townRefID, false, false);
}

void SceneHelper::LeaveTownToAllianceTown() {
  // The avatar's ID goes where the other calls pass a town's ID, and this is the only call that
  // sets the fourth argument to true.
  ChangeState<UIStateTownLeave>(DataManager::Instance().MyAvatarID, 0, false, true);
}

void SceneHelper::LeaveLockedLand() {
  const auto& town = DataManager::Instance().Town;
  auto here = town->GetTownLandData();
  if (!here || !here->Lock()) return;
  // Queues this same function. It repeats all its checks when the job runs, because the land may
  // be another one by then.
  if (FindSceneTransition()) return JobHelper::PushTown(LeaveLockedLand);
  LeaveTown(town->ID, GameConfig::Contents::TownRefID_Default);
}

void SceneHelper::SwitchTown(std::int32_t townRefID, std::shared_ptr<WarpContext> warpCtx) {
  // Tested before Hide(), so that an ignored request leaves neither a fade nor a waiting job
  // behind.
  if (IsOnTheWay() || IsInView()) return;
  Hide(SceneTransitionMode::Wait_VisitTown);
  // The town stays the same; only the land given by `townRefID` changes.
  std::int64_t townID = DataManager::Instance().Town->ID;
  Travel(std::make_shared<ConfigureTownJob>(townID, townRefID, nullptr, false, warpCtx));
}

bool SceneHelper::VisitHouse(std::shared_ptr<WarpContext> warpCtx) {
  // An ignored request returns true as well, so the result does not tell whether the visit has
  // begun.
  if (IsOnTheWay() || IsInView()) return true;
  Hide(SceneTransitionMode::Wait_EnterBuilding);
  Travel(std::make_shared<VisitHouseJob>(false, warpCtx));
  return true;
}

void SceneHelper::LeaveHouse(std::shared_ptr<WarpContext> warpCtx) {
  if (IsOnTheWay()) return;
  Hide(SceneTransitionMode::Wait_LeaveBuilding);
  Travel(std::make_shared<LeaveHouseJob>(warpCtx));
}

bool SceneHelper::VisitBuilding(const InstanceID& buildingID, std::shared_ptr<WarpContext> warpCtx) {
  if (IsOnTheWay()) return true;
  Hide(SceneTransitionMode::Wait_EnterBuilding);
  // The fade has already begun at this point. Simply returning would leave the screen covered, so
  // the current place is faded back in.
  if (!CanBeEntered(buildingID.Type())) return RollbackLoadingScreen(), true;
  Travel(std::make_shared<VisitBuildingJob>(buildingID, false, warpCtx));
  return true;
}

void SceneHelper::LeaveBuilding(std::shared_ptr<WarpContext> warpCtx) {
  if (IsOnTheWay()) return;
  Hide(SceneTransitionMode::Wait_LeaveBuilding);
  // An interior that belongs to no shop, such as the house, ends here: the player stays and the
  // screen is uncovered again.
  if (!IsInteriorOfShop(DataManager::Instance().GetWorldScene().InteriorID.Type())) return RollbackLoadingScreen();
  Travel(std::make_shared<LeaveBuildingJob>(warpCtx));
}

void SceneHelper::BackToFrontendMenu() {
  LeaveGame("BackToFrontendMenu");
  GameFlow::Dispose();
  AssoicationData::FirstUseAssData = false;
  GameManager::StartState = GameManager::LoginTipType::Start;
  GameManager::LoadLevel("FrontendMenu");
  GameManager::Account->Reset();
}

void SceneHelper::LoadDownloadScene() {
  // Read before LeaveGame(), so that it is the scene being left, whatever the unloading does to
  // this value.
  SceneType origin = GameManager::CurrentScene;
  LeaveGame("LoadDownloadScene");
  DownloadSceneMain::ComeFrom = origin;
  GameManager::LoadLevel(HasOldSystem() ? "Download" : "DownloadHQ");
}

// Unlike the two functions above, this one and the next call LoadLevel() directly. They send no
// event, leave the job queue as it is and do not unload the game.
void SceneHelper::LoadAvatarScene() { GameManager::LoadLevel("AvatarScene"); }
void SceneHelper::LoadPrologueScene() { GameManager::LoadLevel("Prologue"); }
