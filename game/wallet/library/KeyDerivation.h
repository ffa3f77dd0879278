#pragma once

#include <memory>
#include <string>
#include <string_view>

namespace GameWallet {
struct WalletAccount;
}

// From a key's entropy to the player's account on the chain.
namespace VembrikSDK::KeyDerivation {

// 32 bytes.
std::string deriveEvmPrivateKey(std::string_view entropy);
std::shared_ptr<GameWallet::WalletAccount> makeSignerFromKey(std::string_view privateKey);

}  // namespace VembrikSDK::KeyDerivation
