/*
 * Shows the invitation button while a code can be entered and counts down the 72 hours from
 * ActivityStartTime, checking again when they are over.
 */
#include "game/ui/screens/invitation/InvitationCodeButton.h"

#include "engine/scene/Declare.h"
#include "engine/widgets/Grid.h"
#include "engine/widgets/Label.h"
#include "game/data/DataManager.h"
#include "game/ui/screens/invitation/InvitationCodeLogic.h"
#include "game/ui/screens/invitation/InvitationCodeWidget.h"
#include "game/ui/screens/shared/Countdown.h"

#include <fmt/format.h>

static const engine::Declares<InvitationCodeButton> declaredInvitationCodeButton(
    "InvitationCodeButton", [](auto& type) { type.Field("timerLabel", &InvitationCodeButton::timerLabel); });

void InvitationCodeButton::CheckAndShowButton() {
  object->SetActive(DataManager::Instance().IsInMyTown() && InvitationCodeWidget::CanInvite());
  // The row is laid out after the visibility changes, so that a hidden button leaves no gap.
  if (auto* row = GetComponentInParent<engine::Grid>(true)) row->Reposition();
}

void InvitationCodeButton::OnEnable() {
  auto end = [] { return InvitationCodeLogic::ActivityStartTime.AddHours(DurationInHours); };
  auto show = [this](engine::TimeSpan left) {
    // Hours are the total and do not wrap into days: 2 days, 23 hours, 5 minutes and 9 seconds
    // read 71:05:09.
    timerLabel->text =
        fmt::format("{}:{:02}:{:02}", static_cast<int>(left.TotalHours()), left.Minutes(), left.Seconds());
  };
  Countdown(end, 1, show, [this] { CheckAndShowButton(); }).EndWhenDisabled(this);
}
