#pragma once

#include "engine/platform/crypto/Signature.h"

#include <memory>
#include <string>
#include <string_view>

namespace GameWallet {
struct WalletAccount;
}

// From a key's entropy to the player's account on the chain.
namespace VembrikSDK::KeyDerivation {

engine::Signature::ParentKey GetEcdsaBip32FromEntropy(const std::string& entropy);
// 32 bytes.
std::string deriveEvmPrivateKey(engine::Signature::ParentKey root);
std::shared_ptr<GameWallet::WalletAccount> makeSignerFromKey(std::string_view privateKey);

}  // namespace VembrikSDK::KeyDerivation
