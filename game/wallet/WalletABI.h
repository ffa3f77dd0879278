#pragma once

#include <string>

// Brings goods back into the game that were packed into a token: the client burns the token on the chain, and the town
// server then gives the player its content.
//
// The content must not get lost if something fails in between. So the device stores each burn until the server has
// accepted it and the token has disappeared from the player's list. Another try sends the stored burn again, unless a
// node has refused it.
namespace GameWallet::WalletABI {

// Burns one of the player's tokens. `tokenId` is in decimal digits.
void Burn(std::string tokenId, std::string contractAddress);
// Asks the server again for the content of burned tokens that the player has not received yet. Called after each
// sign-in.
void AskForBurned();

// For developers: burns a test token on the test chain that the settings name.
void TestBurn();

}  // namespace GameWallet::WalletABI
