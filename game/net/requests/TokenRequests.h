#pragma once

#include "game/net/requests/Context.h"

#include <string>

// Requests about the tokens in the player's wallet.
namespace NetworkHelper {

// Called when the transaction `unpackTx` has burnt the token. Asks for the goods that were packed in it.
Context ItemUnPackReq(std::string walletAddr, std::string tokenId, std::string unpackTx, std::string contractAddress);
// Fetches how many tokens of each kind there are.
Context SendGetNFTTypeNumReq();
// Asks the server to read the token of a land again.
Context SendRefreshLandReq(std::string tokenId);

}  // namespace NetworkHelper
