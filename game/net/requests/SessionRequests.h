#pragma once

#include "engine/platform/time/DateTime.h"
#include "game/foundation/Action.h"
#include "game/net/requests/Context.h"
#include "schema/design/Forward.h"

#include <cstdint>
#include <memory>
#include <vector>

class IAuthContext;

// Signing in, and the way into a town.
namespace NetworkHelper {

// The steps of the sign-in. Whatever the answer says, it goes to the context, which decides on the next step.
void SendAuth(std::shared_ptr<IAuthContext> authCtx);
void SendTownBooking(std::int64_t townId, std::shared_ptr<IAuthContext> authCtx);
void SendTSAccountAuth(std::shared_ptr<IAuthContext> authCtx);
void SendAvatarTownLoginPrepare(std::int64_t townID, std::shared_ptr<IAuthContext> authCtx);
void SendAvatarTownLoginVisit(std::int64_t avatarID, std::int64_t townID, std::shared_ptr<IAuthContext> authCtx);
// The weather for golden seeds: it comes with the login visit, and whenever it changes.
void SetWeather(const Kivra::Blueprint::GoldenSeed& seed);
// The town is there to see. The first time after a login visit the server wants to know; the other players always do.
void SendTownLoadFinished();
void SendTSAccountBye();

// A new player's avatar. ackHandler hears of a refusal, after the context.
void SendAvatarRegister(std::int64_t avatarID, Kivra::Blueprint::Gender gender,
                        std::shared_ptr<Kivra::AvatarOutfit> outfit, engine::TimeSpan timeZone,
                        Kivra::AvatarRegisterRandomType randomOutfit, std::shared_ptr<IAuthContext> authCtx,
                        Core::Action<> ackHandler, std::int32_t tVersion);
void SendAvatarUnregister(std::shared_ptr<IAuthContext> authCtx);

// Sets the clock by the server's.
Context SendServerTime();

// Which lands of the town are in use, and one more.
Context SendTownSelectReq(std::vector<std::int32_t> selectList);
Context SendTownAdd(std::int32_t townRefID);

}  // namespace NetworkHelper
