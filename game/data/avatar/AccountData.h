#pragma once

#include "game/data/avatar/LoginProvider.h"

#include <cstdint>
#include <memory>
#include <string>

namespace GameWallet {
struct WalletAccount;
}

// The current sign-in with a wallet.
class AccountData {
 public:
  std::string Nonce, Token;  // both from the entry point
  std::string WalletAddress;
  std::int64_t AvatarId = 0;
  std::string UserEmail;
  VembrikSDK::LoginProvider Provider = VembrikSDK::LoginProvider::Unknown;
  std::shared_ptr<GameWallet::WalletAccount> WalletAccout;
};
