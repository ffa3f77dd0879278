/*
 * Gives lessons their common tools: moving and addressing people, steering the camera, limiting
 * touch to one button and demonstrating a drag. The guiding routines run on Guide, which on each
 * turn of its coroutine calls a step that reads the open screens and gates the button that fits.
 * GivingWay decides whether that step may run and lifts the limit while a screen foreign to the
 * lesson is on top. A screen is foreign until IsShown or IsExpanded has asked for it, which both
 * note in the shared set asked; Finally empties it for the next lesson.
 */
#include "game/tutorial/scripts/Lesson.h"

#include "engine/platform/device/Input.h"
#include "engine/platform/time/Clock.h"
#include "engine/widgets/Grid.h"
#include "engine/widgets/Panel.h"
#include "game/characters/PlayerCharacter.h"
#include "game/characters/camera/CameraController.h"
#include "game/core/GameManager.h"
#include "game/data/DataManager.h"
#include "game/data/player/ItemCounts.h"
#include "game/data/town/PropManageData.h"
#include "game/interaction/placement/RecommendedArea.h"
#include "game/interaction/placement/UIStatePlaceOutdoor.h"
#include "game/npc/NPCManager.h"
#include "game/npc/agents/AgentData.h"
#include "game/npc/agents/NTAgentHelper.h"
#include "game/npc/agents/PlayerHelper.h"
#include "game/tutorial/CutsceneManager.h"
#include "game/tutorial/CutsceneUITrigger.h"
#include "game/tutorial/TopScreen.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/framework/components/effects/EffectWidget.h"
#include "game/ui/framework/components/placement/TFollowObject.h"
#include "game/ui/framework/lists/UIReuseGrid.h"
#include "game/ui/framework/locators/ArrowWidget.h"
#include "game/ui/framework/locators/FingerWidget.h"
#include "game/ui/screens/hud/MainHUDWidget.h"
#include "game/ui/screens/people/MySocialInfoWidget.h"
#include "game/ui/screens/placing/MoveOutdoorWidget.h"
#include "game/ui/screens/placing/PropSelectSlot.h"
#include "game/ui/screens/placing/PropSelectWidget.h"
#include "game/world/CachedSceneObjects.h"
#include "game/world/grid/GridSystem.h"
#include "game/world/paths/MoveTargets.h"
#include "schema/design/Building.h"
#include "schema/wire/Common.h"

#include <fmt/format.h>

#include <algorithm>
#include <cmath>
#include <functional>
#include <set>
#include <stdexcept>

namespace Words = NTAgentHelper::Routines;

namespace {

constexpr std::string_view kCatalogue = PropSelectWidget::kID;
constexpr std::string_view kFinger = "Finger Widget", kRing = EffectWidget::kID,
                           kArrowInTown = "Touch Arrow Back Widget";

// The screens that the lesson has asked for with IsShown() or IsExpanded().
std::set<std::string, std::less<>> asked;

// Whether the player has opened another screen that covers the button, such as a shop for missing goods.
bool IsBehindAnotherScreen(const engine::SceneObject& button) {
  UIManager& ui = UIManager::Instance();
  if (ui.GetCurrentState() != UIState::GUIView) return false;
  engine::SceneObject* view = WidgetManager::Instance().Find(ui.CurrentViewWidgetID());
  if (!view || !view->IsActive() || button.IsChildOf(view)) return false;
  auto* screen = button.GetComponentInParent<WidgetBase>(true);
  // A button outside of any widget counts as covered. Otherwise the lower panel depth lies behind,
  // and equal depths do not count as covered.
  return !screen || screen->GetComponent<engine::Panel>()->depth < view->GetComponent<engine::Panel>()->depth;
}

// Smallest distance between the teacher and the player.
constexpr float kElbowRoom = 1.2f;

engine::Vector2 ForTeacher(engine::Vector2 place) {
  return LessonPlaces::Clear(place, [player = PlayerHelper::GetPlayer()](engine::Vector2 cell) {
    return player && engine::Distance(player->currentPosition, cell) < kElbowRoom;
  });
}

engine::Vector2 ForPupil(engine::Vector2 place) {
  return LessonPlaces::Clear(
      place, [](engine::Vector2 cell) { return NPCManager::Instance().IsExistNearNPC(cell, kElbowRoom); });
}

Kivra::GrSize SizeOf(int width, int height) {
  Kivra::GrSize size;
  size.SetWidth(static_cast<std::int16_t>(width));
  size.SetHeight(static_cast<std::int16_t>(height));
  return size;
}

}  // namespace

// The outputs are written in any case; the result tells whether the lesson has a start of its own.
// Without one the outdoor position is the origin.
bool Lesson::GetPlayerSpawnPointOnGameStart(engine::Vector3& position, engine::Vector3& eulerAngles) const {
  Vector2 place = start_ ? ForPupil(start_()) : Vector2();
  // A lesson may lead into a room. There the player appears in front of the door.
  position = DataManager::Instance().IsOutdoor() ? engine::Vector3(place.x, 0, place.y) : engine::Vector3(0, 0, 1);
  eulerAngles = {};
  return start_ != nullptr;
}

// People.

Lesson::Agent Lesson::Take(std::int32_t npcRefID) {
  // Throws rather than returning null, so that callers can use the agent without a check.
  Agent agent = NTAgentHelper::GetAgent(npcRefID);
  if (!agent) throw std::runtime_error(fmt::format("Nobody in town has the number {}.", npcRefID));
  return agent;
}

// The tag is taken by value because the coroutine reads it after its first wait, when a caller's
// temporary may be gone.
engine::Routine Lesson::Talk(Agent agent, std::string tag, bool walksUp) {
  co_yield WaitUntil([] { return !IsInterrupted(); });
  // An NPC who is still walking home from the last lesson stops and waits for the player.
  if (const CharacterBase* speaker = agent->character.Get(); walksUp && speaker && !speaker->IsArrived(true)) {
    // Setting the agent to where it already stands ends its walk; the ground plane is x and z, so
    // height is dropped.
    engine::Vector3 place = speaker->object->Position();
    NTAgentHelper::SetPosition(*agent, {place.x, place.z});
  }
  co_yield Words::TalkAndWait(agent.get(), tag, walksUp, true, GivingWay());
}

void Lesson::Place(AgentData& agent, Vector2 place) {
  GridSystem& grid = GridSystem::Instance();
  Vector2 clear = ForTeacher(place);
  int x = static_cast<int>(std::round(clear.x)), y = static_cast<int>(std::round(clear.y));
  // Only the rounded cell is tested, (2.4, 7.6) as (2, 8), but a walkable one keeps the exact
  // place. Otherwise the agent goes to the whole coordinates of the cell found, or to the exact
  // place after all if the search finds none.
  const Grid* free = grid.IsWalkable(true, x, y) ? nullptr : grid.SearchWalkableGrid(true, x, y);
  NTAgentHelper::SetPosition(agent, free ? Vector2(static_cast<float>(free->x), static_cast<float>(free->y)) : clear);
}

void Lesson::Send(AgentData& agent, Vector2 place, bool runs, bool looksAtPlayer) {
  Vector2 goal = ForTeacher(place);
  NTAgentHelper::MoveTo(agent, runs, looksAtPlayer, std::make_shared<Reactive::TargetPos>(goal.x, goal.y));
}

engine::Routine Lesson::WaitFor(Agent agent) { co_yield Words::WaitUntilArrive(agent.get(), false); }

void Lesson::SendHome(AgentData& agent) {
  auto id = static_cast<std::int32_t>(agent.agentID.No());
  NTAgentHelper::MoveTo(agent, true, true, std::make_shared<Reactive::TargetWaypoint>("fixed", id));
}

engine::Routine Lesson::GoTo(Vector2 place) {
  Vector2 goal = ForPupil(place);
  PlayerHelper::MoveTo(true, Reactive::TargetPos(goal.x, goal.y));
  co_yield PlayerHelper::Routines::WaitUntilArrive();
}

// Gets the player off a bench or a swing, even if they are only on the way there.
engine::Routine Lesson::WaitUntilIdle() {
  using enum E_CHARACTER_STATE;
  engine::Ref<PlayerCharacter> player = PlayerHelper::GetPlayer();
  // No player counts as idle, which is what lets the loop below use the pointer unchecked.
  auto isIdle = [player] {
    E_CHARACTER_STATE state = player ? player->GetCurrentCharacterState() : IDLE;
    return state == IDLE || state == IDLE_LOOK_AT;
  };
  for (; !isIdle(); co_yield nullptr)
    player->ReleasePropAndDoAction(player->object->Position(), {}, ReleasePropOptions::SendSync);
}

Lesson::Condition Lesson::HasStood() {
  constexpr double kMoment = 1;
  // The end time lives in the lambda and moves on as long as the player walks. Created at 10 s it
  // would turn true after 11 s; a call at 10.8 s with the player walking puts this off to 11.8 s.
  // Each wait needs a new condition, because an old one may be over already.
  return [end = engine::Clock::Time() + kMoment]() mutable {
    const PlayerCharacter* player = PlayerHelper::GetPlayer();
    if (player && player->IsMoving()) end = engine::Clock::Time() + kMoment;
    return engine::Clock::Time() > end;
  };
}

// The player has to come to rest first, because Place() keeps the agent away from where the player
// stands at that moment.
engine::Routine Lesson::MeetOutdoors(std::int32_t npcRefID, std::optional<Vector2> place) {
  co_yield LeaveBuilding();
  co_yield WaitUntilIdle();
  if (place) Place(*Take(npcRefID), *place);
  PlayerHelper::LookAt(true, Reactive::TargetNpc(npcRefID));
}

bool Lesson::LeavesSeeds(const std::vector<std::shared_ptr<Kivra::MaterialItem>>& goods) {
  return std::ranges::none_of(goods, [](const auto& item) {
    return item && DataHelper::IsEmptyCropAfterSupply(item->ItemRef(), item->Count(), 0);
  });
}

// The camera.

CameraController& Lesson::Camera() { return *GameManager::Scene->CameraController; }

void Lesson::LookAtPlayer() {
  if (PlayerCharacter* player = PlayerHelper::GetPlayer()) Camera().SetLookAtTarget(player->object);
}

void Lesson::LookAtGround(const SceneObject* thing) {
  if (thing) Camera().SetLookAtGround(thing->Position());
}

// What can be touched.

bool Lesson::IsShown(std::string_view screen) {
  asked.emplace(screen);
  SceneObject* widget = WidgetManager::Instance().Find(screen);
  return widget && TopScreen::IsOpen(*widget);
}

bool Lesson::IsInterrupted() {
  SceneObject* top = TopScreen::Find();
  return top && !asked.contains(top->GetComponent<WidgetBase>()->ID);
}

// The set is shared by all lessons, so what stays in it would keep the next lesson from giving way
// to these screens.
void Lesson::Finally() {
  asked.clear();
  TutorialBase::Finally();
}

bool Lesson::IsExpanded(std::string_view screen) {
  asked.emplace(screen);
  auto* widget = WidgetManager::Instance().Get<WidgetBaseEx>(screen);
  return widget && widget->IsExpanded();
}

// Throws if the screen does not exist, so callers whose screen may be closed ask IsShown() or
// IsExpanded() before. The path must lead to an existing part.
engine::SceneObject& Lesson::Part(std::string_view screen, std::string_view path) {
  SceneObject* widget = WidgetManager::Instance().Find(screen);
  if (!widget) throw std::runtime_error(fmt::format("\"{}\" is not there.", screen));
  return *widget->At(path);
}

void Lesson::Gate(SceneObject& button, bool showArrow, bool holdLock) {
  // With the limit left in place the player could reach neither the covered button nor the screen
  // above it.
  if (IsBehindAnotherScreen(button)) return CutsceneUITrigger::ClearTrigger(true);
  CutsceneUITrigger::SetExclusiveTouchTarget(&button, showArrow, 0, holdLock);
}

void Lesson::GateToPlace(std::string_view bar) {
  SceneObject& place = Part(bar, "Child/Buttons/00_Place");
  // While the button is switched off the limit is lifted, so that the player is not bound to
  // something that cannot be pressed.
  place.IsActive() ? Gate(place) : CutsceneUITrigger::ClearExclusiveTouchTarget(true);
}

Lesson::Condition Lesson::GivingWay() {
  // Acts only on the change, which rests remembers. For interruptions no, yes, yes, no it returns
  // true, false, false, true, lifting the limit on the second call and setting the dummy target on
  // the fourth. Keep one condition for a whole loop; a new one on each turn would forget that it
  // had lifted the limit.
  return [rests = false]() mutable {
    if (IsInterrupted()) {
      if (!std::exchange(rests, true)) CutsceneUITrigger::ClearTrigger(true);
    } else if (std::exchange(rests, false)) {
      CutsceneUITrigger::SetDummyExclusiveTouchTarget();
    }
    return !rests;
  };
}

engine::Routine Lesson::Guide(std::function<void()> step, Condition isOver) {
  // isOver is asked before the first step and also during an interruption, so a goal already
  // reached runs no step at all.
  for (Condition goesOn = GivingWay(); !isOver(); co_yield nullptr) {
    if (goesOn()) step();
  }
}

engine::Routine Lesson::WaitUntil(Condition isOver) {
  for (Condition goesOn = GivingWay(); !isOver(); co_yield nullptr) goesOn();
}

engine::Routine Lesson::WaitUntilFree() {
  auto isBusy = [] { return IsInterrupted() || !UIManager::Instance().IsBasicState(); };
  bool isLifted = false;
  for (; isBusy(); co_yield nullptr) {
    // Only screens lift the limit. Other states, such as a transition, are simply waited out.
    bool isScreen = IsInterrupted() || UIManager::Instance().GetCurrentState() == UIState::GUIView;
    if (isScreen && !std::exchange(isLifted, true)) CutsceneUITrigger::ClearTrigger(true);
  }
  if (isLifted) CutsceneUITrigger::SetDummyExclusiveTouchTarget();
}

engine::Routine Lesson::BackToTown() {
  // Waiting first keeps the state change from happening under a screen that the player has opened.
  co_yield WaitUntil([] { return !IsInterrupted(); });
  UIManager::Instance().ChangeToBasicState();
}

engine::Routine Lesson::WaitAtMost(float seconds, Condition isOver) {
  Condition isOverOrLate = [isOver, end = engine::Clock::Time() + seconds] {
    return isOver() || engine::Clock::Time() > end;
  };
  co_yield WaitUntil(isOverOrLate);
}

engine::Routine Lesson::GuideTo(std::string screen, std::string path, Condition isOver) {
  std::function<void()> point = [=] { Gate(Part(screen, path)); };
  co_yield Guide(point, isOver);
}

engine::Routine Lesson::Touch(std::string screen, std::function<SceneObject*()> findPart, Condition isOver) {
  std::function<void()> point = [findPart] {
    SceneObject* part = findPart();
    if (part && part->IsActive()) Gate(*part);
  };
  // Closing the screen ends the routine as well; a caller who needs the goal must ask for it
  // afterwards.
  co_yield Guide(point, [=] { return isOver() || !IsShown(screen); });
}

// Not a coroutine itself: it hands back the one from Touch(). The name is copied into a string
// because the lambdas may outlive the text behind the view.
engine::Routine Lesson::TouchPart(std::string_view name, std::string path, Condition isOver) {
  std::string screen(name);
  auto find = [=] { return IsExpanded(screen) ? &Part(screen, path) : nullptr; };
  return Touch(screen, find, isOver);
}

engine::Routine Lesson::GuideToProfile() {
  std::function<void()> point = [] {
    MainHUDWidget* hud = MainHUDWidget::Find();
    if (!hud) return;
    // The HUD hides the picture again whenever the player has been in a screen.
    SceneObject* picture = hud->profile->At("ForeFrame");
    // Unfolding takes effect for a later turn, which then finds the picture active and gates it.
    picture->IsActive() ? Gate(*picture) : hud->ExpandAll();
  };
  co_yield Guide(point, Shows(MySocialInfoWidget::kID));
}

Lesson::Condition Lesson::Shows(std::string_view name) {
  return [screen = std::string(name)] { return IsShown(screen); };
}

engine::SceneObject* Lesson::FirstCell(UIReuseGrid& grid) {
  return grid.Reveal([](const IReuseCellData&) { return true; });
}

engine::SceneObject* Lesson::FindPointedAt() {
  using enum WidgetBaseEx::WidgetState;
  auto* arrow = WidgetManager::Instance().Get<ArrowWidget>(kArrowInTown);
  // An arrow that is shrinking or due to shrink counts as gone, so that PointInTown() shows it
  // again.
  bool isThere =
      arrow && arrow->object->IsActive() && arrow->currentState != ShrinkProgress && arrow->reqState != Shrinked;
  return isThere ? arrow->GetComponent<TFollowObject>()->Target() : nullptr;
}

void Lesson::CloseMenusBefore(const SceneObject* thing) {
  const SceneObject* selected = UIManager::Instance().GetSelectedTarget();
  bool isOfAnother = selected && thing && !selected->IsChildOf(thing) && !thing->IsChildOf(selected);
  if (isOfAnother) UIManager::Instance().DeselectObject();
}

// Does nothing if the arrow points there already, because showing it again would restart its animation.
void Lesson::PointInTown(SceneObject* thing, float height) {
  CloseMenusBefore(thing);
  if (!thing || FindPointedAt() == thing) return;
  if (auto* arrow = WidgetManager::Instance().Show<ArrowWidget>(kArrowInTown)) arrow->SetTarget(thing, height);
  UIManager::Instance().SetExclusiveTouchTarget(thing);
}

void Lesson::StopPointingInTown() {
  WidgetManager::Instance().Hide(kArrowInTown);
  UIManager::Instance().ClearExclusiveTouchTarget();
}

void Lesson::Reopen(SceneObject* thing) {
  constexpr double kMoment = 0.7;
  UIManager& ui = UIManager::Instance();
  double now = engine::Clock::Time();
  // Any other state, a drag or a long gap between calls starts the pause anew. If that happens at
  // 10 s, the pause runs to 10.7; a call at 10.8 selects the thing and sets 11.5. If the next call
  // comes at 13, past 12.2, nothing is selected and the pause runs to 13.7.
  if (ui.GetCurrentState() != UIState::Tutorial || ui.IsItemDragging() || now > reopensAt_ + kMoment) {
    reopensAt_ = now + kMoment;
  } else if (now > reopensAt_ && thing) {
    reopensAt_ = now + kMoment;
    ui.SelectTarget(thing);
  }
}

engine::Routine Lesson::LeadTo(std::function<SceneObject*()> thing, Condition isOver, float height) {
  Undo stopPointing(StopPointingInTown);
  if (SceneObject* object = thing()) Camera().SetLookAtTarget(object);
  co_yield engine::WaitForSeconds(1);
  // The thing is looked up on every turn, because it may appear or be replaced while the player
  // walks.
  std::function<void()> point = [thing, height] { PointInTown(thing(), height); };
  co_yield Guide(point, isOver);
}

// The demonstrating hand.

void Lesson::Demonstrate(const Gesture& gesture) {
  SceneObject* button = IsExpanded(gesture.Screen) ? gesture.Button() : nullptr;
  if (button) Gate(*button, false);
  // A player who has watched the demonstration this often can do without it. A touch starts it again.
  constexpr int kFirstPass = 2;
  // With a last pass of 5 and a count from 0 the hand rests after passes 0 to 4; a touch then sets
  // the count to 2 and three more follow.
  if (animIdx >= gesture.LastPass && !engine::Input::Touches().empty()) {
    StopAnim();
    animIdx = kFirstPass;
  }
  if (!HasAnim()) StartAnim(MoveHand(gesture));
}

engine::Routine Lesson::MoveHand(Gesture gesture) {
  Undo hideHand([] {
    for (auto widget : {kFinger, kRing}) WidgetManager::Instance().Hide(widget);
  });
  auto findButton = [&]() -> SceneObject* {
    return IsExpanded(gesture.Screen) && !IsInterrupted() ? gesture.Button() : nullptr;
  };
  for (; animIdx < gesture.LastPass; animIdx++) {
    // Looked up anew for each pass, and the hand waits while the catalogue is closed or another
    // screen interrupts.
    engine::Ref<SceneObject> button;
    while (!(button = findButton())) co_yield nullptr;
    WidgetManager::Instance().Show(kFinger);
    engine::Ref<FingerWidget> hand = WidgetManager::Instance().Get<FingerWidget>(kFinger);
    if (!hand) co_return;
    hand->target = button;
    co_yield engine::WaitForSeconds(0.4f);
    if (hand) hand->press();
    co_yield engine::WaitForSeconds(0.4f);
    if (hand) hand->drag();
    engine::Ref<SceneObject> held = hand && button && gesture.CarriesButton ? hand->SetDragIcon(button.Get()) : nullptr;

    for (const engine::Ref<SceneObject>& goal : gesture.Goals()) {
      if (!hand || !goal) continue;
      // oldTarget is the sign of arrival: it is set here, and the loop below waits until it has
      // been cleared.
      hand->target = hand->oldTarget = goal;
      // The hand never arrives at a goal that is switched off meanwhile.
      while (hand && hand->oldTarget && goal && goal->IsActive() && !IsInterrupted()) co_yield nullptr;
      if (hand && gesture.LeavesRings) {
        if (WidgetBase* ring = WidgetManager::Instance().Show(kRing)) ring->object->SetPosition(hand->GetFingerPos());
      }
    }
    if (held) held->Destroy();
    if (hand) hand->release();
    WidgetManager::Instance().Hide(kFinger);
    co_yield engine::WaitForSeconds(0.5f);
  }
}

// The catalogue.

// Returns false if the thing is not on sale or its card is locked, for example because the town lacks prosperity.
static bool Offers(const PropSelectWidget& catalogue, std::int32_t propRef) {
  engine::SceneObject* card = catalogue.FindSlot(propRef);
  return card && card->GetComponent<PropSelectSlot>()->IsOffered();
}

// Decides from the open screen what the player has to touch next and is meant to be called on
// every turn. Returns false only if the thing is not offered, which tells GuideToBuy() to give up.
bool Lesson::GuideThroughCatalogue(const Purchase& purchase) {
  UIManager& ui = UIManager::Instance();
  bool isPlacing = ui.GetCurrentState() == UIState::PlaceOutdoor;
  bool isReady = false;
  if (IsShown(kCatalogue)) {
    std::string tab = fmt::format("Child/Container/Tabs/{}/", purchase.Tab);
    isReady = Part(kCatalogue, tab + "On").IsActive();
    if (!isReady) Gate(Part(kCatalogue, tab + "Off/Back"));
  } else if (IsShown(MoveOutdoorWidget::kID)) {
    if (showHudShopButton) HideWidgets();
    GateToPlace(MoveOutdoorWidget::kID);
  } else if (isPlacing) {
    CutsceneUITrigger::ClearExclusiveTouchTarget(true);  // the player is placing the thing or paying for it
  } else if (MainHUDWidget* hud = MainHUDWidget::Find()) {
    // The button was hidden while the player held something.
    if (!showHudShopButton) ShowShopButton();
    Gate(*hud->GetFieldDecoTarget(), true, false);
  }

  if (!isReady || isPlacing || ui.IsItemDragging() || !IsExpanded(kCatalogue)) {
    if (HasAnim()) StopAnim();
  } else {
    // The offer is checked only before the hand starts, not again while it moves.
    if (!HasAnim() && !Offers(*WidgetManager::Instance().Get<PropSelectWidget>(), purchase.PropRef)) return false;
    auto findCard = [propRef = purchase.PropRef] {
      auto* catalogue = WidgetManager::Instance().Get<PropSelectWidget>();
      return catalogue ? catalogue->FindSlot(propRef) : nullptr;
    };
    auto findGoal = [goal = purchase.Goal] { return std::vector{engine::Ref<SceneObject>(goal())}; };
    Demonstrate({.Screen = std::string(kCatalogue),
                 .Button = findCard,
                 .Goals = findGoal,
                 .CarriesButton = false,
                 .LastPass = purchase.LastPass});
  }

  auto placing = isPlacing ? std::dynamic_pointer_cast<UIStatePlaceOutdoor>(ui.GetUIStateBase()) : nullptr;
  // A width of 0 means a thing without a place on the ground; nothing is recommended then.
  bool isOnGround = purchase.Width > 0;
  if (!placing || !isOnGround) return true;
  if (purchase.FitsNowhereElse) placing->QiuQianProperties = purchase.Cell;
  if (!placing->HasRecommandPos())
    placing->SetRecommendPos(purchase.Cell, SizeOf(purchase.Width, purchase.Height), purchase.Pivot);
  return true;
}

engine::Routine Lesson::GuideToBuy(Purchase purchase, Condition isOver) {
  auto fits = [&purchase](GridPos cell) {
    return GridSystem::Instance().IsPlaceable(true, cell.gridX, cell.gridY, GridSystem::Direction::South,
                                              SizeOf(purchase.Width, purchase.Height), purchase.Pivot);
  };
  // If the town is full, the player could not put the thing down.
  if (!purchase.Goal && !fits(purchase.Cell)) co_return;
  // Marks the ground until the player holds the thing, which brings its own mark.
  RecommendedArea mark;
  engine::Ref<SceneObject> spot;
  // Declared after mark and spot, so it runs before they are destroyed.
  Undo removeMark([&] {
    mark.Destroy();
    if (spot) spot->Destroy();
  });
  // Without a goal of its own the purchase gets an empty object at its cell, which the hand can
  // move to: cell (4, -2) becomes (4, 0, -2).
  if (!purchase.Goal) {
    spot = SceneObject::New("Spot");
    spot->SetPosition({static_cast<float>(purchase.Cell.gridX), 0, static_cast<float>(purchase.Cell.gridY)});
    purchase.Goal = [spot] { return spot.Get(); };
  }

  ShowShopButton();
  UIManager::Instance().SetTabIndex(UITabs::Props, purchase.Tab);
  bool isOffered = true;
  std::function<void()> step = [&] {
    isOffered = GuideThroughCatalogue(purchase);
    if (IsShown(kCatalogue) && spot) {
      mark.Show(purchase.Cell, SizeOf(purchase.Width, purchase.Height), purchase.Pivot);
    } else {
      mark.Destroy();
    }
  };
  // Ends the guiding also if the thing turns out not to be on offer; otherwise the player would be
  // held in the catalogue for good.
  Condition isOverOrInVain = [&] { return !isOffered || isOver(); };
  co_yield Guide(step, isOverOrInVain);
  // Asked again because the loop also ends in vain, and that is not progress.
  if (isOver()) CutsceneManager::Instance().NoteProgress();
  StopAnim();
  HideWidgets();
  CutsceneUITrigger::ClearExclusiveTouchTarget(true);
  co_yield BackToTown();
  UIManager::Instance().ClearExclusiveTouchTarget();
}
