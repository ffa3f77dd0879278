#pragma once

// Reports to the attribution service that a player has reached a milestone. Milestones without a token in the settings
// are not reported.
namespace AdjustUtilities {

// Called when the start-up has received the entry metadata (GateSuccess) and the list of the asset archives
// (BundleMetaSuccess).
void GateSuccess();
void BundleMetaSuccess();

// The steps of a sign-in with a wallet. RegisterWallet() is only called if a new wallet is registered.
void LoginWalletStart();
void RegisterWallet();
void CompletePasscode();
void LoginWalletSuccess();

// Called when a new player begins to make an avatar (AvatarStart) and has finished it (AvatarSuccess).
void AvatarStart();
void AvatarSuccess();
void StartTutorial();
void RecordReachLevel5();
void RecordReachLevel13();

void VipPassPurchase();
// Called when the player has bought 9800 or more roulette coins at once.
void RouletteCoin9800Purchase();

}  // namespace AdjustUtilities
