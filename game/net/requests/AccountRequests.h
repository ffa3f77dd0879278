#pragma once

#include "game/foundation/Action.h"
#include "game/foundation/scene/GOAction.h"
#include "game/net/requests/Context.h"
#include "schema/wire/Forward.h"

namespace Kivra {
enum class NicknameResult : std::int32_t;
}

// The player's account, profile and settings, and what the operators announce.
namespace NetworkHelper {

// The handler hears every result; too few crystals are left to it.
Context SendAvatarNicknameChange(std::string nickname, GOAction<Kivra::NicknameResult>::Pointer ackHandler);
Context SendAvatarGreetingChange(std::string newGreeting);
Context SendAvatarPreview(std::int64_t avatarId);
Context SendTownNameChange(std::string townName);
Context SendAvatarPreferenceUpdate(std::vector<std::shared_ptr<Kivra::AvatarPreference>> preferences);
Context SendTownDayNightStateChangeReq(Kivra::TownDayNightState state);
// Which push messages the player wants.
Context SendFireNotiType(std::vector<Kivra::PushItemNotice> noticeItems);
// Tells the entry point which token the push service has given this device.
void SendFireBaseToken();
// What the operators have to tell in the banner.
Context NoticeReq();
// What the player has as a patron of the game.
Context SendVipRead();
// Where the tokens of the wallet are kept.
Context GetContractInfoReq();
// After any other failure the player has to connect the wallet again.
Context SendWalletAddressLink(Core::Action<> sucessCallback, Core::Action<> alreadyLinkedCallback,
                              Core::Action<> errorCallback);
// The account is a guest's again: its wallet could not be linked.
void ForgetWallet();

}  // namespace NetworkHelper
