#pragma once

#include <string>

// Ties a guest's town to a wallet. However the server answers, the game begins anew with the title.
namespace WalletLink {

// Warns first. That screen waits while the player signs in with the wallet.
void Offer(std::string waitingWidgetID);

}  // namespace WalletLink
