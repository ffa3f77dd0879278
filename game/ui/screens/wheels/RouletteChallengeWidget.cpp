/*
 * Decides whether to invite the player to a wheel, and handles the answer. TryShow reads two saved
 * preferences, a flag and the time it was last changed, then asks the server before it shows the
 * popup. The checkbox writes the same two preferences, so both sides must agree on their keys and
 * formats.
 */
#include "game/ui/screens/wheels/RouletteChallengeWidget.h"

#include "engine/platform/files/Preferences.h"
#include "engine/platform/time/Clock.h"
#include "engine/scene/Declare.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/controls/Toggle.h"
#include "game/design/ParseNumber.h"
#include "game/net/requests/RouletteRequests.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/screens/wheels/RouletteWidget.h"

static const engine::Declares<RouletteChallengeWidget, PopupBaseType1> declaredRouletteChallengeWidget(
    "RouletteChallengeWidget", [](auto& type) {
      type.Field("toggle", &RouletteChallengeWidget::toggle);
      type.Operation("OnClickAccept", &RouletteChallengeWidget::OnClickAccept);
      type.Operation("OnClickDeny", &RouletteChallengeWidget::OnClickDeny);
      type.Operation("OnNavigateBack", &RouletteChallengeWidget::OnClickDeny);
      type.Operation("OnToggleChange", &RouletteChallengeWidget::OnToggleChange);
    });

constexpr std::string_view kIsDisabled = "IsRouletteChallengePopupDisabled", kCheckedAt = "RouletteToggleCheckOnTime";

void ShowProcessRouletteChallengeWidget::TryShow() {
  engine::Preferences& preferences = engine::Preferences::Instance();
  // The local time at which the player changed the checkbox, in ticks.
  engine::DateTime checkedAt;
  // If the saved time cannot be parsed, the flag below is not reset and keeps its value.
  bool isReadable = TryParseNumber(preferences.GetString(kCheckedAt), checkedAt.Ticks);
  // The opt-out ends exactly one day after the change: ticked at 10:00, it holds until 09:59 the
  // next day and is cleared by the first call from 10:00 on.
  if (isReadable && engine::Clock::LocalNow() >= checkedAt.AddDays(1)) preferences.SetInt(kIsDisabled, 0);
  if (preferences.GetInt(kIsDisabled) == 1) return;
  // The reply comes later, so the check is created before the request and tested when the reply
  // arrives. Without it the popup could appear over a screen the player has since moved to.
  auto invite = [isStillHere = UIManager::Instance().StillHere()] {
    if (isStillHere()) WidgetManager::Instance().Show<RouletteChallengeWidget>();
  };
  NetworkHelper::SendRouletteStatusCheckReq(invite, {});
}

void RouletteChallengeWidget::Start() {
  SetupViewTransform(object->At("Child"));
  UseBackscreen(GetComponent<engine::Panel>(), {}, true);
}

void RouletteChallengeWidget::OnClickAccept() {
  if (!IsExpanded()) return;
  Hide();
  // Set before Open, so that the shared state already names this tab when the screen opens.
  RouletteStaticState::ActiveSideTabIndex = RouletteWidget::CropRoulette;
  RouletteWidget::Open();
}

void RouletteChallengeWidget::OnToggleChange() {
  engine::Preferences& preferences = engine::Preferences::Instance();
  preferences.SetInt(kIsDisabled, toggle->Value() ? 1 : 0);
  // Unticking saves the time too, so the day is counted from the latest change, whichever way it
  // went.
  preferences.SetString(kCheckedAt, std::to_string(engine::Clock::LocalNow().Ticks));
}
