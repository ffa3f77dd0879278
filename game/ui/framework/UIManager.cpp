/*
 * Decides which UI state the game is in and answers, mostly from that state, what the player may
 * do at the moment. Methods that switch the state choose a state object and hand it to
 * ChangeState(). The queries test the current state against fixed sets, often together with
 * cinematic mode, lessons and the player's character. Update() catches up with cinematic mode once
 * no screen covers the town, and OnMessage() offers an event to the current state before handling
 * it here. There must be a current state at any time, because GetCurrentState() does not check for
 * null.
 */
#include "game/ui/framework/UIManager.h"

#include "engine/scene/ComponentType.h"
#include "engine/scene/SceneObject.h"
#include "game/characters/AvatarManager.h"
#include "game/characters/CharacterBase.h"
#include "game/characters/CharacterHelper.h"
#include "game/characters/input/InputManager.h"
#include "game/core/GameManager.h"
#include "game/core/config/GameConfig.h"
#include "game/core/config/GameSetting.h"
#include "game/core/events/EventArgs.h"
#include "game/core/events/WorldEventManager.h"
#include "game/core/jobs/JobRunner.h"
#include "game/data/DataManager.h"
#include "game/data/log/EventLogNames.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/town/TownData.h"
#include "game/data/town/WorldSceneData.h"
#include "game/design/Contents.h"
#include "game/interaction/TargetActionBase.h"
#include "game/interaction/TargetActionController.h"
#include "game/interaction/states/UIStateCinematic.h"
#include "game/interaction/states/UIStateGUIView.h"
#include "game/interaction/states/UIStateIdle.h"
#include "game/interaction/states/UIStateNormal.h"
#include "game/interaction/states/UIStateTutorial.h"
#include "game/interaction/work/UIStateCropSeed.h"
#include "game/npc/dialog/DialogManager.h"
#include "game/services/log/EventLogManager.h"
#include "game/tutorial/CutsceneManager.h"
#include "game/tutorial/TutorialBase.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/world/effects/SelectVFX.h"
#include "schema/wire/Tutorial.h"

#include <algorithm>
#include <initializer_list>
#include <tuple>

using enum UIState;

namespace {

// A set of states kept as the bits of one number, so that a lookup is a single test and the sets
// below can be built at compile time.
class States {
 public:
  constexpr States(std::initializer_list<UIState> states) {
    for (UIState state : states) bits_ |= Bit(state);
  }
  constexpr bool Has(UIState state) const { return bits_ & Bit(state); }

 private:
  // A state numbered 3 gets 1 << 3 = 8. The numbers must stay within 0 to 63, because a wider
  // shift of a 64-bit value is undefined.
  static constexpr std::uint64_t Bit(UIState state) { return std::uint64_t{1} << static_cast<int>(state); }
  std::uint64_t bits_ = 0;
};

// The states that ChangeToBasicState() chooses from.
constexpr States kBasic{Normal, Tutorial, Cinematic};
constexpr States kCameraMoves{Normal, BirdsEyeView, ScreenShot, LemurGameReady, LemurGame};
// Differs from kCameraMoves only by ScreenShot, in which the camera may move but the character may
// not.
constexpr States kAvatarMoves{Normal, BirdsEyeView, LemurGameReady, LemurGame};
// kMovesAreShared: the character's movements are sent to the other players, even if the player does not steer it.
constexpr States kMovesAreShared{Normal,     Cinematic,   Tutorial,       TownLeave, BirdsEyeView, SelectMultiTarget,
                                 BeautyShop, PondFishing, LemurGameReady, LemurGame};
constexpr States kNoFishing{BirdsEyeView, LemurGameReady, LemurGame};
// Tutorial is not in this set, so IsFreeUIState() can be true during a lesson.
constexpr States kBusy{Transition, TransitionPre,     TransitionPost, Cinematic,       TownLeave,
                       GUIView,    FullScreenView,    Dialog,         WebView,         TreeHarvest,
                       CropSeed,   CropHarvest,       LivestockFeed,  LivestockGather, WildGather,
                       PetFeed,    FishingFloatThrow, FishingResult,  PondFishing};
constexpr States kWorksByDrag{TreeHarvest,     TreeCut,    CropSeed, CropHarvest, LivestockFeed,
                              LivestockGather, WildGather, PetFeed,  Lucky};
// States in which something covers the town, so that no long press is watched.
constexpr States kCoversWorld{Transition,     TransitionPre, TransitionPost, TownLeave,          GUIView,
                              FullScreenView, Dialog,        WebView,        PlaceOutdoorSelect, PlaceIndoorSelect};

bool IsOnNftLand() {
  auto town = DataManager::Instance().Town;
  return town && town->IsNftLand();
}

// The tuple holds copies of the IDs, so StillHere() can keep it and compare it with a later one. A
// change of any of the three counts as another place.
auto PlayersPlace() {
  const WorldSceneData& scene = DataManager::Instance().GetWorldScene();
  return std::tuple(scene.TownID, scene.TownRefID, scene.InteriorID);
}

}  // namespace

UIManager::UIManager() : ActionCtrl(std::make_shared<TargetActionController>(GetDefaultTargetActions())) {
  // Subscribed before the first ChangeState(), so that state_ follows the state manager from the
  // idle state on.
  stateManager.StateID.Subscribe([this](int id) { state_ = static_cast<UIState>(id); }).ForTheProcess();
  ChangeState(std::make_shared<UIStateIdle>());
}

UIManager::~UIManager() = default;

void UIManager::Awake() {
  InputManager::Instance().AddInputListener(*this, true);
  WorldEventManager::Instance().AddEventListener(*this);
}

// Outside a town playerCharacter is not set here, so the queries below test it for null.
void UIManager::Start() {
  if (GameManager::IsTownScene()) playerCharacter = AvatarManager::Instance().GetPlayerCharacter();
}

// cinematicModeOn is the mode handled last, not the present one. If the character starts to give
// something, IsCinematicMode() turns true while the flag is still false, so the state changes once
// and the flag follows. While a screen covers the town, the method returns early and the
// difference waits until the screen is gone.
void UIManager::Update() {
  stateManager.Update();
  if (!GameManager::IsTownScene() || kCoversWorld.Has(GetCurrentState())) return;
  WatchLongPress();
  if (IsCinematicMode() == cinematicModeOn) return;
  ChangeToBasicState();
  cinematicModeOn = !cinematicModeOn;
}

void UIManager::UnloadTown(bool) {
  ForgetResidentPicture();
  SceneHelper::SelectVFX::Reset();
  // Otherwise the next town would begin in cinematic mode.
  isUserCinematicMode = false;
}

void UIManager::UnloadGame() {
  ForgetPictures();
  ClearTabIndex();
  // Another player may sign in, who has other news.
  if (runner_) runner_->StopAllRoutines();
  popupEvents.reset();
  isShowFameEffect = needShowLevelGuidePopup = false;
  _showNoti = true;
}

// A null state becomes the idle state, so the state manager is not handed a null.
void UIManager::ChangeState(std::shared_ptr<UIStateBase> state) {
  if (!state) state = std::make_shared<UIStateIdle>();
  // Must come before the move below, after which `state` is empty. typeid looks at the object
  // itself and so logs the derived class.
  EventLogManager::Instance().SetSceneData(EventKeys::UIState, engine::ReadableName(typeid(*state)));
  // A screen may open under the finger. So a long press that has begun must not pick up an object behind it.
  HideLongPressWidget();
  stateManager.ChangeState(std::move(state), true);
}

UIState UIManager::GetCurrentState() const { return static_cast<UIState>(stateManager.GetCurrentState()->ID); }

// ChangeState() takes only UIStateBase objects, so the cast succeeds for what it has set.
// OnMessage() and IsObjectTangible() rely on this and use the result without a test.
std::shared_ptr<UIStateBase> UIManager::GetUIStateBase() const {
  return std::dynamic_pointer_cast<UIStateBase>(stateManager.GetCurrentState());
}

// Picks the state for a town without an open view: cinematic mode goes first, then a lesson, then
// Normal. If that state is already current, it is left as it is and not started again.
void UIManager::ChangeToBasicState() {
  if (!GameManager::IsTownScene() || GameManager::TownScenePhase.Value() == TownScenePhase::Unactivated) return;
  // Emptying the current ID lets ChangeToGUIView() open the same widget again, as it ignores the
  // ID that is current. With "Shop" open, "Shop" becomes the previous ID.
  _beforeViewWidgetID = std::exchange(_currentViewWidgetID, {});

  UIState current = GetCurrentState();
  if (IsCinematicMode()) {
    if (current != Cinematic) ChangeState(std::make_shared<UIStateCinematic>());
  } else if (IsTutorialMode() || HasTutorial()) {
    if (current == Tutorial) return;
    // A lesson that was waiting, for example for an empty plot, would not start by itself.
    if (!CutsceneManager::Instance().IsPlaying()) CutsceneManager::Instance().StartNextTutorial();
    ChangeState(std::make_shared<UIStateTutorial>());
  } else if (current != Normal) {
    ChangeState(std::make_shared<UIStateNormal>());
  }
}

bool UIManager::IsBasicState() const { return kBasic.Has(GetCurrentState()); }

// Does nothing if the widget is already the current view. Going from "Bag" to "Shop" leaves "Bag"
// as the previous ID and "Shop" as the current one. Both are set before ChangeState(), so code
// that runs during the change sees the new IDs.
void UIManager::ChangeToGUIView(std::string_view widgetID, GUIViewOption options, const Initializer& initializer) {
  if (widgetID == _currentViewWidgetID) return;
  _beforeViewWidgetID = std::exchange(_currentViewWidgetID, std::string(widgetID));
  ChangeState(std::make_shared<UIStateGUIView>(_currentViewWidgetID, options, initializer));
}

// Finding the widget is not enough: its first child must be switched on. A widget without children
// counts as not shown.
bool UIManager::IsViewShown(std::string_view widgetID) const {
  engine::SceneObject* widget = WidgetManager::Instance().Find(widgetID);
  return widget && widget->ChildCount() > 0 && widget->Child(0)->IsActiveSelf();
}

// True on request or while the character is in one of the listed states, whichever holds. Without
// a character only the request counts.
bool UIManager::IsCinematicMode() const {
  if (isUserCinematicMode) return true;
  if (!playerCharacter) return false;
  static constexpr E_CHARACTER_STATE kUndisturbed[] = {E_CHARACTER_STATE::GIVE, E_CHARACTER_STATE::RECEIVE,
                                                       E_CHARACTER_STATE::TRAIN_GET_ON, E_CHARACTER_STATE::TRAIN_RUN,
                                                       E_CHARACTER_STATE::TRAIN_GET_OFF};
  return std::ranges::find(kUndisturbed, playerCharacter->GetCurrentCharacterState()) != std::end(kUndisturbed);
}

void UIManager::SetCinematicMode(bool on) {
  isUserCinematicMode = on;
  if (on) LoseTouch();
  UIState current = GetCurrentState();
  // A transition or a conversation ends first. Update() then changes the state.
  if (current == Transition || current == Dialog) return;
  // Asks IsCinematicMode() instead of `on`, because the character can keep the mode alive: with
  // `on` false during TRAIN_RUN the state still stays or becomes Cinematic.
  if (!IsCinematicMode()) {
    if (current == Cinematic) ChangeToBasicState();
  } else if (current != Cinematic) {
    ChangeState(std::make_shared<UIStateCinematic>());
  }
}

bool UIManager::IsInJoystickMode() const { return State.Value() == Joystick; }

bool UIManager::IsTutorialMode() const { return CutsceneManager::Instance().IsPlaying() && !IsOnNftLand(); }

// Does not require a lesson to be playing, unlike IsTutorialMode(). That is how
// ChangeToBasicState() notices one that still has to be started.
bool UIManager::HasTutorial() const {
  return GameConfig::Build::UseTutorial && GameSetting::Instance().Tutorial && !IsOnNftLand() &&
         GameManager::IsTownScene() && TutorialBase::IsGivenHere() && CutsceneManager::Instance().HoldsPlayer();
}

// Undefined stands for "not known", outside a town or before the player's data is there.
Kivra::TutorialState UIManager::GetTutorialState() const {
  auto me = DataManager::Instance().MyAvatar;
  bool isKnown = GameManager::IsTownScene() && me && me->Tutorial;
  return isKnown ? me->Tutorial->State() : Kivra::TutorialState::Undefined;
}

void UIManager::ClearTutorialWhitelist() {
  whitelist.widgetID.clear();
  whitelist.context.clear();
  whitelist.refID = 0;
}

// In any state other than sowing the cast gives null and the answer is false.
bool UIManager::IsCurrentSeedGolden() const {
  auto sowing = std::dynamic_pointer_cast<UIStateCropSeed>(stateManager.GetCurrentState());
  return sowing && sowing->stuffRefID == GameConfig::Contents::ItemRefID_GoldenSeed;
}

bool UIManager::HudCanOpenUI() const { return GetCurrentState() == Normal || GetCurrentState() == Joystick; }

bool UIManager::HudCanOpenUIWithTutotial() const { return HudCanOpenUI() || GetCurrentState() == Tutorial; }

bool UIManager::IsFreeUIState() const {
  return GameManager::IsTownActive() && !IsCinematicMode() && !kBusy.Has(GetCurrentState()) &&
         !DialogManager::Instance().IsBubbleTalkNow() && !WidgetManager::Instance().IsActive("Dialog Widget");
}

// The returned function uses `this`, so it must not outlive the manager. Place and lesson are
// recorded now and compared when it is called. The weak pointer does not keep a closed screen's
// state alive; once that state is gone, lock() gives null, which does not equal the current state.
std::function<bool()> UIManager::StillHere() const {
  // Each opening of a screen creates a new state object, so comparing the objects tells whether it is still the same
  // opening.
  return [this, place = PlayersPlace(), isLed = IsTutorialMode(),
          then = std::weak_ptr(stateManager.GetCurrentState())] {
    // Goes first, since a free HUD in another place must not count as still here. In the same
    // place a free HUD is enough, even if the screen has been closed. A lesson counts only if one
    // was already running at the start.
    if (PlayersPlace() != place) return false;
    return HudCanOpenUI() || (isLed && GetCurrentState() == Tutorial) || then.lock() == stateManager.GetCurrentState();
  };
}

bool UIManager::IsPlayerActionable() const {
  return playerCharacter && CharacterHelper::IsWalkableState(playerCharacter->GetCurrentCharacterState());
}

// An exclusive target overrules everything else: it can be touched even in cinematic mode, and all
// other objects cannot.
bool UIManager::IsObjectTangible(const engine::SceneObject* target) const {
  if (exclusiveTouchTarget) return exclusiveTouchTarget == target;
  return !IsCinematicMode() && GetUIStateBase()->IsTargetActionAllowed();
}

bool UIManager::IsAllowCameraMove() const {
  return GameManager::IsTownActive() && !IsCinematicMode() && kCameraMoves.Has(GetCurrentState());
}

// Every condition must hold, so a missing character, an active action button or a running emotion
// is each enough to stop the character.
bool UIManager::IsAllowAvatarMove() const {
  return GameManager::IsTownActive() && !IsCinematicMode() && !IsTutorialMode() &&
         kAvatarMoves.Has(GetCurrentState()) && !ActionCtrl->IsButtonActive() && playerCharacter &&
         playerCharacter->GetEmotionState() == E_EMOTION_STATE::DEFAULT;
}

bool UIManager::IsAllowNetMoveSync() const { return kMovesAreShared.Has(GetCurrentState()); }

bool UIManager::IsAllowFishing() const {
  return DataManager::Instance().IsInMyTown() && !kNoFishing.Has(State.Value());
}

// Names the states that forbid zooming, so a newly added state allows it unless it is listed here.
bool UIManager::IsAllowZoom() const {
  UIState current = GetCurrentState();
  return !IsCinematicMode() && !IsTutorialMode() && current != GUIView && current != DisplayFurnitre;
}

bool UIManager::IsAllowSelectedFX(const engine::SceneObject* target) const {
  return target && !target->GetComponent<CharacterBase>();
}

bool UIManager::IsMultiTargetSelectionModeByDrag() const { return kWorksByDrag.Has(GetCurrentState()); }

// The current state gets the message first and can end the handling by returning true. World
// events handled here still return false, as do unknown ones.
bool UIManager::OnMessage(const std::shared_ptr<const EventBase>& msg) {
  if (GetUIStateBase()->OnMessage(msg)) return true;
  if (auto* widgetEvent = dynamic_cast<const WidgetEvent*>(msg.get())) return OnWidgetEventMessage(*widgetEvent);
  auto* event = dynamic_cast<const WorldEvent*>(msg.get());
  if (!event) return false;

  DataManager& data = DataManager::Instance();
  switch (event->Type()) {
    case E_WORLD_EVENT::CHARACTER_GAVE:
    case E_WORLD_EVENT::CHARACTER_RECEIVED:
      // Withdraws only the request. If the character is still in its GIVE or RECEIVE state,
      // cinematic mode lasts until that ends, and Update() then changes the state.
      SetCinematicMode(false);
      break;
    case E_WORLD_EVENT::UI_MY_PROFILE_PICTURE_UPLOADED:
      if (GameManager::IsTownScene() && data.IsInMyTown()) DownloadResidentPicture(data.MyAvatarID);
      break;
    case E_WORLD_EVENT::SCENE_CHANGED:
      // GetParam() gives a pointer to the stored shared_ptr, so both the parameter and the object
      // behind it are tested.
      if (auto* args = event->GetParam<std::shared_ptr<SceneChangedEventArgs>>(0); args && *args) {
        LastSceneChangedEventArgs = *args;
        // A running transition is not interrupted, but the arguments have been stored by then in
        // either case.
        if (GetCurrentState() != Transition && (*args)->sceneType == SceneType::Town) ChangeToBasicState();
      }
      break;
    default:
      break;
  }
  return false;
}

// A button click counts as handled even if it carries no action; other widget events return false.
bool UIManager::OnWidgetEventMessage(const WidgetEvent& msg) {
  if (msg.Type() != E_WIDGET_EVENT::USER_ACTION_BUTTON_CLICKED) return false;
  auto* action = msg.GetParam<std::shared_ptr<ITargetAction>>(0);
  if (action && *action) ActionCtrl->OnClick(*action);
  return true;
}
