#pragma once

#include "engine/routine/Routine.h"
#include "game/ui/framework/views/tooltips/TargetTooltip.h"

#include <cstdint>

class ChatSlot;

// What can be done about a row of the chat: see who wrote it, have it translated, visit their town.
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
  // Nothing once the row shows somebody else's line.
  ChatSlot* FindRow() const;

  std::int64_t avatarID = 0;
  float deltaTimer = 0;
};
