/*
 * Shows the contest's button on the HUD and counts down the time left. Visibility has two levels:
 * SetActive() switches the whole object, while ShowIcon() switches the picture and the trigger
 * within it. Start() subscribes to the current contest, and each change either starts a countdown
 * or hides the button. While the countdown runs, Tick() decides again each time whether the button
 * and its label are seen. A click requests the contest from the server and opens its screen with
 * the answer.
 */
#include "game/ui/screens/ranking/UIIndividualRankingIcon.h"

#include "engine/scene/Declare.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/TextureWidget.h"
#include "engine/widgets/controls/EventTrigger.h"
#include "game/core/assets/ResourceHelper.h"
#include "game/data/DataManager.h"
#include "game/foundation/ServerTime.h"
#include "game/net/requests/IndividualRankingRequests.h"
#include "game/text/StringUtil.h"
#include "game/ui/screens/hud/HUDSupport.h"
#include "game/ui/screens/ranking/IndividualRankingMatchWidget.h"
#include "game/ui/screens/shared/Countdown.h"
#include "schema/design/Level.h"
#include "schema/wire/IndividualRanking.h"

using engine::DateTime;

static const engine::Declares<land::UIIndividualRankingIcon> declaredUIIndividualRankingIcon(
    "UIIndividualRankingIcon", [](auto& type) {
      using Icon = land::UIIndividualRankingIcon;
      type.Field("individualRankTrigger", &Icon::individualRankTrigger);
      type.Field("individualRankTexture", &Icon::individualRankTexture);
      type.Field("individualRankCountDownLabel", &Icon::individualRankCountDownLabel);
    });

static bool MayPlayerCompete() {
  return HUDSupport::IsPermitted(Kivra::Blueprint::PermitActionType::IndividualRanking);
}

static void OpenMatch() {
  if (!UIManager::Instance().HudCanOpenUIWithTutotial()) return;
  // The answer comes later, when the player may have gone elsewhere. The check is taken now,
  // before the request, and asked when the answer arrives.
  auto open = [isStillHere = UIManager::Instance().StillHere()](const auto& answer) {
    if (isStillHere()) IndividualRankingMatchWidget::Open(answer);
  };
  IndividualRankingMatch::NetworkHelper::SendIndividualRanking(open);
}

namespace land {

void UIIndividualRankingIcon::Start() {
  individualRankTexture->texture = ResourceHelper::GetItemIconTextureByName("HUD_InterfaceButton_37");
  // Removes earlier handlers, so that one click sends one request.
  individualRankTrigger->onClick.Clear();
  individualRankTrigger->onClick.Add([] { OpenMatch(); });
  DataManager::Instance()
      .CurrentIndividualRanking
      .Subscribe([this](const std::shared_ptr<Kivra::IndividualRanking>& match) {
        if (match && MayPlayerCompete()) return UpdateRankingDisplay(*match);
        ShowIcon(false);
        StopCountDown();  // else the countdown would show the icon again
      })
      .EndWith(this);
}

void UIIndividualRankingIcon::SetActive() {
  DataManager& data = DataManager::Instance();
  const auto& match = data.CurrentIndividualRanking.Value();
  // `match` is tested before its times are read, as there may be no contest. The order of these
  // conditions matters.
  bool isActive =
      data.IsInMyTown() && match && IsEventActive(match->StartTime(), match->HideTime()) && MayPlayerCompete();
  object->SetActive(isActive);
  // Starts the countdown if the contest has begun, or the player has reached its level, since it was announced.
  if (isActive && !countDownDisposable) UpdateRankingDisplay(*match);
}

// Both ends belong to the event: at exactly `start` or exactly `hide` it is still active.
bool UIIndividualRankingIcon::IsEventActive(DateTime start, DateTime hide) {
  DateTime now = ServerNow();
  return start <= now && now <= hide;
}

void UIIndividualRankingIcon::ShowIcon(bool isSeen) {
  individualRankTexture->object->SetActive(isSeen);
  individualRankTrigger->object->SetActive(isSeen);
}

// Does not look at whether the player is at home. Tick() does that while the countdown runs.
void UIIndividualRankingIcon::UpdateRankingDisplay(const Kivra::IndividualRanking& match) {
  bool isActive = IsEventActive(match.StartTime(), match.HideTime());
  ShowIcon(isActive);
  isActive ? StartCountDown(match.StartTime(), match.EndTime(), match.HideTime()) : StopCountDown();
}

void UIIndividualRankingIcon::StartCountDown(DateTime start, DateTime end, DateTime hide) {
  engine::SceneObject* label = individualRankCountDownLabel->object;
  // Counts to `hide`, not to `end`, because the button outlasts the contest. If the contest ends
  // at 18:00 and hides at 20:00, the button stays for those two hours without a time.
  countDownDisposable = Countdown(hide, 1, [=, this](auto) { Tick(start, end); }, [label] { label->SetActive(false); });
  // This first text also tells the seconds. Tick() leaves them out while a day or more is left.
  if (ServerNow() <= end) individualRankCountDownLabel->text = StringUtil::GetFullTimeSpanString(end - ServerNow());
}

void UIIndividualRankingIcon::Tick(DateTime start, DateTime end) {
  DateTime now = ServerNow();
  // Checked at each tick, so the button disappears when the player leaves the town and comes back
  // on return, without a new countdown.
  bool isSeen = DataManager::Instance().IsInMyTown() && now >= start;
  ShowIcon(isSeen);
  individualRankCountDownLabel->object->SetActive(isSeen && now <= end);
  // Past `end` the difference would be negative, so the text is left alone. The label is already
  // hidden by then.
  if (now <= end) individualRankCountDownLabel->text = StringUtil::GetFullTimeSpanDayOr24String(end - now);
}

}  // namespace land
