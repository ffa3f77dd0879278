#pragma once

#include "engine/platform/time/DateTime.h"
#include "game/foundation/Action.h"
#include "game/net/requests/Context.h"
#include "schema/design/Forward.h"

#include <cstdint>
#include <memory>
#include <vector>

class IAuthContext;

// Requests for signing in and for entering a town.
namespace NetworkHelper {

// The steps of the sign-in. Every answer, also a refusal, is handed to `authCtx`, which decides on the next step.
void SendAuth(std::shared_ptr<IAuthContext> authCtx);
void SendTownBooking(std::int64_t townId, std::shared_ptr<IAuthContext> authCtx);
void SendTSAccountAuth(std::shared_ptr<IAuthContext> authCtx);
void SendAvatarTownLoginPrepare(std::int64_t townID, std::shared_ptr<IAuthContext> authCtx);
void SendAvatarTownLoginVisit(std::int64_t avatarID, std::int64_t townID, std::shared_ptr<IAuthContext> authCtx);
// Sets the weather for golden seeds. Called when the player enters a town, and when the weather changes.
void SetWeather(const Kivra::Blueprint::GoldenSeed& seed);
// Tells the other players where the player has appeared. The first time after the player has entered a town, also tells
// the server that the town is loaded.
void SendTownLoadFinished();
void SendTSAccountBye();

// Registers a new player's avatar. After a refusal, calls `ackHandler` when `authCtx` has handled the answer.
void SendAvatarRegister(std::int64_t avatarID, Kivra::Blueprint::Gender gender,
                        std::shared_ptr<Kivra::AvatarOutfit> outfit, engine::TimeSpan timeZone,
                        Kivra::AvatarRegisterRandomType randomOutfit, std::shared_ptr<IAuthContext> authCtx,
                        Core::Action<> ackHandler, std::int32_t tVersion);
void SendAvatarUnregister(std::shared_ptr<IAuthContext> authCtx);

// Asks for the server's time, and sets the game's clock by it.
Context SendServerTime();

// The first request chooses which lands of the town are in use. The second adds a land.
Context SendTownSelectReq(std::vector<std::int32_t> selectList);
Context SendTownAdd(std::int32_t townRefID);

}  // namespace NetworkHelper
