/*
 * Starts the period for entering a code and sends the code that the player submits.
 * ActivityStartTime is the shared state: the answer to the time query sets it, and the button and
 * the screen measure the 72 hours from it.
 */
#include "game/ui/screens/invitation/InvitationCodeLogic.h"

#include "game/data/DataManager.h"
#include "game/data/player/MyAvatarData.h"
#include "game/net/requests/RequestFrame.h"
#include "game/text/StringUtil.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/framework/dialogs/AskPlayer.h"
#include "game/ui/screens/hud/MainHUDWidget.h"
#include "game/ui/screens/invitation/InvitationCodeButton.h"
#include "game/ui/screens/invitation/InvitationCodeWidget.h"
#include "schema/wire/Avatar.h"
#include "schema/wire/Invitation.h"
#include "schema/wire/Town.h"

void InvitationCodeLogic::CheckLevelAndRecordStartTime(std::int32_t level) {
  // Only the exact level counts, so later levels do not restart the period.
  if (level != InvitationCodeWidget::LevelLimit) return;
  NetworkHelper::SendToTS(std::make_shared<Kivra::AvatarCompleteTutorialReq>());
  NetworkHelper::WithAnswer<Kivra::AvatarQueryTimeAck>(std::make_shared<Kivra::AvatarQueryTimeReq>(),
                                                       [](auto& ack) { ActivityStartTime = ack.Date(); });
}

static void LeaveInvitation() {
  if (MainHUDWidget* hud = MainHUDWidget::Find()) hud->InvitationCodeBtn()->CheckAndShowButton();
  if (auto* screen = WidgetManager::Instance().Get<InvitationCodeWidget>()) screen->Close();
}

void InvitationCodeLogic::SendInvitationBindReq(std::string code, std::int32_t rewardId) {
  using namespace NetworkHelper;
  auto request = New<Kivra::InvitationBindReq>();
  request->SetInvitationCode(std::move(code));
  request->SetRewardId(rewardId);
  auto onSuccess = [](auto& ack) {
    // Must be cleared before LeaveInvitation, because the button's check reads this flag through
    // CanInvite and would otherwise stay visible.
    Me().CanBandInvitationCode = false;
    Acquire(AssetsOf(ack));
    ApplyNonAssets(NonAssetsOf(ack));
    LeaveInvitation();
    ShowInvitationTips(true);
  };
  // The automatic warning is turned off because the failure tip replaces it. On failure the flag
  // and the screen stay as they are, so the player can try another code.
  Ask<Kivra::InvitationBindAck>(request, onSuccess)->NoAutoWarning()->OnFailure([] { ShowInvitationTips(false); });
}

void InvitationCodeLogic::ShowInvitationTips(bool success) {
  AskPlayer::Okay(StringUtil::GetUIString(success ? "Invitation_Code_06" : "Invitation_Code_05"), {},
                  StringUtil::GetUIString("Notice"));
}
