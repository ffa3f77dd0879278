#include "game/wallet/library/KeyDerivation.h"

#include "engine/platform/crypto/Hash.h"
#include "game/wallet/WalletAccount.h"
#include "game/wallet/library/Util.h"

#include <cstdint>

using engine::Signature::kHardened;

namespace VembrikSDK {

// m/44'/60'/0'/0/0, the standard path of a wallet's first account on this kind of chain.
static constexpr std::uint32_t kAccountPath[] = {44 + kHardened, 60 + kHardened, 0 + kHardened, 0, 0};

engine::Signature::ParentKey KeyDerivation::GetEcdsaBip32FromEntropy(const std::string& entropy) {
  // The hash is taken of the hexadecimal digits, not of the bytes that they stand for.
  return engine::Signature::FirstKeyOf(engine::Hash::Sha256(entropy + "/ecdsaBip32"));
}

std::string KeyDerivation::deriveEvmPrivateKey(engine::Signature::ParentKey root) {
  for (std::uint32_t index : kAccountPath) root = engine::Signature::ChildOf(root, index);
  return root.Key;
}

std::shared_ptr<GameWallet::WalletAccount> KeyDerivation::makeSignerFromKey(std::string_view privateKey) {
  return std::make_shared<GameWallet::WalletAccount>(GameWallet::WalletAccount{
      .Address = engine::Signature::AddressOf(privateKey), .PrivateKey = Util::BytesToHexString(privateKey)});
}

}  // namespace VembrikSDK
