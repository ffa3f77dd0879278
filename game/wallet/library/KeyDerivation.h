#pragma once

#include "engine/platform/crypto/Signature.h"

#include <memory>
#include <string>
#include <string_view>

namespace GameWallet {
struct WalletAccount;
}

// Derives the player's account on the chain from the entropy of their key.
namespace VembrikSDK::KeyDerivation {

engine::Signature::ParentKey GetEcdsaBip32FromEntropy(const std::string& entropy);
// Returns 32 bytes.
std::string deriveEvmPrivateKey(engine::Signature::ParentKey root);
std::shared_ptr<GameWallet::WalletAccount> makeSignerFromKey(std::string_view privateKey);

}  // namespace VembrikSDK::KeyDerivation
