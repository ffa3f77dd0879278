#pragma once

// Tells the attribution service of the milestones on a player's way. What has no token in the settings is not told.
namespace AdjustUtilities {

// The start: the entry metadata, then the list of the asset archives is there.
void GateSuccess();
void BundleMetaSuccess();

// The sign-in with a wallet; between its begin and its end perhaps a new one is registered.
void LoginWalletStart();
void RegisterWallet();
void CompletePasscode();
void LoginWalletSuccess();

// A new player begins to make an avatar, and has made it.
void AvatarStart();
void AvatarSuccess();
void StartTutorial();
void RecordReachLevel5();
void RecordReachLevel13();

void VipPassPurchase();
// 9800 roulette coins or more at once.
void RouletteCoin9800Purchase();

}  // namespace AdjustUtilities
