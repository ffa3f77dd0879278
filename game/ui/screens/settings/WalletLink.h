#pragma once

#include "game/foundation/Action.h"

#include <string>
#include <string_view>

// Links a guest's town to a wallet. Whatever the server answers, the game then restarts at the title.
namespace WalletLink {

// The message that invites the player to link a wallet. `Text` and `Button` are keys of texts.
struct Invitation {
  std::string_view Text = "Caution_Wallet_Id_Account_Sync";
  std::string_view Button = "OK";
  int ButtonTextSize = 30;
  // OnBegin is called before the player signs in with the wallet. OnEnd is called at the end, with whether the wallet
  // was linked.
  Core::Action<> OnBegin;
  Core::Action<bool> OnEnd;
};

// The screen `waitingWidgetID` is covered while the player signs in with the wallet.
void Offer(std::string waitingWidgetID, Invitation invitation = {});

}  // namespace WalletLink
