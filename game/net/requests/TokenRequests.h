#pragma once

#include "game/net/requests/Context.h"

#include <string>

// The tokens in the player's wallet.
namespace NetworkHelper {

// The token has been burnt, by that transaction: what was in it is to come back into the game.
Context ItemUnPackReq(std::string walletAddr, std::string tokenId, std::string unpackTx, std::string contractAddress);
// How many there are of each kind.
Context SendGetNFTTypeNumReq();
// Has the server read a land's token anew.
Context SendRefreshLandReq(std::string tokenId);

}  // namespace NetworkHelper
