#pragma once

#include <string>

// Stands in for the page on which players sign in with a wallet. The test decides how the sign-in ends.
namespace WalletPage {

// Makes the page available to the game. Call this before the game opens it.
void Install();
// Returns whether the game has opened the page.
bool IsOpen();
// Closes the sign-in: the player has signed in with the wallet of this private key, or has given up if not `success`.
void Finish(const std::string& key, bool success = true);

}  // namespace WalletPage
