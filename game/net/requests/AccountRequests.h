#pragma once

#include "game/foundation/Action.h"
#include "game/foundation/scene/GOAction.h"
#include "game/net/requests/Context.h"
#include "schema/wire/Forward.h"

// The player's account, profile and settings, and what the operators announce.
namespace NetworkHelper {

// The handler hears every result; too few crystals are left to it.
void SendAvatarNicknameChange(std::string nickname, GOAction<Kivra::NicknameResult>::Pointer ackHandler);
void SendAvatarGreetingChange(std::string newGreeting);
void SendAvatarPreview(std::int64_t avatarId);
void SendTownNameChange(std::string townName);
void SendAvatarPreferenceUpdate(std::vector<std::shared_ptr<Kivra::AvatarPreference>> preferences);
void SendTownDayNightStateChangeReq(Kivra::TownDayNightState state);
// Which push messages the player wants.
void SendFireNotiType(std::vector<Kivra::PushItemNotice> noticeItems);
// Tells the entry point which token the push service has given this device.
void SendFireBaseToken();
// What the operators have to tell in the banner.
void NoticeReq();
// What the player has as a patron of the game.
Context SendVipRead();
// Where the tokens of the wallet are kept.
Context GetContractInfoReq();
// After any other failure the player has to connect the wallet again.
void SendWalletAddressLink(Core::Action<> sucessCallback, Core::Action<> alreadyLinkedCallback,
                           Core::Action<> errorCallback);
// The account is a guest's again: its wallet could not be linked.
void ForgetWallet();

}  // namespace NetworkHelper
