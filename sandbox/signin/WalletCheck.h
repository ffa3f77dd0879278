#pragma once

#include "sandbox/Servers.h"

#include <string>

namespace sandbox {

// What a client sends to prove that a wallet is the player's.
struct WalletProof {
  std::string Nonce, Token, Address, Signature;
};

// "Success" when the wallet at this address signed the nonce; else the name of the result that says what is wrong.
std::string CheckWallet(const WalletProof& proof, Servers& servers);
// Nobody when no account is linked to it, and nobody has come in with it.
Player* FindOwnerOfWallet(const std::string& address, World& world);
// Whom this wallet signs in as: its owner, or who the wallet service says it is, or else the first player. It is theirs
// from then on.
Player& PlayerOfWallet(const std::string& address, World& world);

}  // namespace sandbox
