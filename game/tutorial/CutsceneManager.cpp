#include "game/tutorial/CutsceneManager.h"

#include "engine/platform/log/Log.h"
#include "engine/platform/time/Clock.h"
#include "game/core/GameManager.h"
#include "game/core/config/EntryMetaInfo.h"
#include "game/core/config/GameConfig.h"
#include "game/core/config/GameSetting.h"
#include "game/core/jobs/JobRunner.h"
#include "game/data/DataManager.h"
#include "game/data/HudNews.h"
#include "game/data/local/PlayerLocalData.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/town/TownData.h"
#include "game/design/BlueprintStorage.h"
#include "game/foundation/containers/FindBy.h"
#include "game/net/requests/TutorialRequests.h"
#include "game/net/requests/Unanswered.h"
#include "game/tutorial/BeginnerGuide.h"
#include "game/tutorial/CutsceneUITrigger.h"
#include "game/tutorial/TopScreen.h"
#include "game/tutorial/TownTarget.h"
#include "game/tutorial/TutorialBase.h"
#include "game/tutorial/TutorialScripts.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/world/CachedSceneObjects.h"
#include "schema/design/Level.h"
#include "schema/wire/Tutorial.h"

#include <algorithm>
#include <utility>

namespace {

using Kivra::TutorialState;

enum TutorialType : std::int16_t { kMainLine, kTriggered };

constexpr std::int32_t kPackingLesson = 4011;
constexpr float kPatienceOfTheLine = 300;  // seconds for which the main line of lessons waits for one of them
constexpr auto kWaited = PlayerLocalData::Key::Lesson_SecondsWaited;
// A lesson that is in the table but is never given.
constexpr std::string_view kAdvertisement = "Advertisement";

std::shared_ptr<Kivra::Blueprint::Tutorial> RowOf(std::int32_t tutorialRef) {
  return Designs().Tutorial->Item(tutorialRef);
}

bool IsOfType(std::int32_t tutorialRef, TutorialType type) {
  auto row = RowOf(tutorialRef);
  return row && row->TutorialType() == type && row->Name() != kAdvertisement;
}

bool IsOpen(const std::shared_ptr<Kivra::Tutorial>& lesson) {
  return lesson && lesson->State() != TutorialState::Undefined && lesson->State() != TutorialState::Closed;
}

// Returns the player's record of a lesson, or nullptr if it has not begun.
std::shared_ptr<Kivra::Tutorial> RecordOf(std::int32_t tutorialRef) {
  return FindBy(Me().TutorialList, &Kivra::Tutorial::TutorialRef, tutorialRef);
}

bool AreTutorialsOn() { return GameConfig::Build::UseTutorial && GameSetting::Instance().Tutorial; }

// Whether a lesson can begin: no screen is open, and the player neither drags anything nor uses the chat, which the
// lesson would close.
bool IsPlayerFree() {
  UIManager& ui = UIManager::Instance();
  auto* chat = WidgetManager::Instance().Get<WidgetBaseEx>("Chat Widget");
  bool isChatting = (chat && chat->IsExpanded()) || ui.IsActiveModelessPopup();
  return ui.IsBasicState() && !ui.IsItemDragging() && !isChatting;
}

}  // namespace

// Creating and finding the lessons.

void CutsceneManager::CreateTutorialScenes() {
  _tutorialCutscenes.clear();
  for (const auto& [id, row] : Designs().Tutorial->Records()) {
    if (!row->Activation() || (id == kPackingLesson && GameManager::EntryMeta->HidePacking)) continue;
    auto script = TutorialScripts::Make("T_" + row->Name());
    if (!script) continue;
    if (auto* numbered = dynamic_cast<INeedTutorialId*>(script.get())) numbered->TutorialId = id;
    _tutorialCutscenes.Add(id, std::move(script));
  }
}

CutsceneManager::Script CutsceneManager::GetTutorialCutscene(std::int32_t tutorialRef) const {
  const Script* script = _tutorialCutscenes.Find(tutorialRef);
  return script ? *script : nullptr;
}

std::int32_t CutsceneManager::GetTutorialIndex(const TutorialBase& scene) const {
  auto found = std::ranges::find(_tutorialCutscenes, &scene, [](const auto& entry) { return entry.second.get(); });
  return found == _tutorialCutscenes.end() ? 0 : found->first;
}

std::shared_ptr<Kivra::Blueprint::Tutorial> CutsceneManager::GetTutorialRef(const TutorialBase& scene) const {
  return RowOf(GetTutorialIndex(scene));
}

bool CutsceneManager::CheckLevel(const TutorialBase& scene) const {
  auto row = GetTutorialRef(scene);
  return row && Me().Level >= row->LevLimit();
}

// Choosing the next lesson.

CutsceneManager::Script CutsceneManager::GetNextExecuteTriggerTutorial() const {
  for (const auto& [id, script] : _tutorialCutscenes) {
    if (RecordOf(id) || !IsOfType(id, kTriggered) || !CheckLevel(*script)) continue;
    if (script->IsCanPlay() && script->IsOldVersionGoOn()) return script;
  }
  return nullptr;
}

CutsceneManager::Script CutsceneManager::GetNextTutorialCutscene(std::int32_t tutorialRef) const {
  // The server may name an older lesson as the current one, if the player has finished that one late. So the lessons
  // after it can be finished already.
  auto isOver = [](std::int32_t ref) {
    auto record = RecordOf(ref);
    return record && record->State() == TutorialState::Closed;
  };
  for (const auto& [id, script] : _tutorialCutscenes) {
    if (id > tutorialRef && IsOfType(id, kMainLine) && !isOver(id)) return script;
  }
  return nullptr;
}

CutsceneManager::Script CutsceneManager::GetNextInLine() const {
  const auto& current = Me().Tutorial;
  // Waiting only counts in the player's own town, once it is loaded: before that and elsewhere, all lessons have to
  // wait.
  bool hasWaited = SecondsWaited() > kPatienceOfTheLine && GameManager::IsTownActive() && TutorialBase::IsGivenHere();
  if (IsOpen(current) && GetTutorialCutscene(current->TutorialRef()) && !hasWaited) return nullptr;
  auto next = GetNextTutorialCutscene(current ? current->TutorialRef() : 0);
  return next && CheckLevel(*next) ? next : nullptr;
}

bool CutsceneManager::IsLeftBehind(std::int32_t tutorialRef) const {
  const auto& current = Me().Tutorial;
  return current && tutorialRef < current->TutorialRef() && IsOfType(tutorialRef, kMainLine) &&
         IsOpen(RecordOf(tutorialRef));
}

std::vector<CutsceneManager::Script> CutsceneManager::GetOpenTutorials() const {
  std::vector<Script> open;
  for (const auto& begun : Me().TutorialList) {
    if (begun->State() == TutorialState::Closed || !IsOfType(begun->TutorialRef(), kTriggered)) continue;
    if (auto script = GetTutorialCutscene(begun->TutorialRef())) open.push_back(script);
  }
  for (const auto& [id, script] : _tutorialCutscenes) {
    if (IsLeftBehind(id)) open.push_back(script);
  }
  if (IsOpen(Me().Tutorial)) {
    if (auto script = GetTutorialCutscene(Me().Tutorial->TutorialRef())) open.push_back(script);
  }
  return open;
}

CutsceneManager::Script CutsceneManager::GetHasTutorialScene() const {
  if (isPutOff_ || !AreTutorialsOn() || !DataManager::Instance().MyAvatar) return nullptr;
  const auto& current = Me().Tutorial;
  Script unfinished = IsOpen(current) ? GetTutorialCutscene(current->TutorialRef()) : nullptr;
  if (unfinished && !CheckLevel(*unfinished)) unfinished = nullptr;
  if (unfinished && unfinished->IsCanPlay()) return unfinished;
  for (const auto& [id, script] : _tutorialCutscenes) {
    if (IsLeftBehind(id) && script->IsCanPlay()) return script;
  }
  if (auto triggered = GetNextExecuteTriggerTutorial()) return triggered;
  auto next = GetNextInLine();
  return next ? next : unfinished;
}

bool CutsceneManager::HoldsPlayer() const {
  auto due = GetHasTutorialScene();
  if (!due || due->IsCanPlay()) return due != nullptr;
  // Until the town is loaded, nobody knows whether the lesson can begin. If it has waited before, it probably still has
  // to.
  return !GameManager::IsTownActive() && SecondsWaited() == 0;
}

bool CutsceneManager::AllowsNews() const {
  if (!GameManager::IsTownScene() || !DataManager::Instance().MyAvatar || !Me().Tutorial || IsPlaying()) return false;
  return Me().Tutorial->State() == TutorialState::Closed || (IsOpen(Me().Tutorial) && !HoldsPlayer());
}

bool CutsceneManager::StartNextTutorial() {
  auto town = DataManager::Instance().Town;
  if (!AreTutorialsOn() || !DataManager::Instance().MyAvatar || (town && town->IsNftLand())) return false;
  std::vector<Script> open = GetOpenTutorials();
  auto due = std::ranges::find_if(open, &TutorialBase::IsCanPlay);
  if (due != open.end()) {
    AddToPlayList(*due);
    return false;
  }
  auto next = GetNextExecuteTriggerTutorial();
  if (!next) next = GetNextInLine();
  if (!next) {
    if (!open.empty() && stage_ != Stage::Waiting && _sceneQueue.empty()) AddToPlayList(open.front());
    return false;
  }
  if (asked_ == 0) {
    std::int32_t ref = asked_ = GetTutorialIndex(*next);
    auto request = NetworkHelper::SendTutorialSave(ref, TutorialState::Add, {});
    request->Releasing(NetworkHelper::Guard([this, ref] { ForgetAsked(ref); }));
    NetworkHelper::WhenUnanswered(request, [this] {
      if (GameManager::IsTownActive()) PutOff();
    });
  }
  return true;
}

void CutsceneManager::ForgetAsked(std::int32_t tutorialRef) {
  if (asked_ == tutorialRef) asked_ = 0;
}

void CutsceneManager::OnTutorialChanged(std::int32_t tutorialRef, TutorialState state) {
  auto row = RowOf(tutorialRef);
  ForgetAsked(tutorialRef);  // so that the next lesson can be asked for at once
  if (!row || !DataManager::Instance().MyAvatar) return;
  if (row->TutorialType() == kMainLine) NoteMainLine(tutorialRef, state);
  if (!StartNextTutorial() && state == TutorialState::Closed) Stop();
}

// Stores the new state of a lesson in the main line of lessons. If the main line goes on without an unfinished lesson,
// adds that lesson to the player's list, as the server does at the next sign-in.
void CutsceneManager::NoteMainLine(std::int32_t tutorialRef, TutorialState state) {
  auto& current = Me().Tutorial;
  bool wasLeftBehind = IsLeftBehind(tutorialRef);
  if (auto record = RecordOf(tutorialRef)) record->SetState(state);
  if (wasLeftBehind) return;
  if (IsOpen(current) && current->TutorialRef() != tutorialRef && !RecordOf(current->TutorialRef())) {
    Me().TutorialList.push_back(current);
  }
  current = std::make_shared<Kivra::Tutorial>();
  current->SetTutorialRef(tutorialRef);
  current->SetState(state);
}

// Playing.

void CutsceneManager::Awake() {
  if (!_runner) {
    auto* object = engine::SceneObject::New("CutScene");
    GameManager::Scene->AttachRunner(object);
    _runner = object->AddComponent<JobRunner>();
  }
  StartRunning();
}

void CutsceneManager::StartRunning() {
  if (!run_.IsRunning()) run_ = _runner->StartRoutine(Run());
  if (!watching_.IsRunning()) watching_ = _runner->StartRoutine(Watch());
  if (!beginningLate_.IsRunning()) beginningLate_ = _runner->StartRoutine(BeginLate());
}

float CutsceneManager::SecondsWaited() const {
  double now = waitsSince_ > 0 ? engine::Clock::Time() - waitsSince_ : 0;
  return DataManager::Instance().Local->Get(kWaited, 0.f) + static_cast<float>(now);
}

void CutsceneManager::CountWaiting() {
  constexpr double kBetweenNotes = 10;
  double now = engine::Clock::Time();
  if (waitsSince_ == 0) waitsSince_ = now;
  if (now < waitsSince_ + kBetweenNotes || DataManager::Instance().Local->Get(kWaited, 0.f) > kPatienceOfTheLine)
    return;
  DataManager::Instance().Local->Set(kWaited, SecondsWaited());
  waitsSince_ = now;
}

void CutsceneManager::ForgetWaiting() {
  waitsSince_ = 0;
  DataManager::Instance().Local->Delete(kWaited);
}

void CutsceneManager::UnloadGame() {
  UnloadTown(false);
  waitsSince_ = 0;
}

void CutsceneManager::UnloadTown(bool) {
  if (_runner) _runner->StopAllRoutines();
  if (auto cutOff = std::exchange(_current, nullptr)) cutOff->StopAnim();
  stage_ = Stage::Over;
  isPutOff_ = false;
  _sceneQueue.clear();
  UIManager::Instance().ClearExclusiveTouchTarget();
  CutsceneUITrigger::ClearTrigger(true);
  if (_runner) StartRunning();
  BeginnerGuide::DestroyBeginnerGuide();
}

void CutsceneManager::Stop() {
  ChangeStage(stage_ == Stage::Waiting ? Stage::Waiting : Stage::Over);
  CutsceneUITrigger::ClearTrigger(true);
  UIManager::Instance().ClearExclusiveTouchTarget();
  for (auto* arrow : {"Touch Arrow Back Widget", "Touch Arrow Surface Widget"}) WidgetManager::Instance().Hide(arrow);
}

void CutsceneManager::PutOff() {
  isPutOff_ = true;
  Stop();
}

void CutsceneManager::AddToPlayList(const Script& scene) {
  if (!IsPlayingScene(typeid(*scene))) Next(scene);
}

void CutsceneManager::Next(Script cutscene) {
  _sceneQueue.push_back(std::move(cutscene));
  // Notes the lesson for Watch(), which restores the HUD after it. If the lesson has to wait at once, Watch() might not
  // see it.
  wasPlaying_ = wasPlaying_ || IsPlaying();
}

bool CutsceneManager::IsPlayingScene(const std::type_info& script) const {
  auto isOfClass = [&](const Script& scene) { return scene && typeid(*scene) == script; };
  return isOfClass(_current) || std::ranges::any_of(_sceneQueue, isOfClass);
}

void CutsceneManager::ChangeStage(Stage stage) {
  stage_ = stage;
  UIState wrong = stage == Stage::Given ? UIState::Normal : UIState::Tutorial;
  if (UIManager::Instance().GetCurrentState() == wrong) UIManager::Instance().ChangeToBasicState();
}

engine::Routine CutsceneManager::Run() {
  for (bool prepares = true;; prepares = !HasTutorial()) {
    while (_sceneQueue.empty()) co_yield nullptr;
    stage_ = Stage::Given;
    _current = _sceneQueue.front();
    _sceneQueue.pop_front();

    // If a lesson throws an exception, it is put off and the player is free.
    bool isGiven = true;
    try {
      co_yield Give(prepares);
    } catch (...) {
      const TutorialBase& broken = *_current;
      engine::LogException(engine::ReadableName(typeid(broken)));
      isGiven = false;
    }
    if (!End() || !isGiven) PutOff();
  }
}

bool CutsceneManager::End() {
  Script scene = _current;
  bool isClean = true;
  try {
    scene->Finally();
  } catch (...) {
    engine::LogException(engine::ReadableName(typeid(*scene)));
    isClean = false;
  }
  CutsceneUITrigger::ClearTrigger(true);
  _current = nullptr;
  stage_ = Stage::Over;
  return isClean;
}

engine::Routine CutsceneManager::Give(bool prepares) {
  auto canBegin = [this] { return IsPlayerFree() && _current->IsCanPlay(); };
  if (!canBegin()) ChangeStage(Stage::Waiting);
  while (!canBegin()) {
    prepares = prepares || !_current->IsCanPlay();  // the player may have gone elsewhere meanwhile
    co_yield engine::WaitForSeconds(IsPlayerFree() ? 1 : 0);
    if (IsPlayerFree() && !_current->IsCanPlay()) LetOthersPass();
  }
  Script scene = _current;  // keeps the lesson alive if the tables are loaded again
  if (IsOfType(GetTutorialIndex(*scene), kMainLine)) ForgetWaiting();
  isPutOff_ = false;
  watch_.Begin();
  ChangeStage(Stage::Given);
  CutsceneUITrigger::SetDummyExclusiveTouchTarget();  // blocks a touch that is still meant for the HUD
  if (prepares) co_yield scene->Prepare();
  CutsceneUITrigger::SetDummyExclusiveTouchTarget();
  co_yield scene->Play();
}

void CutsceneManager::LetOthersPass() {
  if (TutorialBase::IsGivenHere() && IsOpen(Me().Tutorial)) CountWaiting();
  if (!isPutOff_) StartNextTutorial();
  if (_sceneQueue.empty()) return;
  _current = _sceneQueue.front();  // the lesson that waited is given later, because it is not finished
  _sceneQueue.pop_front();
}

// Runs beside the lessons, in every frame.
engine::Routine CutsceneManager::Watch() {
  for (;; co_yield nullptr) {
    CutsceneUITrigger::KeepTargetInView();
    if (stage_ == Stage::Given) TownTarget::KeepInView();
    if (_current && stage_ == Stage::Given && watch_.HasLost()) LetGo();
    // After a lesson, the HUD shows its news again.
    if (std::exchange(wasPlaying_, IsPlaying()) && !IsPlaying()) HudNews::View = true;
  }
}

// Whether the player walks about in the town, and neither reads nor writes anything that a lesson would take away.
static bool IsPlayerAtLeisure() {
  return UIManager::Instance().GetCurrentState() == UIState::Normal && IsPlayerFree() && !TopScreen::Find();
}

// Lessons begin when a screen closes, but a delivery contest can make one due while the player walks about.
engine::Routine CutsceneManager::BeginLate() {
  constexpr int kPatience = 5;
  for (int seconds = 0;; co_yield engine::WaitForSeconds(1)) {
    bool isDue = !IsPlaying() && IsPlayerAtLeisure() && UIManager::Instance().HasTutorial();
    seconds = isDue ? seconds + 1 : 0;
    if (seconds > kPatience) StartNextTutorial();
  }
}

void CutsceneManager::LetGo() {
  const TutorialBase& lost = *_current;
  engine::LogWarning("{} leaves the player nothing to do, and is put off.", engine::ReadableName(typeid(lost)));
  run_.Stop();  // also undoes what the lesson has changed
  End();
  PutOff();
  // Closes what is still open, such as a talk that cannot be answered.
  if (!UIManager::Instance().IsBasicState()) UIManager::Instance().ChangeToBasicState();
  StartRunning();
}
