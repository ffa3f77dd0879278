#include "game/core/AdjustUtilities.h"

#include "engine/platform/Log.h"

void AdjustUtilities::RegisterWallet() { engine::Pending("AdjustUtilities.RegisterWallet"); }
void AdjustUtilities::CompletePasscode() { engine::Pending("AdjustUtilities.CompletePasscode"); }
void AdjustUtilities::LoginWalletSuccess() { engine::Pending("AdjustUtilities.LoginWalletSuccess"); }
