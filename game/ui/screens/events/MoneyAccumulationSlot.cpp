/*
 * Fills one row of a goal event: UpdateSlot stores the click handler and shows either a gauge or a
 * button, and OnClickReward passes the row on to that handler.
 */
#include "game/ui/screens/events/MoneyAccumulationSlot.h"

#include "engine/scene/Declare.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/controls/ProgressBar.h"
#include "game/ui/framework/components/buttons/TButtonEnabler.h"
#include "game/ui/screens/events/RewardCells.h"

#include <fmt/format.h>

static const engine::Declares<MoneyAccumulationSlot> declaredMoneyAccumulationSlot(
    "MoneyAccumulationSlot",
    [](auto& type) { type.Operation("OnClickReward", &MoneyAccumulationSlot::OnClickReward); });

void MoneyAccumulationSlot::UpdateSlot(Step step, const engine::thrift::Record& rewards) {
  engine::SceneObject *child = object->At("Child"), *gauge = child->At("Gage"), *button = child->At("Button");
  child->At<engine::Label>("Text")->text = step.goalText;
  RewardCells::Fill(*child->At("Grid"), RewardCells::ListOf(rewards));
  onClick_ = std::move(step.onClick);

  // A goal that is met but not yet next in turn keeps its gauge. A collected step keeps its
  // button, but disabled.
  bool isReached = step.completed || (step.canReward && step.value >= step.goal);
  gauge->SetActive(!isReached);
  button->SetActive(isReached);
  button->GetComponent<TButtonEnabler>()->enableButton = !step.completed;
  // With 30 of 40 the gauge stands at 0.75, and with 50 of 40 it stops at 1. A goal of 0 gives 0
  // instead of a division by zero.
  float part = step.goal > 0 ? static_cast<float>(step.value) / static_cast<float>(step.goal) : 0;
  gauge->GetComponent<engine::ProgressBar>()->SetValue(std::min(part, 1.f));
  gauge->At<engine::Label>("Text")->text = fmt::format("{} / {}", step.value, step.goal);
  gauge->At("Reward/Crystal")->SetActive(step.countsCrystals);
}

void MoneyAccumulationSlot::OnClickReward() {
  auto onClick = onClick_;  // a copy, because the call may refill this row
  if (onClick) onClick(object);
}
