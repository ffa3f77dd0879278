#pragma once

#include "game/npc/dialog/script/DialogNodes.h"

// How one trigger of one talker stands: how often it has run, and when.
class DialogTriggerStatus {
 public:
  explicit DialogTriggerStatus(std::shared_ptr<Verbosa::TriggerNode> node);

  // Whether its count, its period and the dice allow another run.
  bool CanTrigger() const;
  void SetTriggered();
  void Reset();

  int Priority() const { return triggerNode->Priority; }
  int TriggeredCount() const { return triggeredCount; }

  const std::shared_ptr<Verbosa::TriggerNode> triggerNode;
  const EventBits EventBitMask;
  int dialogPriority = 0;  // of the talk that it began last
  int QuestPriority = 0, EventPriority = 0;

 private:
  int triggeredCount = 0;
  double lastTriggerTime;
};
