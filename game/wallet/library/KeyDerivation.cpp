#include "game/wallet/library/KeyDerivation.h"

#include "engine/platform/Hash.h"
#include "engine/platform/Signature.h"
#include "game/wallet/WalletAccount.h"
#include "game/wallet/library/Util.h"

#include <cstdint>

using engine::Signature::kHardened;

namespace VembrikSDK {

// m/44'/60'/0'/0/0: where wallets everywhere have the first account of this kind of chain.
static constexpr std::uint32_t kAccountPath[] = {44 + kHardened, 60 + kHardened, 0 + kHardened, 0, 0};

std::string KeyDerivation::deriveEvmPrivateKey(std::string_view entropy) {
  // Of its digits, not of the bytes that they stand for.
  auto key = engine::Signature::FirstKeyOf(engine::Hash::Sha256(std::string(entropy) + "/ecdsaBip32"));
  for (std::uint32_t index : kAccountPath) key = engine::Signature::ChildOf(key, index);
  return key.Key;
}

std::shared_ptr<GameWallet::WalletAccount> KeyDerivation::makeSignerFromKey(std::string_view privateKey) {
  return std::make_shared<GameWallet::WalletAccount>(GameWallet::WalletAccount{
      .Address = engine::Signature::AddressOf(privateKey), .PrivateKey = Util::BytesToHexString(privateKey)});
}

}  // namespace VembrikSDK
