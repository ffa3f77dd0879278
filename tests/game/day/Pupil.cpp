/*
 * Plays lessons by reacting to what is on the screen, without a script for each lesson.
 * FollowUntil runs in rounds: it lets the test interfere, then has Obey try one kind of hint after
 * another until one of them is handled, and rests briefly. Hints can vanish while the player
 * thinks, so the handlers look again after a delay before they touch. A handler that returns true
 * has used up the round, even if its hint was gone by then. The last step is remembered so that a
 * repeated hint does not fill the pictures.
 */
#include "tests/game/day/Pupil.h"

#include "engine/physics/Collider2D.h"
#include "engine/widgets/InterfaceRoot.h"
#include "engine/widgets/Widget.h"
#include "game/characters/PlayerCharacter.h"
#include "game/characters/props/Fishingrod.h"
#include "game/core/SceneTransitions.h"
#include "game/data/avatar/AvatarStatData.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/town/production/FarmData.h"
#include "game/data/town/production/LivestockData.h"
#include "game/data/town/production/RanchData.h"
#include "game/design/BlueprintStorage.h"
#include "game/tutorial/CutsceneManager.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/components/placement/TFollowObject.h"
#include "game/ui/framework/components/placement/TFollowTransform.h"
#include "game/ui/framework/locators/ArrowWidget.h"
#include "game/ui/framework/locators/FingerWidget.h"
#include "game/ui/screens/factory/FactoryRecipeSlot.h"
#include "game/ui/screens/hud/MainHUDWidget.h"
#include "game/ui/screens/hud/parts/MainHUDTopMenu.h"
#include "game/world/fields/FarmController.h"
#include "game/world/fields/FarmManager.h"
#include "game/world/finds/ShellfishController.h"
#include "game/world/finds/ShellfishManager.h"
#include "game/world/fish/PondFishObject.h"
#include "game/world/ranches/LivestockController.h"
#include "game/world/ranches/LivestockManager.h"
#include "schema/design/Level.h"
#include "schema/wire/Tutorial.h"
#include "tests/support/AllActive.h"

#include <algorithm>
#include <cmath>

using engine::SceneObject;
using engine::Vector2;

namespace {

std::vector<engine::Ref<SceneObject>> AllPlots() {
  std::vector<engine::Ref<SceneObject>> found;
  for (const auto& plot : FarmManager::Instance().FindAll({})) found.emplace_back(plot->GetSceneObject());
  return found;
}

std::vector<engine::Ref<SceneObject>> AllAnimals() {
  std::vector<engine::Ref<SceneObject>> found;
  for (const auto& animal : LivestockManager::Instance().Ctrls) found.emplace_back(animal->GetSceneObject());
  return found;
}

std::vector<engine::Ref<SceneObject>> AllShellfish() {
  std::vector<engine::Ref<SceneObject>> found;
  for (const auto& [id, shellfish] : ShellfishManager::Instance().Ctrls)
    found.emplace_back(shellfish->GetSceneObject());
  return found;
}

// Returns whether the opened arrow covers the button's picture and name.
bool Covers(const SceneObject& arrow, const SceneObject& button) {
  // Both bounds are measured in the arrow's own space, as they could not be compared otherwise.
  auto* picture = arrow.At<engine::Widget>("Child/Anim/Arrow");
  auto* own = button.GetComponent<engine::Widget>();
  if (!own || !arrow.GetComponent<ArrowWidget>()->IsExpanded()) return false;
  const engine::Bounds there = picture->BoundsIn(arrow), here = own->BoundsIn(arrow);
  // The boxes overlap if their centres are closer than the sum of their half sizes on both axes.
  // With half widths of 40 and 30 and centres 60 apart, they overlap in x. Boxes that merely touch
  // do not count.
  const engine::Vector3 way = there.center - here.center, room = there.extents + here.extents;
  return std::abs(way.x) < room.x && std::abs(way.y) < room.y;
}

}  // namespace

// `player` follows a comma, so it needs at least one JSON member to keep the text valid. `town`
// fills an object of its own and may be empty. Doubled braces are fmt's way to write a single one.
void Pupil::EnterAfter(Lesson lesson, const std::string& player, const std::string& town) {
  Enter(fmt::format(R"({{"Operators": {{"Account": {{"HasAvatar": true}}}}, "Town": {{{}}},
                         "Player": {{"NicknameChangeCount": 1,
                                     "Tutorials": [{{"TutorialRef": {}, "State": "Closed"}}], {}}}}})",
                    town, static_cast<int>(lesson), player));
}

// Takes a picture only when the step changes: the steps A, A, B, A give three.
void Pupil::Note(const std::string& step) {
  if (lastStep_ != step) Look(step);
  lastStep_ = step;
}

bool Pupil::IsOver(std::int32_t lesson) {
  auto isClosed = [lesson](const auto& known) {
    return known->TutorialRef() == lesson && known->State() == Kivra::TutorialState::Closed;
  };
  const auto& current = Me().Tutorial;
  auto design = Designs().Tutorial->Item(lesson);
  bool isInLine = design && design->TutorialType() == 0;
  // The main line of lessons may have gone on without this one.
  auto isOpen = [lesson](const auto& known) {
    return known->TutorialRef() == lesson && known->State() != Kivra::TutorialState::Closed;
  };
  // If the current lesson is 3050, then 3040 is past even without a closed entry, unless the list
  // still holds it as open. This only works for lessons of type 0. Others need an entry that says
  // Closed.
  bool isPast =
      isInLine && current && current->TutorialRef() > lesson && std::ranges::none_of(Me().TutorialList, isOpen);
  return isPast || (current && isClosed(current)) || std::ranges::any_of(Me().TutorialList, isClosed);
}

void Pupil::Follow(std::int32_t lesson, Line line) {
  FollowUntil([lesson] { return IsOver(lesson); }, line);
}

void Pupil::FollowAll(Line line) {
  FollowUntil(
      [] { return UIManager::Instance().GetCurrentState() == UIState::Normal && !UIManager::Instance().HasTutorial(); },
      line);
}

void Pupil::FollowUntil(const std::function<bool()>& isOver, Line line) {
  // 120 idle rounds in a row are about 36 seconds without a hint. The limit of 150 steps is for
  // the whole call, and ends a lesson that shows the same hints for ever.
  constexpr int kIdleWaits = 120, kSteps = 150;
  for (int idle = 0, steps = 0; !isOver(); Pass(0.3)) {
    Interfere();
    Obey() ? (idle = 0, steps++) : idle++;
    if (idle < kIdleWaits && steps < kSteps) continue;
    Look("stuck");
    int lesson = Me().Tutorial ? Me().Tutorial->TutorialRef() : 0;
    ADD_FAILURE_AT(line.file_name(), static_cast<int>(line.line())) << "Nothing more is shown in lesson " << lesson;
    // The failure above is only recorded and would let the test run on. This exception ends it,
    // and googletest takes it as already reported.
    throw testing::AssertionException(
        {testing::TestPartResult::kFatalFailure, line.file_name(), static_cast<int>(line.line()), "stuck"});
  }
}

// The hand goes before the arrow on a screen, and that before the arrow in town. A pointer without
// a target is passed over, and an open dialogue gives "talk" if nothing else is found.
std::string Pupil::WhatIsShown() {
  auto hands = AllActive<FingerWidget>();
  if (!hands.empty() && hands[0]->target) return "hand at " + hands[0]->target->Name();
  if (SceneObject* arrow = Find("Touch Arrow Surface Widget")) {
    engine::Ref<SceneObject> target = arrow->GetComponent<TFollowTransform>()->target;
    if (target) return "arrow at " + target->Name();
  }
  if (SceneObject* arrow = Find("Touch Arrow Back Widget")) {
    SceneObject* target = arrow->GetComponent<TFollowObject>()->Target();
    if (target) return "arrow in town at " + target->Name();
  }
  return Find("Dialog Widget") ? "talk" : "";
}

void Pupil::ExpectFree(Line line) {
  WaitUntil([] { return UIManager::Instance().GetCurrentState() == UIState::Normal; }, 60, line);
  WalkTo(Player().currentPosition + Vector2(3, 3), line);
  // Waits until the HUD shows the latest experience.
  WaitUntil([] { return Me().Stat->FxExp >= Me().Stat->Exp(); }, 10, line);
  MainHUDWidget* hud = MainHUDWidget::Find();
  // Fails both for a target shown without an event and for an event without its target.
  EXPECT_EQ(hud->GetTopMenu()->GetLoginEventTarget()->IsActive(), hud->HasAnyEvent());
}

void Pupil::Think(double usual) {
  if (pace.empty()) return Pass(usual);
  // Moves the first delay to the end and then uses it. A pace of 1, 2, 3 waits 1, then 2, then 3,
  // then 1 again.
  std::ranges::rotate(pace, pace.begin() + 1);
  Pass(pace.back());
}

bool Pupil::Obey() {
  // The order matters, because the first handler that returns true ends the round. LeaveScreen
  // comes last, or it would close screens that a hint still needs.
  return TellName() || Decline() || ReadOn() || DragAlong() || ReelIn() || TouchWhatTheArrowMeans() || LeaveScreen();
}

// Closes a screen that belongs to no lesson.
bool Pupil::LeaveScreen() {
  if (UIManager::Instance().GetCurrentState() != UIState::GUIView) return false;
  Think(1);
  // The screen may have closed, or a dialogue may have opened over it, while the player was
  // thinking. The next round then deals with what is there.
  if (UIManager::Instance().GetCurrentState() != UIState::GUIView || Find("Dialog Widget")) return true;
  if (!engine::Finger::FindReachable("Close")) return false;
  Note("screen");
  Press("Close");
  return true;
}

bool Pupil::TellName() {
  if (!Find("InputName/Name")) return false;
  Think(1);
  Note("name");
  Touch("InputName/Name");
  Type("Robin");
  // The page with the name may be the last one of the dialogue or be followed by others, which
  // decides the button.
  Press(Find("PageButtons/2_End") ? "PageButtons/2_End" : "PageButtons/1_Next");
  Touch("Question Widget/Yes");
  Pass(1);
  return true;
}

bool Pupil::Decline() {
  for (const char* answer : {"RouletteChallengeWidget/Deny", "Message Widget/B1/Yes"}) {
    // Accepting a wallet would lead the player out of the game.
    if (!engine::Finger::FindReachable(answer) || IsWritten("Tokens lie in a wallet")) continue;
    Think(1);
    Note("invitation");
    Press(answer);
    return true;
  }
  return false;
}

bool Pupil::ReadOn() {
  if (engine::Finger::FindReachable("Level Up Widget/Okay")) {
    Think(2);
    Note("level");
    Press("Level Up Widget/Okay");
    levelsCelebrated++;
    return true;
  }
  // Only the first button that can be reached is touched, so each call turns one page at most.
  for (std::string button : {"QuestButtons/0_Quest", "PageButtons/2_End", "PageButtons/1_Next"}) {
    if (!engine::Finger::FindReachable("Dialog Widget/" + button)) continue;
    Think(1);
    // Look is called directly, as each page deserves a picture although the step stays "talk".
    // Storing the step also means that a hint repeated after the talk is pictured again.
    Look("talk");
    lastStep_ = "talk";
    Touch("Dialog Widget/" + button);
    return true;
  }
  return false;
}

bool Pupil::DragAlong() {
  auto hands = AllActive<FingerWidget>();
  if (hands.empty() || !hands[0]->target) return false;
  // Gathering comes before feeding: an animal that was missed still has milk when the others are hungry again.
  constexpr std::pair<const char*, std::vector<engine::Ref<SceneObject>> (*)()> kTools[] = {
      {"FarmHarvest", AllPlots},
      {"RanchGather", AllAnimals},
      {"RanchFeed", AllAnimals},
      {"WildShellfishGather", AllShellfish}};
  for (auto [tool, findGoals] : kTools) {
    if (!engine::Finger::FindReachable(tool)) continue;
    Think(1.5);
    Note(tool);
    // The menu may have closed during the delay. The goals are collected only now, so that they
    // match the present state of the town.
    if (Find(tool)) Stroke(Find(tool), findGoals());
    return true;
  }
  // A Ref can be tested again after the delay, when the button may be gone.
  engine::Ref<SceneObject> button = hands[0]->target;
  if (button->GetComponentInParent<FactoryRecipeSlot>(true)) {
    Think(1.5);
    Note("recipe");
    if (button) Drag(button.Get(), Find("Products/Working"), 0.6);
    Pass(1);
    return true;
  }
  if (SceneObject* water = Find("Fishing Rod Widget") ? Find("FX_TargetFishingA01") : nullptr) {
    // The hand shows the goal now, not the button.
    if (!button->GetComponentInParent<engine::InterfaceRoot>(true)) return false;
    Think(1);
    Note("float");
    if (button) Drag(button.Get(), OnScreen(water->Position()), 0.6);
    return true;
  }
  // A card takes precedence: if one of these two widgets is open, the seeds are not considered.
  bool isCard = Find("PropSelect Widget") || Find("Place Indoor Widget"),
       isSeed = !isCard && Find("Crop Seed Widget") != nullptr;
  if (!isSeed && !isCard) return false;
  // The hand shows the goal now, not the button.
  if (!button->GetComponentInParent<engine::InterfaceRoot>(true)) return false;
  Think(1);
  Note(isSeed ? "sow" : "catalogue");
  if (!button) return true;
  if (isSeed) {
    Stroke(button.Get(), AllPlots());
    return true;
  }
  // The card's place is taken now, because the code below waits until the hand has moved on to the
  // goal.
  Vector2 card = PointOf(button.Get());
  engine::Vector3 goal;
  // A hand whose target belongs to no InterfaceRoot points into the town. Its position is stored
  // at that moment, since the hand may move back before the drag ends.
  auto showsGoal = [&] {
    auto shown = AllActive<FingerWidget>();
    if (shown.empty() || !shown[0]->target || engine::InterfaceRoot::Of(*shown[0]->target)) return false;
    goal = shown[0]->target->Position();
    return true;
  };
  WaitUntil(showsGoal);
  finger.Press(card);
  finger.Move(card + Vector2(0, 120));
  finger.Move(OnScreen(goal));
  finger.Release();
  Pass(0.7);
  // Pictures the result. It also changes the last step, so the next card gets a picture of its
  // own.
  Note("held");
  return true;
}

// Holds the reel until the fish pulls, as the lesson says.
bool Pupil::ReelIn() {
  constexpr const char* kReel = "Pond Fishing Reel Widget/Base";
  if (!engine::Finger::FindReachable(kReel) || !Find("Touch Arrow Surface Widget")) return false;
  // Reads the rod anew each time, because it can be gone by the next check. Without a rod the
  // answer is false.
  auto isCalm = [] {
    engine::Ref<PondFishingrod> rod = Player().pondFishingrod;
    return rod && rod->CanPressWheel() && rod->GetFishState() != E_POND_FISH_STATE::RESIST;
  };
  if (!isCalm()) return false;
  Note("reel");
  finger.Press(PointOf(Find(kReel)));
  // The finger holds while it is calm and lets go as soon as the fish resists or the wheel can no
  // longer be pressed.
  WaitUntil([&] { return !isCalm(); });
  finger.Release();
  // Waits for the next calm moment, so that the following round can reel again. The reel can also
  // close for good, and without the second condition this would wait in vain.
  WaitUntil([&] { return isCalm() || !Find(kReel); });
  return true;
}

bool Pupil::TouchWhatTheArrowMeans() {
  if (Find("Pond Fishing Reel Widget") && Find("Touch Arrow Surface Widget")) return false;  // no fish has bitten yet
  auto isLeaving = [] { return SceneHelper::FindSceneTransition() != nullptr; };
  if (isLeaving()) return false;
  if (SceneObject* arrow = Find("Touch Arrow Surface Widget")) {
    engine::Ref<SceneObject> target = arrow->GetComponent<TFollowTransform>()->target;
    auto* collider = target ? target->GetComponentInChildren<engine::Collider2D>() : nullptr;
    // An arrow whose target has no point to touch yet is left alone. The round then counts as idle
    // unless LeaveScreen finds something to do.
    if (!collider || !engine::Finger::PointOf(*collider->object)) return false;
    Think(0.7);
    if (!target) return true;
    Note("arrow-" + target->Name());
    if (SceneObject* shown = Find("Touch Arrow Surface Widget"); shown && target) {
      EXPECT_FALSE(Covers(*shown, *target)) << target->Name();
    }
    // The point is worked out again, as the button may have moved since the first check. The
    // collider belongs to the target or its children, so it is only used while the target exists.
    if (auto point = target ? engine::Finger::PointOf(*collider->object) : std::nullopt) PressAt(*point);
    return true;
  }
  // An open screen hides the town, so an arrow in town is ignored until the screen is closed,
  // which LeaveScreen may do in the same round.
  auto isCovered = [] { return UIManager::Instance().GetCurrentState() == UIState::GUIView; };
  if (SceneObject* arrow = isCovered() ? nullptr : Find("Touch Arrow Back Widget")) {
    engine::Ref<SceneObject> target = arrow->GetComponent<TFollowObject>()->Target();
    Think(1);
    if (!target) return true;
    Note("town-" + target->Name());
    // Repeats the checks after the delay and the picture, because a tap now could hit a new screen
    // or fall into a change of scene.
    if (isCovered() || !Find("Touch Arrow Back Widget") || isLeaving()) return true;
    // In a room, the arrow points at a mark on the floor in front of the exit.
    if (SceneObject* mark = Find("FX_TargetFishingA01")) {
      Tap(mark);
    } else if (target) {
      Tap(target.Get());
    }
    return true;
  }
  return false;
}
