/*
 * Turns tasks such as walking, sowing or entering a building into touches on the running game.
 * Positions in the town go through the main camera to become points on the screen, and the finger
 * presses, drags or taps there. The town can only be touched where no widget covers it, so walking
 * first waits until the screens are closed, and the larger tasks wait for a screen before they
 * touch it. Tasks compare the stock before and after to see whether the touches worked. The count
 * of pictures and of celebrated levels lasts as long as the object.
 */
#include "tests/game/day/NewPlayer.h"

#include "engine/platform/device/Screen.h"
#include "engine/render/camera/Camera.h"
#include "engine/render/camera/Display.h"
#include "engine/widgets/InterfaceRoot.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/touch/InterfaceInput.h"
#include "game/characters/AvatarManager.h"
#include "game/characters/PlayerCharacter.h"
#include "game/characters/input/InputManager.h"
#include "game/core/GameManager.h"
#include "game/data/DataManager.h"
#include "game/data/player/MyAvatarData.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/screens/factory/FactoryWidget.h"
#include "game/ui/screens/farm/CropSeedWidget.h"
#include "game/world/CachedSceneObjects.h"
#include "game/world/grid/GridSystem.h"
#include "game/world/helpers/SceneHelper.h"
#include "game/world/markers/Warp.h"
#include "tests/support/AllActive.h"
#include "tests/support/game/StartedGame.h"

#include <algorithm>
#include <cmath>
#include <cstdio>
#include <cstdlib>
#include <optional>
#include <regex>

using engine::SceneObject;
using engine::Vector2;
using engine::Vector3;

namespace {

Vector2 ScreenSize() {
  return {static_cast<float>(engine::Screen::Width()), static_cast<float>(engine::Screen::Height())};
}

// The margin of 20 pixels keeps touches off the edges: at 1280x720, x has to lie between 20 and
// 1260 and y between 20 and 700. An object under the point only counts as covering the town if it
// belongs to an InterfaceRoot.
bool IsOverTown(Vector2 point) {
  if (!engine::Rect{20, 20, ScreenSize().x - 40, ScreenSize().y - 40}.Contains(point)) return false;
  SceneObject* met = engine::InterfaceInput::ObjectAt(point);
  return !met || !met->GetComponentInParent<engine::InterfaceRoot>();
}

SceneObject* ThingAt(Vector2 point) {
  return InputManager::Instance().GetRaycastHitObject(GameManager::Scene->MainCamera()->ScreenRay(point));
}

bool IsFreeGround(Vector2 point) { return IsOverTown(point) && !ThingAt(point); }

// Returns the point on the screen of the free cell that is nearest to the goal. Skips the first `leftOut` cells, which
// were tried in vain.
std::optional<Vector2> NextStep(Vector2 from, Vector2 goal, int leftOut) {
  // Eight cells to each side of the rounded start make a square of 17 x 17, or 289 candidates.
  constexpr int kSight = 8;
  std::vector<Vector2> cells;
  for (int x = -kSight; x <= kSight; x++) {
    for (int y = -kSight; y <= kSight; y++) cells.emplace_back(std::round(from.x) + x, std::round(from.y) + y);
  }
  // Cells at equal distance from the goal keep their scan order, so the same situation gives the
  // same choice.
  std::ranges::stable_sort(cells, {}, [&](Vector2 cell) { return engine::Distance(cell, goal); });
  bool isOutdoor = DataManager::Instance().IsOutdoor();
  for (Vector2 cell : cells) {
    if (!GridSystem::Instance().IsWalkable(isOutdoor, static_cast<int>(cell.x), static_cast<int>(cell.y))) continue;
    // The grid's y is the world's z, and the ground lies at height 0. A depth of 0 or less means
    // that the cell is not in front of the camera, and its screen point would be meaningless.
    Vector3 seen = GameManager::Scene->MainCamera()->WorldToScreen({cell.x, 0, cell.y});
    // The count only goes down for cells that pass the other checks. With `leftOut` at 3, three
    // visible free cells are skipped and the fourth is returned.
    if (seen.z > 0 && IsFreeGround(seen.XY()) && leftOut-- == 0) return seen.XY();
  }
  return std::nullopt;
}

}  // namespace

NewPlayer::NewPlayer() {
  int width = 0, height = 0;
  const char* size = std::getenv("KIVRA_SCREEN");
  // Both numbers have to be read, or the size stays as it was. MeasureScreen comes afterwards so
  // that the game works with the new size.
  if (size && std::sscanf(size, "%dx%d", &width, &height) == 2) engine::Screen::SetSize(width, height);
  GameManager::MeasureScreen();
}

void NewPlayer::Look(const std::string& name, Line line) {
  // Matches text such as "UI_Title", and also "{}", "{0}" and "{$1}".
  static const std::regex kKeyOrGap(R"([A-Za-z]{2}_[A-Za-z0-9]|\{\$?\d?\})");
  StartedGame::LoadAll();
  // Name tags are shown only for people who were drawn.
  if (std::getenv("KIVRA_PICTURES")) engine::Display::OpenOffScreen();
  Pass(0.03);
  std::string test = testing::UnitTest::GetInstance()->current_test_info()->name();
  // The third look, named "seeds", in a test called SowsWheatTwice becomes "SowsWhea-03-seeds".
  // The number keeps pictures of one test apart even if they share a name.
  Picture(fmt::format("{:.8}-{:02}-{}", test, ++looks_, name));
  for (auto* label : AllActive<engine::Label>()) {
    if (!label->IsEnabled() || !std::regex_search(*label->text, kKeyOrGap)) continue;
    ADD_FAILURE_AT(line.file_name(), static_cast<int>(line.line())) << label->object->Name() << " says " << label->text;
  }
}

void NewPlayer::Press(const std::string& button, Line line) {
  Touch(button, line);
  Pass(0.7);
}

void NewPlayer::PressAt(const Place& place, Line line) {
  Hold(place, 0.05, line);
  Pass(0.7);
}

// Searches outwards from the middle in eight directions, 8 pixels further each time, up to 112. If
// no point reaches the thing, the middle is returned all the same, so a result does not prove that
// the thing can be touched.
Vector2 NewPlayer::Aim(const SceneObject* thing, Line line) {
  Vector2 middle = PointOf(thing, line);
  for (float away = 0; away < 120; away += 8) {
    for (Vector2 way : {Vector2(0, 1), {1, 0}, {0, -1}, {-1, 0}, {1, 1}, {1, -1}, {-1, -1}, {-1, 1}}) {
      Vector2 point = middle + way * away;
      SceneObject* met = IsOverTown(point) ? ThingAt(point) : nullptr;
      // The ray may meet a part of the thing or an object that contains it, so kinship counts in
      // both directions.
      if (met && (met->IsChildOf(thing) || thing->IsChildOf(met))) return point;
    }
  }
  return middle;
}

void NewPlayer::ChooseFromMenu(const std::string& entry, Line line) {
  if (!engine::Finger::FindReachable(entry + "/BG")) Press("MenuBar", line);
  Press(entry + "/BG", line);
}

// The finger stays down from the button to the last thing, since lifting it earlier would end the
// drag. Positions are read again for each move.
void NewPlayer::Stroke(const Place& button, const std::vector<engine::Ref<SceneObject>>& things, Line line) {
  Vector2 from = PointOf(button, line);
  finger.Press(from);
  finger.Move(from + Vector2(0, -70), 0.15);
  for (const auto& thing : things) {
    // Animals move and hide each other, so the finger goes around each one.
    for (double seconds : {0.2, 0.05, 0.05}) finger.Move(OnScreen(thing->Position() + Vector3::Up() * 0.3f), seconds);
    for (Vector2 aside : {Vector2(-24, 12), Vector2(0, 30), Vector2(24, 12)}) {
      finger.Move(OnScreen(thing->Position() + Vector3::Up() * 0.3f) + aside, 0.05);
    }
    Pass(0.2);
  }
  finger.Release();
}

void NewPlayer::TurnTo(const Vector3& place, Line line) {
  Vector2 middle = ScreenSize() / 2;
  for (int drags = 0; drags < 6 && engine::Distance(OnScreen(place), middle) > 60; drags++) {
    Vector2 way = middle - OnScreen(place);
    // Limits a drag to 200 pixels. If the place is 500 pixels away, the factor is 0.4, and the
    // finger goes from 100 pixels before the middle to 100 beyond it. The loop only runs above 60
    // pixels, so the division is never by zero.
    way = way * std::min(1.f, 200 / engine::Distance(OnScreen(place), middle));
    finger.Press(middle - way / 2);
    finger.Move(middle + way / 2, 0.15);
    Pass(0.15);  // rests, or the view would glide on
    finger.Release();
    Pass(0.2);
  }
  WaitUntilFree(line);
}

void NewPlayer::WalkTo(Vector2 goal, Line line) {
  WaitUntilFree(line);
  auto wayLeft = [&] { return engine::Distance(Player().currentPosition, goal); };
  // Gives up after four steps that brought too little. The count is not reset by a good step in
  // between.
  for (int inVain = 0; wayLeft() > 1.6f && inVain < 4;) {
    float before = wayLeft();
    // Aims at most 8 units ahead, so that the next step is in view. With 20 left, the fraction is
    // 0.4.
    Vector2 ahead = engine::Lerp(Player().currentPosition, goal, std::min(1.f, 8 / before));
    TurnTo({ahead.x, 0, ahead.y}, line);
    // Each failure skips three more cells, so the tries start at the cells 0, 3, 6 and 9 in order
    // of distance.
    auto step = NextStep(ahead, goal, inVain * 3);
    if (!step) break;
    Tap(*step, line);
    Pass(0.4);
    WaitUntil([] { return !Player().IsMoving(); }, kPatience, line);
    WaitUntilFree(line);
    // A step counts as vain if it gains less than half a unit: from 10 to 9.6 is too little, from
    // 10 to 9.4 is enough.
    inVain += wayLeft() > before - 0.5f;
  }
  if (wayLeft() > 5) {
    ADD_FAILURE_AT(line.file_name(), static_cast<int>(line.line()))
        << "The walk ends at " << Player().currentPosition.x << ", " << Player().currentPosition.y;
  }
  TurnTo({goal.x, 0, goal.y}, line);
}

void NewPlayer::WalkUpTo(const SceneObject* thing, Line line) {
  WalkTo({thing->Position().x + 1, thing->Position().z + 3}, line);
  TurnTo(thing->Position(), line);
}

void NewPlayer::WaitUntilFree(Line line) {
  for (;;) {
    constexpr const char* kNoFilm = "Order Advert Widget/Decline";
    auto isAnswerable = [] { return Find("Level Up Widget/Okay") || Find(kNoFilm); };
    WaitUntil([&] { return UIManager::Instance().IsBasicState() || isAnswerable(); }, kPatience, line);
    // Looks again after a short rest, to catch a celebration that opens just after the town has
    // become free. The loop starts over after closing a screen, because another may follow.
    Pass(0.3);
    // A tap that was meant for the ground has hit a reward on the order board, which offers an advert.
    if (Find(kNoFilm)) {
      Press(kNoFilm, line);
      continue;
    }
    if (!Find("Level Up Widget")) return;
    Pass(2);
    Look("level", line);
    Press("Level Up Widget/Okay", line);
    levelsCelebrated++;
  }
}

void NewPlayer::ReadUntil(const std::string& part, Line line) {
  WaitFor("Dialog Widget", line);
  // The comma gives each page a second to appear before it is searched. After ten touches at most,
  // the last WaitFor decides.
  for (int page = 0; page < 10 && (Pass(1), !Find("Dialog Widget/" + part)); page++) Touch("Dialog Widget/Frame", line);
  WaitFor("Dialog Widget/" + part, line);
}

void NewPlayer::Sow(std::int32_t seed, const std::vector<engine::Ref<SceneObject>>& plots) {
  auto before = Stock(seed);
  Tap(Aim(plots[0].Get()));
  WaitFor("Crop Seed Widget");
  Pass(1.5);
  Look("seeds");
  Stroke(Shown<CropSeedWidget>().GetButton(seed), plots);
  WaitForAnswer("FarmCropAddReq");
  WaitUntilFree();
  // Each plot takes one seed, so three plots bring a stock of 10 down to 7. This is compared only
  // after the answer to the request. `plots` must not be empty, as the first one opens the menu.
  EXPECT_EQ(Stock(seed), before - std::ssize(plots));
}

void NewPlayer::Harvest(std::int32_t crop, const std::vector<engine::Ref<SceneObject>>& plots) {
  auto before = Stock(crop);
  Tap(Aim(plots[0].Get()));
  WaitFor("FarmHarvest");
  Pass(1.5);
  Look("sickle");
  Stroke(WaitFor("FarmHarvest"), plots);
  // Expects at least two pieces from each plot: with three plots, a stock of 4 has to reach 10.
  WaitUntil([&] { return Stock(crop) >= before + 2 * std::ssize(plots); });
  Pass(0.5);
  Look("harvest");
  WaitUntilFree();
}

void NewPlayer::Make(std::int32_t recipe, int factoryNo, int count) {
  InstanceID factory{IdentifierType::Factory, factoryNo};
  auto sweepUp = [&] {
    while (Find("Finished/0")) PressAt(Find("Finished/0"));
  };
  WalkUpTo(Find(factory));
  Tap(Aim(Find(factory)));
  WaitFor("Factory Widget");
  Pass(1.5);
  Look("factory");
  sweepUp();
  for (int made = 0; made < count; made++) {
    auto before = Stock(recipe);
    Drag(Shown<FactoryWidget>().GetButton(recipe), Find("Products/Working"), 0.6);
    Pass(1);
    Look("queued");
    // The skipped time has to cover the whole production, or there is nothing to sweep up and the
    // stock does not rise. The recipe's number is also that of its product.
    Skip(3600);
    Pass(1.5);
    sweepUp();
    EXPECT_GT(Stock(recipe), before);
  }
  PressBack();
}

void NewPlayer::GoInto(const InstanceID& building) {
  WalkTo({Find(building)->Position().x, -1});
  GoThroughDoor(building);
}

void NewPlayer::GoThroughDoor(const InstanceID& building) {
  Tap(Aim(Find(building)));
  Pass(1);
  Look("door");
  Touch("BuildingEnter");
  WaitUntil([] { return !DataManager::Instance().IsOutdoor(); });
  WaitUntilFree();
  Pass(1.5);
  Look("indoors");
}

void NewPlayer::GoOut() {
  WaitUntilFree();
  Pass(1);
  auto* exit = SceneHelper::FindExitWarp();
  // At the far end of a long room the exit is out of sight, so the player first walks towards it.
  for (int steps = 0; steps < 4 && OnScreen(exit->object->Position()).y < 20; steps++) {
    Tap(Vector2(ScreenSize().x / 2, 60));
    Pass(2);
  }
  Tap(exit);
  // Returns as soon as the player counts as outdoors, without waiting for screens to close. WalkTo
  // does that itself.
  WaitUntil([] { return DataManager::Instance().IsOutdoor(); });
}

int NewPlayer::Stock(std::int32_t stuff) { return Me().GetStuffCount(stuff); }

// Drops the depth, so the result does not tell whether the place is in front of the camera.
Vector2 NewPlayer::OnScreen(const Vector3& place) {
  return GameManager::Scene->MainCamera()->WorldToScreen(place).XY();
}
