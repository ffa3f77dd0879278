#pragma once

#include "game/foundation/Action.h"

#include <string>
#include <string_view>

// Ties a guest's town to a wallet. However the server answers, the game begins anew with the title.
namespace WalletLink {

// What the player is asked first. Texts go by their keys.
struct Invitation {
  std::string_view Text = "Caution_Wallet_Id_Account_Sync";
  std::string_view Button = "OK";
  int ButtonTextSize = 30;
  // The player signs in with the wallet. After that it ends, and the wallet is linked or not.
  Core::Action<> OnBegin;
  Core::Action<bool> OnEnd;
};

// That screen waits while the player signs in with the wallet.
void Offer(std::string waitingWidgetID, Invitation invitation = {});

}  // namespace WalletLink
