#pragma once

#include <string>

// Stands in for the page on which players sign in with a wallet: a test says how that ends.
namespace WalletPage {

// From now on it can be opened.
void Install();
// Whether it is open.
bool IsOpen();
// The player has signed in with the wallet that has this key, or has given up.
void Finish(const std::string& key, bool success = true);

}  // namespace WalletPage
