/*
 * Sends milestones to the attribution service. Each public function hands the settings' token of
 * the same name to Track(), which is the one place that calls the service. Nothing remembers what
 * was sent, so a milestone that is called twice is passed on twice; callers decide how often it
 * counts.
 */
#include "game/core/AdjustUtilities.h"

#include "engine/platform/services/Attribution.h"
#include "game/core/config/GameConfig.h"

namespace Tokens = GameConfig::Attribution;

// An empty token means that the milestone is not set up, and it is dropped here so that callers
// need no test.
static void Track(const std::string& token) {
  if (!token.empty()) engine::Attribution::TrackEvent(token);
}

void AdjustUtilities::GateSuccess() { Track(Tokens::GateSuccess); }
void AdjustUtilities::BundleMetaSuccess() { Track(Tokens::BundleMetaSuccess); }
void AdjustUtilities::LoginWalletStart() { Track(Tokens::LoginWalletStart); }
void AdjustUtilities::RegisterWallet() { Track(Tokens::RegisterWallet); }
void AdjustUtilities::CompletePasscode() { Track(Tokens::CompletePasscode); }
void AdjustUtilities::LoginWalletSuccess() { Track(Tokens::LoginWalletSuccess); }
void AdjustUtilities::AvatarStart() { Track(Tokens::AvatarStart); }
void AdjustUtilities::AvatarSuccess() { Track(Tokens::AvatarSuccess); }
void AdjustUtilities::StartTutorial() { Track(Tokens::StartTutorial); }
void AdjustUtilities::RecordReachLevel5() { Track(Tokens::RecordReachLevel5); }
void AdjustUtilities::RecordReachLevel13() { Track(Tokens::RecordReachLevel13); }
void AdjustUtilities::VipPassPurchase() { Track(Tokens::VipPassPurchase); }
void AdjustUtilities::RouletteCoin9800Purchase() { Track(Tokens::RouletteCoin9800Purchase); }
