#pragma once

#include <string>

// Goods that were packed into a token come back into the game when the token is burned on the chain: the client sends
// the burn, and the town server gives back what was in it.
//
// What lies between the two must not get lost, whatever breaks. So the device keeps each burn until the server has
// accepted it and the token is gone from the player's list, and meanwhile never makes another one of the same token.
namespace GameWallet::WalletABI {

// One of the player's tokens. Its number is written in decimal digits.
void Burn(std::string tokenId, std::string contractAddress);
// Tells the server again of the burns for which it still owes something. Once for each sign-in.
void AskForBurned();

// For developers: burns a token on the chain for trials that the settings name.
void TestBurn();

}  // namespace GameWallet::WalletABI
