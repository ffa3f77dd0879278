#include "game/ui/screens/settings/WalletLink.h"

#include "engine/routine/Routine.h"
#include "game/core/AdjustUtilities.h"
#include "game/core/GameMain.h"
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

namespace WalletLink {
namespace {

constexpr int kButtonTextSize = 30;

void TellAndRestart(const std::string& message) {
  WidgetManager::Instance().ShowOneButtonMessagePopup(message, {}, "OK", kButtonTextSize, false,
                                                      [] { SceneHelper::BackToFrontendMenu(); });
}

void OnLinked(bool wasLinked) {
  JobHelper::Push([wasLinked] {
    DataManager::Instance().Local->SetLinkUserData(wasLinked);
    TellAndRestart(StringUtil::GetUIString("Account_Link_Complete"));
  });
}

void OnFailed() { TellAndRestart(StringUtil::GetAppUIString("Login_Failed_02")); }

// What the wallet is to sign comes from the entry point. An old nonce proves nothing, so without a new one nothing is
// sent.
engine::Routine RequestNonceAndTokenAsync() {
  EntryPointClient entryPoint;
  co_yield entryPoint.RequestNonce(GameManager::EntryMeta->GetEntryUrl());
  WidgetManager::Instance().HideUIWait();
  if (entryPoint.GetResult()->ResultCode == SystemResultCode::Success) {
    NetworkHelper::SendWalletAddressLink([] { OnLinked(false); }, [] { OnLinked(true); }, OnFailed);
  } else {
    NetworkHelper::ForgetWallet();
    OnFailed();
  }
}

void SignIn(const std::string& waitingWidgetID) {
  auto stopWaiting = [] { WidgetManager::Instance().HideUIWait(); };
  WidgetManager::Instance().ShowUIWait(waitingWidgetID);
  AdjustUtilities::LoginWalletStart();
  try {
    LoginManager::Instance().SetupLoginTop(
        [](auto&&...) { GameManager::GameMain->StartRoutine(RequestNonceAndTokenAsync()); }, stopWaiting);
  } catch (...) {
    stopWaiting();
    throw;
  }
}

}  // namespace

void Offer(std::string waitingWidgetID) {
  WidgetManager::Instance().ShowOneButtonMessagePopup(StringUtil::GetUIString("Caution_Wallet_Id_Account_Sync"), {},
                                                      "OK", kButtonTextSize, true,
                                                      [waitingWidgetID] { SignIn(waitingWidgetID); });
}

}  // namespace WalletLink
