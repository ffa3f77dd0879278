#include "tests/game/strain/Monkey.h"

#include "engine/platform/Screen.h"
#include "engine/render/Camera.h"
#include "engine/widgets/controls/Button.h"
#include "engine/widgets/touch/InterfaceInput.h"
#include "game/characters/camera/CameraController.h"
#include "game/core/GameManager.h"
#include "game/core/SceneTransitions.h"
#include "game/data/DataManager.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/town/TownData.h"
#include "game/ui/framework/UIManager.h"
#include "game/world/CachedSceneObjects.h"
#include "game/world/helpers/Identity.h"
#include "tests/support/AllActive.h"
#include "tests/support/game/StartedGame.h"

#include <cstdlib>

namespace {

bool IsWalking() {
  return GameManager::IsTownActive() && !SceneHelper::FindSceneTransition() && UIManager::Instance().IsBasicState();
}

}  // namespace

int FromEnvironment(const char* name, int otherwise) {
  const char* value = std::getenv(name);
  return value ? std::atoi(value) : otherwise;
}

void Monkey::Arrive() {
  situation = "Village";
  Enter();
  WaitForAnswer("TownLoadFinishedReq");
}

void Monkey::Act() {
  int draw = chance.Next(100);
  if (draw < 35) return finger.Tap(OverAButton());
  if (draw < 55) return finger.Tap(OverAThing());
  if (draw < 65) return DragAButtonOntoAThing();
  if (draw < 71) return finger.Tap(Anywhere());
  if (draw < 76) return finger.Drag(Anywhere(), Anywhere());
  if (draw < 78) return Pinch();
  if (draw < 81) return finger.Hold(OverAThing(), 1.2);
  if (draw < 88) return GoBack();
  if (draw < 93) return LookElsewhere();
  draw < 99 ? Pass(2) : Skip(300);
}

bool Monkey::IsWalkingAtHome() { return IsWalking() && DataManager::Instance().IsInMyTown(); }

void Monkey::FindTheWayHome() {
  // The town must be quiet for a while: one screen may follow the other.
  for (int tries = 0, quiet = 0; tries < 300 && quiet < 8; tries++) {
    quiet = IsWalkingAtHome() ? quiet + 1 : 0;
    if (!IsWalking()) {
      tries % 4 != 3 ? GoBack() : tries % 8 == 3 ? finger.Tap(OverAButton()) : Act();
    } else if (quiet == 0) {
      SceneHelper::LeaveTown(Me().HomeTownID, 1);
    }
    Pass(1);
  }
}

engine::Vector2 Monkey::Anywhere() {
  return {static_cast<float>(chance.Next(engine::Screen::Width())),
          static_cast<float>(chance.Next(engine::Screen::Height()))};
}

engine::Vector2 Monkey::OverAButton() {
  std::vector<std::pair<engine::Vector2, std::string>> buttons;
  for (auto* button : AllActive<engine::Button>()) {
    auto point = engine::Finger::PointOf(*button->object);
    if (point && engine::InterfaceInput::ObjectAt(*point) == button->object) {
      buttons.emplace_back(*point, button->object->Name());
    }
  }
  if (buttons.empty()) return Anywhere();
  auto& [point, name] = OneOf(buttons);
  engine::Log("monkey: {}", name);
  return point;
}

engine::Vector2 Monkey::OverAThing() {
  std::vector<engine::Vector2> points;
  engine::Rect screen{0, 0, static_cast<float>(engine::Screen::Width()), static_cast<float>(engine::Screen::Height())};
  if (auto* camera = GameManager::Scene->MainCamera()) {
    for (auto* thing : AllActive<Identity>()) {
      engine::Vector3 seen = camera->WorldToScreen(thing->object->Position() + engine::Vector3(0, 0.3f, 0));
      if (seen.z > 0 && screen.Contains(seen.XY())) points.push_back(seen.XY());
    }
  }
  return points.empty() ? Anywhere() : OneOf(points);
}

void Monkey::DragAButtonOntoAThing() {
  finger.Press(OverAButton());
  finger.Rest(0.4);
  for (int strokes = chance.Next(1, 4); strokes > 0; strokes--) finger.Move(OverAThing());
  finger.Release();
}

void Monkey::Pinch() {
  engine::Finger second(StartedGame::Frame, 1);
  finger.Press(chance.Next(2) ? Anywhere() : OverAButton());
  second.Press(chance.Next(2) ? Anywhere() : OverAButton());
  second.Move(Anywhere());
  bool isFirstLiftedFirst = chance.Next(2);
  (isFirstLiftedFirst ? finger : second).Release();
  (isFirstLiftedFirst ? second : finger).Release();
}

// In the town itself the way back asks whether to leave the game.
void Monkey::GoBack() {
  if (!IsWalking()) PressBack();
}

// Dragging alone would seldom find the far ends of the town.
void Monkey::LookElsewhere() {
  auto things = AllActive<Identity>();
  if (things.empty() || !IsWalking()) return;
  GameManager::Scene->CameraController->SetLookAtTarget(OneOf(things)->object);
  Pass(1);
}
