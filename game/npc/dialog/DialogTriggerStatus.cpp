/*
 * Decides whether one trigger may run now, and keeps the count and the time that this depends on.
 */
#include "game/npc/dialog/DialogTriggerStatus.h"

#include "engine/math/Random.h"
#include "engine/platform/time/Clock.h"

DialogTriggerStatus::DialogTriggerStatus(std::shared_ptr<Verbosa::TriggerNode> node)
    : triggerNode(std::move(node)),
      EventBitMask(triggerNode->WaitNode->EventBitMask),
      lastTriggerTime(engine::Clock::Time()) {}

bool DialogTriggerStatus::CanTrigger() const {
  const Verbosa::TriggerNode& node = *triggerNode;
  if (node.Count != node.INFINITE_COUNT && triggeredCount >= node.Count) return false;
  // The time counts from construction too, so the first run also has to wait one period.
  if (node.Period > 0 && engine::Clock::Time() < lastTriggerTime + node.Period) return false;
  // The draw starts at 1, so a ratio of 0 never passes.
  return node.Ratio >= engine::RandomRange(1, node.ALWAYS_RATIO);
}

void DialogTriggerStatus::SetTriggered() {
  triggeredCount++;
  lastTriggerTime = engine::Clock::Time();
}

void DialogTriggerStatus::Reset() {
  triggeredCount = 0;
  lastTriggerTime = engine::Clock::Time();
}
