#pragma once

// Tells the attribution service of the milestones on the player's way. (The beginning of it.)
namespace AdjustUtilities {

void RegisterWallet();
void CompletePasscode();
void LoginWalletSuccess();

}  // namespace AdjustUtilities
