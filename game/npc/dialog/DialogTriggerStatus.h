#pragma once

#include "game/npc/dialog/script/DialogNodes.h"

// The state of one trigger of one talker: how often it has run, and when.
class DialogTriggerStatus {
 public:
  explicit DialogTriggerStatus(std::shared_ptr<Verbosa::TriggerNode> node);

  // Returns whether the trigger may run again. That depends on its count, its period and a random draw.
  bool CanTrigger() const;
  void SetTriggered();
  void Reset();

  int Priority() const { return triggerNode->Priority; }
  int TriggeredCount() const { return triggeredCount; }

  const std::shared_ptr<Verbosa::TriggerNode> triggerNode;
  const EventBits EventBitMask;
  int dialogPriority = 0;  // priority of the dialogues that the trigger starts
  int QuestPriority = 0, EventPriority = 0;

 private:
  int triggeredCount = 0;
  double lastTriggerTime;
};
