/*
 * Shows how long the servers' maintenance still lasts, and offers to go back to the front menu or
 * to quit. SetData() turns two server times into a time span and starts CountDown(), which redraws
 * the text once a second until it reaches zero.
 */
#include "game/ui/screens/settings/RestartServerWidget.h"

#include "engine/platform/time/Clock.h"
#include "engine/routine/Routine.h"
#include "engine/scene/Declare.h"
#include "engine/widgets/Label.h"
#include "game/core/GameManager.h"
#include "game/core/SceneTransitions.h"
#include "game/net/NetworkManager.h"
#include "game/text/StringUtil.h"

#include <fmt/format.h>

#include <cmath>

static const engine::Declares<RestartServerWidget, PopupBaseType1> declaredRestartServerWidget(
    "RestartServerWidget", [](auto& type) {
      type.Operation("OnClickYes", &RestartServerWidget::OnClickYes);
      type.Operation("OnClickNo", &RestartServerWidget::OnClickNo);
      type.Operation("OnNavigateBack", &RestartServerWidget::OnNavigateBack);
    });

void RestartServerWidget::Start() { SetupViewTransform(object->At("DRT")); }

void RestartServerWidget::OnUpdateView() { viewTransform->At("Title")->SetActive(false); }

void RestartServerWidget::SetData(engine::DateTime now, engine::DateTime end) {
  object->At<engine::Label>("DRT/V1/Title")->text = StringUtil::GetUIString("Server_Maintenance_01");
  // A second call replaces the running countdown. Otherwise two routines would write to the same
  // label.
  StopAllRoutines();
  StartRoutine(CountDown(end - now));
}

// Uses the real clock, because the maintenance goes on while the game is in the background.
engine::Routine RestartServerWidget::CountDown(engine::TimeSpan left) {
  std::string prefix = StringUtil::GetUIString("Server_Maintenance_02");
  double began = engine::Clock::RealTime();
  for (;;) {
    double passed = engine::Clock::RealTime() - began;
    // Never falls below zero, so an end that has already passed shows 00:00:00 and stops at once.
    // With 3725 seconds left, the text starts at 01:02:05. Hours are not wrapped into days.
    auto seconds = static_cast<std::int64_t>(std::max(left.TotalSeconds() - std::floor(passed), 0.0));
    object->At<engine::Label>("DRT/V1/Text")->text =
        fmt::format("{}{:02}:{:02}:{:02}", prefix, seconds / 3600, seconds / 60 % 60, seconds % 60);
    if (seconds == 0) co_return;
    // Waits just until the next full second, so that delays do not add up: after 1.2 seconds it
    // waits 0.8.
    co_yield engine::WaitForRealSeconds(std::floor(passed) + 1 - passed);
  }
}

void RestartServerWidget::OnClickYes() {
  // Closes the connections to the servers, but keeps the client objects, which connect again later.
  NetworkManager::Instance().UnloadGame();
  SceneHelper::BackToFrontendMenu();
}

void RestartServerWidget::OnClickNo() { GameManager::Quit(); }
