/*
 * Answers the two steps a client takes at the dispatch server: it signs in with the avatar number
 * and session key from the entry point, then books a town. A sign-in that holds raises the caller
 * to SignedIn, the stage for which the booking is registered. Both work on the Servers and World
 * that stand behind the caller.
 */
#include "sandbox/Operators.h"
#include "sandbox/answers/ClientCheck.h"
#include "schema/wire/AvatarBag.h"
#include "schema/wire/Level.h"

using Kivra::DSAccountAuthResult;
using Kivra::DSTownBookingResult;

namespace sandbox {

void AddDispatchAnswers(Answers& answers) {
  answers.Add<Kivra::DSAccountAuthReq>(
      [](auto& request, Caller& caller) {
        Kivra::DSAccountAuthAck ack;
        ack.SetResult(CheckClient<DSAccountAuthResult>(request, caller));
        if (ack.Result() != DSAccountAuthResult::Success) return ack;
        // Each entry point answer stores a new number and key, so a client must present those of
        // its latest entry.
        if (request.AvatarId() != caller.World.AvatarId || request.GlobalSessionKey() != caller.Servers.SessionKey) {
          return caller.Refuse<Kivra::DSAccountAuthAck>(DSAccountAuthResult::BadAvatarId,
                                                        "Not the session of the entry point");
        }
        caller.Progress = Stage::SignedIn;
        // The player's own town has the avatar's number; 0 stands for no avatar yet.
        ack.SetMyTownId(caller.World.HasAvatar ? caller.World.AvatarId : 0);
        ack.SetLevelPoint(caller.World.Player->AvatarLevel()->Level());
        ack.SetServerTime(World::Now());
        ack.SetSeconds(0);
        return ack;
      },
      Stage::Stranger);

  answers.Add<Kivra::DSTownBookingReq>(
      [](auto& request, Caller& caller) {
        // Who has no avatar yet books no town, only the way to a town server.
        if (request.TownId() == 0 ? caller.World.HasAvatar : !caller.World.FindTown(request.TownId())) {
          return caller.Refuse<Kivra::DSTownBookingAck>(DSTownBookingResult::BadTownId, "There is no such town");
        }
        caller.Servers.BookedTown = request.TownId();
        Kivra::DSTownBookingAck ack;
        ack.SetResult(DSTownBookingResult::Success);
        ack.SetTownServerIp("127.0.0.1");
        ack.SetTownServerPort(caller.Servers.TownPort);
        return ack;
      },
      Stage::SignedIn);
}

}  // namespace sandbox
