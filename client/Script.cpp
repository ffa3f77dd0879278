#include "client/Script.h"

#include "engine/platform/device/Screen.h"
#include "engine/platform/device/Window.h"
#include "engine/platform/threads/MainThread.h"
#include "engine/platform/time/Clock.h"
#include "engine/scene/Scene.h"
#include "engine/widgets/touch/Finger.h"
#include "game/core/GameManager.h"
#include "game/core/SceneTransitions.h"

#include <fmt/format.h>

#include <stdexcept>

using engine::Clock::RealTime;
using engine::Window::IsEnding;

namespace {

constexpr double kPatience = 60, kHoldSeconds = 1.5, kRestSeconds = 0.5;
constexpr int kDragFrames = 30;

engine::Vector2 OnScreen(engine::Vector2 inPicture) {
  return {inPicture.x, static_cast<float>(engine::Screen::Height()) - inPicture.y};
}

void TouchButton(engine::Finger& finger, const std::string& button) {
  // The buttons Guest and Agree come before these scenes, and are not always shown.
  auto isNeedless = [&] {
    constexpr SceneType kInside = SceneType::Avatar | SceneType::Prologue | SceneType::Town;
    return (button == "Guest" || button == "Agree") && (GameManager::CurrentScene & kInside) != SceneType::None;
  };
  double end = RealTime() + kPatience;
  if (finger.Touch(button, [&] { return IsEnding() || isNeedless() || RealTime() > end; })) return;
  if (IsEnding() || isNeedless()) return;
  throw std::runtime_error(
      fmt::format("No finger reaches \"{}\": {}.", button, engine::Finger::WhyUnreachable(button)));
}

// Drags in a fixed number of steps and rests before it lets go, so that the drag ends at the same place on every
// machine: widgets begin to drag at one of the steps, and a list that is let go while it moves glides on.
void DragAlike(engine::Finger& finger, engine::Vector2 from, engine::Vector2 to) {
  finger.Press(from);
  for (int i = 1; i <= kDragFrames; i++) finger.Move(Lerp(from, to, static_cast<float>(i) / kDragFrames), 0);
  finger.Rest(kRestSeconds);
  finger.Release();
}

}  // namespace

void RunScriptFrame() {
  engine::Scenes::RunFrame();
  // If a window is open, RunFrame() already waits for the display.
  if (!engine::Window::IsOpen()) engine::MainThread::WaitAndRunPosted(1.0 / 60);
}

void PlayScript(const std::vector<ScriptStep>& steps, const std::function<void()>& frame) {
  using enum ScriptStep::Kind;
  engine::Finger finger(frame);
  bool hasRested = false;
  for (const ScriptStep& step : steps) {
    // Taps and drags are meant for the scene to which the touched buttons lead, so that scene has to be loaded first.
    if (step.kind != Touch && !hasRested) RunToRest(3, frame);
    hasRested = step.kind != Touch;
    if (IsEnding()) return;
    switch (step.kind) {
      case Touch:
        TouchButton(finger, step.button);
        break;
      case Tap:
        finger.Tap(OnScreen(step.from));
        break;
      case Hold:
        finger.Hold(OnScreen(step.from), kHoldSeconds);
        break;
      case Drag:
        DragAlike(finger, OnScreen(step.from), OnScreen(step.to));
        break;
      case Wait:
        for (double end = RealTime() + step.seconds; RealTime() < end && !IsEnding();) frame();
        break;
    }
  }
}

void RunToRest(double quietSeconds, const std::function<void()>& frame) {
  double start = RealTime(), quietSince = start;
  while (RealTime() - quietSince < quietSeconds && !IsEnding()) {
    frame();
    if (engine::Scenes::IsLoading() || SceneHelper::FindSceneTransition()) quietSince = RealTime();
    if (RealTime() - start > kPatience) throw std::runtime_error("The game does not come to rest.");
  }
}
