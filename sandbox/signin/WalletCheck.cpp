#include "sandbox/signin/WalletCheck.h"

#include "sandbox/WalletSignature.h"

#include <algorithm>
#include <cctype>

namespace sandbox {

// The field with the wallets that were not linked when the player signed in with them.
static constexpr const char* kKnown = "KnownWallets";

static std::string InSmallLetters(std::string address) {
  std::ranges::transform(address, address.begin(), [](unsigned char c) { return std::tolower(c); });
  return address;
}

std::string CheckWallet(const WalletProof& proof, Servers& servers) {
  auto nonce = servers.Nonces.find(proof.Nonce);
  if (nonce == servers.Nonces.end()) return "BadNonce";
  std::string token = nonce->second;
  servers.Nonces.erase(nonce);  // each nonce is good for one signature
  if (proof.Token != token) return "BadToken";
  std::string address = InSmallLetters(proof.Address);
  if (address.size() != 42 || !address.starts_with("0x")) return "BadWalletAddress";
  std::string signer =
      SignerOf(proof.Nonce + servers.World.Operators["SignInSuffix"].get<std::string>(), proof.Signature);
  return signer == address ? "Success" : "BadSignature";
}

Player* FindOwnerOfWallet(const std::string& address, World& world) {
  const std::string name = InSmallLetters(address);
  for (Player& player : world.Players) {
    if (InSmallLetters(player.Account.value("WalletAddress", "")) == name) return &player;
    const Json& known = List(player.Account, kKnown);
    if (std::ranges::find(known, Json(name)) != known.end()) return &player;
  }
  return nullptr;
}

Player& PlayerOfWallet(const std::string& address, World& world) {
  if (Player* owner = FindOwnerOfWallet(address, world)) return *owner;
  std::string neighbours = world.State["WalletService"].value(Json::json_pointer("/Addresses/marlow"), "");
  Player& player = world.Players[InSmallLetters(neighbours) == InSmallLetters(address) ? 1 : 0];
  player.Account[kKnown].push_back(InSmallLetters(address));
  world.Keep();
  return player;
}

}  // namespace sandbox
