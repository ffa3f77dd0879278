#pragma once

#include <string>

namespace GameWallet {

// A wallet's address and its private key in hexadecimal digits. The key gives access to everything in the wallet.
struct WalletAccount {
  std::string Address, PrivateKey;
};

}  // namespace GameWallet
