#pragma once

#include "engine/routine/Routine.h"
#include "game/ui/framework/views/tooltips/TargetTooltip.h"

#include <cstdint>

class ChatSlot;

// The menu of a row of the chat: show the sender's profile, translate the line, or visit the sender's town.
class TooltipChat final : public TargetTooltip {
 public:
  static constexpr std::string_view kID = "Tooltip Chat";

  void UpdateView(engine::SceneObject* row, std::int64_t senderID);
  void OnUpdateView() override;
  void OnUpdateState() override;

  void OnClickInfo();
  void OnClickTranslate();
  void OnClickVisitTown();

 private:
  engine::Routine HideTimer();
  // Returns nullptr if the row now shows another player's line.
  ChatSlot* FindRow() const;

  std::int64_t avatarID = 0;
  float deltaTimer = 0;
};
