#pragma once

#include <string>

namespace GameWallet {

// A wallet's address, and its key in hexadecimal digits. Whoever has the key has what the player owns.
struct WalletAccount {
  std::string Address, PrivateKey;
};

}  // namespace GameWallet
