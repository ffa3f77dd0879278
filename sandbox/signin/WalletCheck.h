#pragma once

#include "sandbox/Servers.h"

#include <string>

namespace sandbox {

// What a client sends to prove that a wallet is the player's.
struct WalletProof {
  std::string Nonce, Token, Address, Signature;
};

// Returns "Success" if the wallet at this address signed the nonce, else the name of the result that says what is
// wrong.
std::string CheckWallet(const WalletProof& proof, Servers& servers);
// Returns nullptr if no account is linked to the wallet and nobody has signed in with it.
Player* FindOwnerOfWallet(const std::string& address, World& world);
// Returns the player who signs in with this wallet: its owner, or the player whom the wallet service knows by it, or
// else the first player. The wallet belongs to them from then on.
Player& PlayerOfWallet(const std::string& address, World& world);

}  // namespace sandbox
