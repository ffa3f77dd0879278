#pragma once

#include "game/foundation/Action.h"
#include "game/foundation/scene/GOAction.h"
#include "game/net/requests/Context.h"
#include "schema/wire/Forward.h"

namespace Kivra {
enum class NicknameResult : std::int32_t;
}

// Requests about the player's account, profile and settings, and about the operators' announcements.
namespace NetworkHelper {

// SendAvatarNicknameChange() calls `ackHandler` with the result, also after a failure. The handler has to tell the
// player if crystals are lacking.
Context SendAvatarNicknameChange(std::string nickname, GOAction<Kivra::NicknameResult>::Pointer ackHandler);
Context SendAvatarGreetingChange(std::string newGreeting);
Context SendAvatarPreview(std::int64_t avatarId);
Context SendTownNameChange(std::string townName);
Context SendAvatarPreferenceUpdate(std::vector<std::shared_ptr<Kivra::AvatarPreference>> preferences);
Context SendTownDayNightStateChangeReq(Kivra::TownDayNightState state);
// Saves which push messages the player wants.
Context SendFireNotiType(std::vector<Kivra::PushItemNotice> noticeItems);
// Sends this device's token of the push service to the entry point.
void SendFireBaseToken();
// Fetches the operators' announcements for the banner.
Context NoticeReq();
// Fetches the player's benefits as a patron of the game.
Context SendVipRead();
// Fetches the contracts that hold the wallet's tokens.
Context GetContractInfoReq();
// Links the player's wallet to the account. After any failure but WalletAddressAlreadyLinked, the wallet is forgotten
// and the player has to connect it again.
Context SendWalletAddressLink(Core::Action<> sucessCallback, Core::Action<> alreadyLinkedCallback,
                              Core::Action<> errorCallback);
// Forgets the wallet that is stored on this device. The account is a guest's again.
void ForgetWallet();

}  // namespace NetworkHelper
