/*
 * Plays the town at random and expects that no step leaves a complaint behind. Act draws one kind
 * of input, the helpers pick a place for it from what is active at that moment, and the test lets
 * game time pass after each step. All these choices draw from one seeded source, so a draw that is
 * added, removed or moved changes the rest of the run for a given seed. At the end the run has to
 * find its way back to the basic state.
 */
#include "engine/platform/Screen.h"
#include "engine/render/Camera.h"
#include "engine/widgets/controls/Button.h"
#include "engine/widgets/touch/InterfaceInput.h"
#include "game/characters/AvatarManager.h"
#include "game/characters/camera/CameraController.h"
#include "game/core/GameManager.h"
#include "game/foundation/Random.h"
#include "game/ui/framework/UIManager.h"
#include "game/world/CachedSceneObjects.h"
#include "game/world/helpers/Identity.h"
#include "tests/support/AllActive.h"
#include "tests/support/game/PlayedTown.h"

#include <gmock/gmock.h>

#include <cstdlib>

namespace {

// A value that is set but does not start with a number counts as 0, because atoi returns that.
int FromEnvironment(const char* name, int otherwise) {
  const char* value = std::getenv(name);
  return value ? std::atoi(value) : otherwise;
}

// Plays without aim. KIVRA_MONKEY_SEED and KIVRA_MONKEY_STEPS choose another run; the same seed plays the same way.
class Monkey : public PlayedTown {
 protected:
  void Act() {
    // The bounds add up, so the width of a band is its share: 35 to 54 is 20 in a hundred, and 99
    // alone is the long skip.
    int draw = chance.Next(100);
    if (draw < 35) return TapAButton();
    if (draw < 55) return finger.Tap(OverAThing());
    if (draw < 65) return DragAButtonOntoAThing();
    if (draw < 72) return finger.Tap(Anywhere());
    if (draw < 77) return finger.Drag(Anywhere(), Anywhere());
    if (draw < 80) return finger.Hold(OverAThing(), 1.2);
    if (draw < 88) return GoBack();
    if (draw < 93) return LookElsewhere();
    draw < 99 ? Pass(2) : Skip(300);
  }

  // In the town itself the way back asks whether to leave the game.
  void GoBack() {
    if (!UIManager::Instance().IsBasicState()) PressBack();
  }

  // Has to stay above chance, since members are initialised in the order of their declaration.
  const int seed = FromEnvironment("KIVRA_MONKEY_SEED", 1);
  Random chance{seed};

 private:
  template <class T>
  const T& OneOf(const std::vector<T>& all) {
    // The list must not be empty, and the reference holds only as long as the list does.
    return all[chance.Next(static_cast<int>(all.size()))];
  }

  engine::Vector2 Anywhere() {
    return {static_cast<float>(chance.Next(engine::Screen::Width())),
            static_cast<float>(chance.Next(engine::Screen::Height()))};
  }

  engine::Vector2 OverAButton() {
    std::vector<std::pair<engine::Vector2, std::string>> buttons;
    for (auto* button : AllActive<engine::Button>()) {
      auto point = engine::Finger::PointOf(*button->object);
      // A button that is covered at its point by another object is left out, as a tap there would
      // not reach it.
      if (point && engine::InterfaceInput::ObjectAt(*point) == button->object)
        buttons.emplace_back(*point, button->object->Name());
    }
    if (buttons.empty()) return Anywhere();
    auto& [point, name] = OneOf(buttons);
    engine::Log("monkey: {}", name);
    return point;
  }

  engine::Vector2 OverAThing() {
    std::vector<engine::Vector2> points;
    engine::Rect screen{0, 0, static_cast<float>(engine::Screen::Width()),
                        static_cast<float>(engine::Screen::Height())};
    if (auto* camera = GameManager::Scene->MainCamera()) {
      for (auto* thing : AllActive<Identity>()) {
        engine::Vector3 seen = camera->WorldToScreen(thing->object->Position() + engine::Vector3(0, 0.3f, 0));
        // What lies behind the camera has no positive depth, yet its projection could still fall
        // inside the screen.
        if (seen.z > 0 && screen.Contains(seen.XY())) points.push_back(seen.XY());
      }
    }
    return points.empty() ? Anywhere() : OneOf(points);
  }

  void TapAButton() { finger.Tap(OverAButton()); }

  void DragAButtonOntoAThing() {
    finger.Press(OverAButton());
    finger.Rest(0.4);
    // Each stroke looks the things up again, because the earlier strokes may have changed what is
    // in view.
    for (int strokes = chance.Next(1, 4); strokes > 0; strokes--) finger.Move(OverAThing());
    finger.Release();
  }

  // Dragging alone would seldom find the far ends of the town.
  void LookElsewhere() {
    auto things = AllActive<Identity>();
    if (things.empty() || !UIManager::Instance().IsBasicState()) return;
    GameManager::Scene->CameraController->SetLookAtTarget(OneOf(things)->object);
    Pass(1);
  }
};

TEST_F(Monkey, BreaksNothingAndCanWalkAgain) {
  situation = "Village";
  Enter();
  WaitForAnswer("TownLoadFinishedReq");
  for (int step = 0, steps = FromEnvironment("KIVRA_MONKEY_STEPS", 150); step < steps; step++) {
    Act();
    Pass(0.3);
    // Taken in every step, so a failure names the step in which the complaint came up.
    EXPECT_THAT(TakeComplaints(), testing::IsEmpty()) << "seed " << seed << ", step " << step;
  }
  for (int tries = 0; tries < 60 && !UIManager::Instance().IsBasicState(); tries++) {
    // Ten tries only go back. After that random input has to get the game out of a state that
    // going back does not end.
    tries < 10 ? GoBack() : Act();
    Pass(1);
  }
  EXPECT_TRUE(UIManager::Instance().IsBasicState())
      << "seed " << seed << ", state " << static_cast<int>(UIManager::Instance().GetCurrentState());
}

}  // namespace
