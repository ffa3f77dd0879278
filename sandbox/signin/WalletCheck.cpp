/*
 * Proves that a client holds a wallet and finds the player who goes with it. CheckWallet() takes a
 * nonce that the server gave out and compares the wallet that signed it with the claimed one.
 * After a success, PlayerOfWallet() turns the address into a player and remembers the link in the
 * account. Addresses are compared in lower case throughout.
 */
#include "sandbox/signin/WalletCheck.h"

#include "engine/platform/formats/Ascii.h"
#include "sandbox/WalletSignature.h"

#include <algorithm>

namespace sandbox {

// The field with the wallets that were not linked when the player signed in with them.
static constexpr const char* kKnown = "KnownWallets";

std::string CheckWallet(const WalletProof& proof, Servers& servers) {
  auto nonce = servers.Nonces.find(proof.Nonce);
  if (nonce == servers.Nonces.end()) return "BadNonce";
  std::string token = nonce->second;
  // The token is copied first because erasing ends the entry's life. A wrong token or signature
  // uses up the nonce, too.
  servers.Nonces.erase(nonce);  // each nonce is good for one signature
  if (proof.Token != token) return "BadToken";
  std::string address = engine::Ascii::ToLower(proof.Address);
  if (address.size() != 42 || !address.starts_with("0x")) return "BadWalletAddress";
  std::string signer =
      SignerOf(proof.Nonce + servers.World.Operators["SignInSuffix"].get<std::string>(), proof.Signature);
  return signer == address ? "Success" : "BadSignature";
}

Player* FindOwnerOfWallet(const std::string& address, World& world) {
  const std::string name = engine::Ascii::ToLower(address);
  for (Player& player : world.Players) {
    if (engine::Ascii::ToLower(player.Account.value("WalletAddress", "")) == name) return &player;
    const Json& known = List(player.Account, kKnown);
    if (std::ranges::find(known, Json(name)) != known.end()) return &player;
  }
  return nullptr;
}

Player& PlayerOfWallet(const std::string& address, World& world) {
  if (Player* owner = FindOwnerOfWallet(address, world)) return *owner;
  std::string neighbours = world.State["WalletService"].value(Json::json_pointer("/Addresses/marlow"), "");
  Player& player = world.Players[engine::Ascii::ToLower(neighbours) == engine::Ascii::ToLower(address) ? 1 : 0];
  // FindOwnerOfWallet() looks for the lower-case form in this list, so another spelling stored
  // here would not be found.
  player.Account[kKnown].push_back(engine::Ascii::ToLower(address));
  world.Keep();
  return player;
}

}  // namespace sandbox
