/*
 * Answers the two requests that lead a client from the entry point to a town server. The first
 * checks the client and the session key, then ties the player to the caller and raises the stage
 * to SignedIn. The second is registered for that stage, so it can rely on the player, and notes
 * the wanted town in the session before it names the town server.
 */
#include "sandbox/Servers.h"
#include "sandbox/signin/ClientCheck.h"

using Kivra::DSAccountAuthResult;
using Kivra::DSTownBookingResult;

namespace sandbox {

void AddDispatchAnswers(Answers& answers) {
  answers.Add<Kivra::DSAccountAuthReq>(
      [](auto& request, Caller& caller) {
        Kivra::DSAccountAuthAck ack;
        ack.SetResult(CheckClient<DSAccountAuthResult>(request, caller));
        if (ack.Result() != DSAccountAuthResult::Success) return ack;
        const Json& seasons = caller.World.State["Seasons"];
        // The start belongs to the maintenance and the end does not: at exactly MaintainEndTime
        // players can sign in again.
        if (Date(seasons, "MaintainStartTime") <= Now() && Now() < Date(seasons, "MaintainEndTime")) {
          ack.SetResult(DSAccountAuthResult::BadServerStatus);
          ack.SetServerTime(Now());
          ack.SetMaintainEndTime(Date(seasons, "MaintainEndTime"));
          return ack;
        }
        Player* player = FindSession(request, caller);
        if (!player) {
          return caller.Refuse<Kivra::DSAccountAuthAck>(DSAccountAuthResult::BadAvatarId,
                                                        "Not the session of the entry point");
        }
        // The booking below uses caller.Player without a null check, so the player has to be set
        // wherever the stage becomes SignedIn.
        caller.Player = player;
        caller.Progress = Stage::SignedIn;
        // Without an avatar the client gets 0, the number that the booking below accepts from such
        // a player.
        ack.SetMyTownId(player->HasAvatar() ? player->Id() : 0);
        ack.SetLevelPoint(player->Bag["AvatarLevel"]["Level"]);
        ack.SetServerTime(Now());
        ack.SetSeconds(0);
        return ack;
      },
      Stage::Stranger);

  answers.Add<Kivra::DSTownBookingReq>(
      [](auto& request, Caller& caller) {
        // A player without an avatar books no town, only the way to a town server.
        if ((request.TownId() != 0 || caller.Player->HasAvatar()) && !IsWayToTown(request.TownId(), caller)) {
          return caller.Refuse<Kivra::DSTownBookingAck>(DSTownBookingResult::BadTownId, "There is no such town");
        }
        caller.Session().BookedTown = request.TownId();
        caller.Servers.Sessions.Expect(*caller.Player);
        Kivra::DSTownBookingAck ack;
        ack.SetResult(DSTownBookingResult::Success);
        ack.SetTownServerIp("127.0.0.1");
        ack.SetTownServerPort(caller.Servers.TownPort);
        return ack;
      },
      Stage::SignedIn);
}

}  // namespace sandbox
