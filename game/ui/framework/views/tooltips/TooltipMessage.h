#pragma once

#include "engine/routine/Routine.h"
#include "game/foundation/Action.h"
#include "game/ui/framework/views/tooltips/TargetTooltip.h"

#include <string>
#include <string_view>

// A text about something that the player touches, with an optional second line that can change.
class TooltipMessage final : public TargetTooltip {
 public:
  static constexpr std::string_view kID = "Tooltip Message";

  // Tells the player to drag `thing`, which looks like a button.
  static void SayDrag(engine::SceneObject* thing);

  // Returns the second line. Called every second.
  using UpdateHandler = Core::Func<std::string>;

  // The tooltip closes after `newAutoCloseInSec` seconds, or earlier if the target is hidden or moves. 0: only then.
  void UpdateViewByText(std::string newText, engine::SceneObject* newTarget, float newAutoCloseInSec);
  void UpdateView(std::string_view stringID, engine::SceneObject* newTarget, float newAutoCloseInSec);
  void UpdateView(std::string_view stringID, std::string newSubMessage, engine::SceneObject* newTarget,
                  float newAutoCloseInSec, UpdateHandler newUpdateHandler);

  void OnUpdateView() override;
  void OnUpdateState() override;

 private:
  void Open(std::string newText, std::string newSubMessage, engine::SceneObject* newTarget, float newAutoCloseInSec,
            UpdateHandler newUpdateHandler);
  // Writes the texts and fits the frame to them.
  void ShowTexts();
  engine::Routine RefreshSubMessage();

  std::string text, subMessage;
  double showTime = 0;  // when the tooltip was opened, in real time
  float autoCloseInSec = 0;
  UpdateHandler updateHandler;
  engine::RoutineHandle refresher;
};
