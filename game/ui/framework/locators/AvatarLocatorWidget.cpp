/*
 * Shows a mark for the player's own avatar, at its head while it is in the screen and at the edge
 * otherwise. Changes of the UI state or the character's state mark the view as dirty. UpdateView
 * then picks the one view to show, or sets blockUpdateCall in states where the mark would be in
 * the way. LateUpdate reads that flag and activeView to hide or move the mark, and its call of
 * SetInScreen supplies what ChooseView needs to know about the character's place.
 */
#include "game/ui/framework/locators/AvatarLocatorWidget.h"

#include "engine/render/materials/Texture.h"
#include "engine/scene/Declare.h"
#include "engine/widgets/TextureWidget.h"
#include "engine/widgets/controls/Slider.h"
#include "game/characters/CharacterBase.h"
#include "game/core/config/GameSetting.h"
#include "game/data/DataManager.h"
#include "game/data/events/LemurGameData.h"
#include "game/data/events/PondFishingData.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/town/TownData.h"
#include "game/text/StringUtil.h"
#include "game/ui/framework/UIManager.h"
#include "game/world/traits/TraitVisibility.h"
#include "schema/wire/Tutorial.h"

#include <algorithm>
#include <iterator>

using engine::Vector2;

static const engine::Declares<AvatarLocatorWidget, WidgetBase> declaredAvatarLocatorWidget(
    "AvatarLocatorWidget", [](auto& type) { type.Operation("OnClick", &AvatarLocatorWidget::OnClick); });

// States in which the mark is hidden because it would be in the way.
constexpr UIState kHidingStates[] = {UIState::Transition,
                                     UIState::TransitionPre,
                                     UIState::TransitionPost,
                                     UIState::GUIView,
                                     UIState::Dialog,
                                     UIState::BirdsEyeView,
                                     UIState::FocusTargetAndMoveTo,
                                     UIState::ChangeAvatar,
                                     UIState::MyCostume,
                                     UIState::BeautyShop,
                                     UIState::PlaceOutdoorReady,
                                     UIState::PlaceOutdoor,
                                     UIState::PlaceOutdoorSelect,
                                     UIState::WaterTank};
// Has to contain every name that ChooseView returns, because UpdateView switches only these parts
// on and off.
constexpr const char* kViews[] = {"nick", "move", "face", "game", "work", "fish"};

void AvatarLocatorWidget::Start() {
  CharacterLocator::Start();
  // Measured on the face view, but LateUpdate uses this radius at the edge for whichever view is
  // active.
  circleRadius = RadiusOf(Part("face/bg"));
  ChangeNickName();
  Me().FameRefID.Subscribe([this](std::int32_t fame) { UpdateFame(fame); }).EndWith(this);
  UIManager::Instance().State.Subscribe([this] { SetDirtyView(); }).EndWith(this);
  // Walking or stopping changes the view outside the screen, so the character's state matters as
  // well as the UI's.
  if (character) character->stateManager.StateID.Subscribe([this] { SetDirtyView(); }).EndWith(this);
}

engine::Slider* AvatarLocatorWidget::GetWorkingSlider() const {
  return Part("work/progress")->GetComponent<engine::Slider>();
}
engine::Slider* AvatarLocatorWidget::GetFishingSlider() const {
  return Part("fish/progress")->GetComponent<engine::Slider>();
}

void AvatarLocatorWidget::ChangeNickName() {
  for (auto* label : {"nick/name", "game/nickname"}) Write(label, Me().Nickname.Value());
}

// ---- Contents of the mark

const char* AvatarLocatorWidget::ChooseView() const {
  // These states come before the test for the screen, so the work and fish views also appear at
  // the edge.
  switch (UIManager::Instance().GetCurrentState()) {
    case UIState::TreeHarvest:
    case UIState::TreeCut:
    case UIState::WildGather:
      return "work";
    case UIState::FishingFloatThrow:
      return "fish";
    default:
      break;
  }
  if (IsInScreen()) return GameActive() == GameType::None ? "nick" : "game";
  // Without a character the state counts as IDLE, which leads to "face".
  E_CHARACTER_STATE state = character ? character->GetCurrentCharacterState() : E_CHARACTER_STATE::IDLE;
  return state == E_CHARACTER_STATE::WALK || state == E_CHARACTER_STATE::RUN ? "move" : "face";
}

void AvatarLocatorWidget::UpdateView() {
  for (auto* picture : {"face/texture", "move/texture"}) {
    Part(picture)->GetComponent<engine::TextureWidget>()->texture = UIManager::Instance().myAvatarRT;
  }
  UIState state = UIManager::Instance().GetCurrentState();
  // LateUpdate runs independently of this method and would show the mark again without this flag.
  // activeView keeps its last value meanwhile.
  blockUpdateCall = std::ranges::count(kHidingStates, state) > 0;
  if (blockUpdateCall) {
    UpdateVisibility(false);
    return;
  }
  activeView = Part(ChooseView());
  for (auto* view : kViews) Part(view)->SetActive(activeView == Part(view));
  // The grade is read only here, so a new grade appears with the next update of the view.
  if (state != UIState::FishingFloatThrow) return;
  int grade = Me().GetFishingGrade();
  Write("fish/grade/grade", StringUtil::GetUIString("PondFishing_Grade", std::to_string(grade)));
}

bool AvatarLocatorWidget::IsFishing(const TownData& town) const {
  return town.PondFishing->JoinState.Value() == PondFishingContestJoinState::Joined;
}

CharacterLocator::Standing AvatarLocatorWidget::FindLemurStanding(const TownData& town) const {
  const LemurGameData& game = *town.LemurGame;
  if (!game.IsJoined.Value()) return {};
  std::int32_t score = game.MyScore.Value();
  // A rank counts only from the first point: score 0 with rank 5 gives rank 0, score 1 gives 5.
  return {GameType::LemurGame, IsGuest(), score, score < 1 ? 0 : game.MyRank.Value()};
}

void AvatarLocatorWidget::WatchLemurGame(const TownData& town) {
  const LemurGameData& game = *town.LemurGame;
  auto change = [this] { SetDirtyStanding(); };
  game.State.Subscribe(change).EndWith(this);
  game.IsJoined.Subscribe(change).EndWith(this);
  game.MyRank.Subscribe(change).EndWith(this);
  game.AnyGemFxFire.Subscribe(change).EndWith(this);  // the score only grows when a gem has arrived
}

// ---- Visibility and position of the mark

bool AvatarLocatorWidget::IsFree() {
  // The step itself still holds the mark back: 3090 hides it, 3091 does not. Missing tutorial data
  // or a disabled tutorial setting also frees it.
  constexpr std::int32_t kLastStep = 3090;
  const auto& tutorial = Me().Tutorial;
  return !tutorial || tutorial->TutorialRef() > kLastStep || !GameSetting::Instance().Tutorial;
}

void AvatarLocatorWidget::LateUpdate() {
  // Includes traitVisible because SetInScreen below dereferences it.
  bool isThere = character && character->object->IsActive() && character->traitVisible;
  if (!isThere || !IsFree() || !DataManager::Instance().IsOutdoor()) {
    UpdateVisibility(false);
    return;
  }
  bool isViewRight = SetInScreen(character->traitVisible->isVisible);
  // A visible mark stays where it is while its view does not suit the new place; a hidden one may
  // be placed at once.
  if (blockUpdateCall || (IsVisible() && !isViewRight)) return;
  Edge edge;
  if (IsInScreen()) {
    // room_ serves only FindEdge, so it is given up as soon as the character is in the screen.
    room_.Leave();
    edge.place = FindHead();
    if (activeView == Part("work") || activeView == Part("fish")) edge.place.y += kSignRise;
  } else {
    edge = FindEdge(room_, FindNeck(), circleRadius);
  }
  UpdateVisibility(true);
  MoveTo(edge.place);
  // There is no active view before the first UpdateView, and a view without a "bg" part is simply
  // not turned.
  engine::SceneObject* frame = activeView ? activeView->Find("bg") : nullptr;
  if (frame) frame->SetLocalAngles({0, 0, edge.angle});
}
