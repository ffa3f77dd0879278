#pragma once

#include "engine/routine/Routine.h"
#include "game/foundation/Action.h"
#include "game/ui/framework/views/tooltips/TargetTooltip.h"

#include <string>
#include <string_view>

// A sentence about something that the player touches, perhaps with a second line that changes.
class TooltipMessage final : public TargetTooltip {
 public:
  static constexpr std::string_view kID = "Tooltip Message";

  // What looks like a button has to be dragged.
  static void SayDrag(engine::SceneObject* thing);

  // Gives the second line, each second anew.
  using UpdateHandler = Core::Func<std::string>;

  // With 0 seconds it stays until the thing goes or moves.
  void UpdateViewByText(std::string newText, engine::SceneObject* newTarget, float newAutoCloseInSec);
  void UpdateView(std::string_view stringID, engine::SceneObject* newTarget, float newAutoCloseInSec);
  void UpdateView(std::string_view stringID, std::string newSubMessage, engine::SceneObject* newTarget,
                  float newAutoCloseInSec, UpdateHandler newUpdateHandler);

  void OnUpdateView() override;
  void OnUpdateState() override;

 private:
  void Open(std::string newText, std::string newSubMessage, engine::SceneObject* newTarget, float newAutoCloseInSec,
            UpdateHandler newUpdateHandler);
  // The frame is as large as the texts need.
  void ShowTexts();
  engine::Routine RefreshSubMessage();

  std::string text, subMessage;
  double showTime = 0;  // real time
  float autoCloseInSec = 0;
  UpdateHandler updateHandler;
  engine::RoutineHandle refresher;
};
