/*
 * Offers the player to link a wallet and carries the link through. Offer() shows the invitation,
 * whose button leads to SignIn(). After the sign-in, a routine requests a nonce and sends the link
 * request. Each step passes on the same end callback, which reports whether the wallet was linked.
 * A finished or refused link also leads back to the title, while giving up the sign-in only hides
 * the wait panel.
 */
#include "game/ui/screens/settings/WalletLink.h"

#include "engine/routine/Routine.h"
#include "game/core/AdjustUtilities.h"
#include "game/core/GameManager.h"
#include "game/core/SceneTransitions.h"
#include "game/core/config/EntryMetaInfo.h"
#include "game/core/jobs/JobHelper.h"
#include "game/data/DataManager.h"
#include "game/data/SystemResult.h"
#include "game/data/local/PlayerLocalData.h"
#include "game/net/requests/AccountRequests.h"
#include "game/net/signin/LoginManager.h"
#include "game/net/transport/EntryPointClient.h"
#include "game/text/StringUtil.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/framework/dialogs/AskPlayer.h"

namespace WalletLink {
namespace {

void TellAndRestart(const std::string& message) { AskPlayer::Tell(message, SceneHelper::BackToFrontendMenu); }

using End = Core::Action<bool>;

// wasLinked tells apart the two successful answers to the link request. It is stored in the local
// data, and both count as linked for end.
void OnLinked(bool wasLinked, const End& end) {
  JobHelper::Push([=] {
    DataManager::Instance().Local->SetLinkUserData(wasLinked);
    // Reports the result before the message, because the message leads to a restart at the title.
    end(true);
    TellAndRestart(StringUtil::GetUIString("Account_Link_Complete"));
  });
}

void OnFailed(const End& end) {
  end(false);
  TellAndRestart(StringUtil::GetAppUIString("Login_Failed_02"));
}

// Requests a new nonce, which the wallet signs, and then links the wallet. Without a new nonce nothing is sent, because
// an old one proves nothing.
engine::Routine RequestNonceAndTokenAsync(End end) {
  EntryPointClient entryPoint;
  co_yield entryPoint.RequestNonce(GameManager::EntryMeta->GetEntryUrl());
  // Hides the panel that SignIn() showed, whether or not the nonce arrived.
  WidgetManager::Instance().HideUIWait();
  if (entryPoint.GetResult()->ResultCode == SystemResultCode::Success) {
    NetworkHelper::SendWalletAddressLink([end] { OnLinked(false, end); }, [end] { OnLinked(true, end); },
                                         [end] { OnFailed(end); });
  } else {
    NetworkHelper::ForgetWallet();
    OnFailed(end);
  }
}

void SignIn(const std::string& waitingWidgetID, const End& end) {
  auto giveUp = [end] {
    WidgetManager::Instance().HideUIWait();
    end(false);
  };
  WidgetManager::Instance().ShowUIWait(waitingWidgetID);
  AdjustUtilities::LoginWalletStart();
  try {
    // The wallet that is stored for a guest comes from a link that was not finished. The guest may want another one
    // now.
    if (DataManager::Instance().Local->Contains(PlayerLocalData::Key::Temp_UserID)) NetworkHelper::ForgetWallet();
    // The routine belongs to GameMain, so it does not depend on the screen that made the offer.
    LoginManager::Instance().SetupLoginTop(
        [end](auto&&...) { GameManager::GameMain->StartRoutine(RequestNonceAndTokenAsync(end)); }, giveUp);
  } catch (...) {
    // Hides the wait panel and reports the failure before the exception goes on to the caller.
    giveUp();
    throw;
  }
}

}  // namespace

void Offer(std::string waitingWidgetID, Invitation invitation) {
  // OnEnd may be empty. This wrapper lets the later steps call end without checking.
  auto end = [onEnd = std::move(invitation.OnEnd)](bool isLinked) {
    if (onEnd) onEnd(isLinked);
  };
  auto begin = [=, onBegin = std::move(invitation.OnBegin)] {
    if (onBegin) onBegin();
    SignIn(waitingWidgetID, end);
  };
  WidgetManager::Instance().ShowOneButtonMessagePopup(StringUtil::GetUIString(invitation.Text), {}, invitation.Button,
                                                      invitation.ButtonTextSize, true, begin);
}

}  // namespace WalletLink
