/*
 * Registers the handlers that take a connection from stranger to signed in to being in a town.
 * Authentication binds a player to the connection, and the handlers for avatars and visits use
 * that player without a further check, so they depend on it having succeeded. Registration stores
 * the avatar's looks. The visit first checks the request, then brings the player's events, mail,
 * calendars and daily goods up to date, and last copies the results into the answer. Signing out
 * undoes the binding.
 */
#include "sandbox/GameConnection.h"
#include "sandbox/Servers.h"
#include "sandbox/rules/Beginnings.h"
#include "sandbox/rules/Calendars.h"
#include "sandbox/rules/Collections.h"
#include "sandbox/rules/FameTiers.h"
#include "sandbox/rules/Gains.h"
#include "sandbox/rules/Lands.h"
#include "sandbox/rules/Mails.h"
#include "sandbox/rules/Masters.h"
#include "sandbox/rules/Stars.h"
#include "sandbox/rules/Today.h"
#include "sandbox/rules/Turns.h"
#include "sandbox/signin/ClientCheck.h"
#include "schema/wire/Association.h"
#include "schema/wire/AvatarBag.h"
#include "schema/wire/AvatarRegistration.h"
#include "schema/wire/Notice.h"
#include "schema/wire/Town.h"
#include "schema/wire/TownBag.h"

#include <algorithm>
#include <cctype>

using Kivra::AvatarRegisterResult;
using Kivra::AvatarTownLoginPrepareResult;
using Kivra::AvatarTownLoginVisitResult;
using Kivra::TSAccountAuthResult;

namespace sandbox {
namespace {

// Whether the code looks like "en" or "zh_s".
bool IsLanguage(const std::string& code) {
  // Takes an unsigned char, because islower() is undefined for negative values, which a plain char
  // can have.
  auto isSmall = [](unsigned char c) { return std::islower(c); };
  // The length is tested first, so that code[2] and code[3] are read only if they exist. "en" and
  // "zh_s" pass; "EN" and "zhs" do not.
  return (code.size() == 2 || (code.size() == 4 && code[2] == '_' && isSmall(code[3]))) && isSmall(code[0]) &&
         isSmall(code[1]);
}

// Puts the clothes in which a new avatar arrives into the wardrobe, so that the player can put them on again.
void HangUpClothes(World& world, Json& bag) {
  Json& wardrobe = bag["EquipInfo"]["equipList"];
  for (const Json& ref : List(bag["Outfit"], "EquipRefList")) {
    const Json& sockets = List(world.Design.Row("Equipment", ref), "Sockets");
    // Hair and face are part of the outfit but do not belong in the wardrobe. Clothes that hang
    // there already are skipped, so registering again after unregistering adds no second copy.
    if (sockets[0] == "Hair" || sockets[0] == "Face" || Find(wardrobe, "Ref", ref)) continue;
    wardrobe.push_back({{"Id", NextNumber(wardrobe, "Id")}, {"Ref", ref}, {"Owner", "Player"}});
  }
}

}  // namespace

// Answers the requests for arriving in a town and leaving it.
void AddArrivalAnswers(Answers& answers) {
  answers.Add<Kivra::TSAccountAuthReq>(
      [](auto& request, Caller& caller) {
        Kivra::TSAccountAuthAck ack;
        // The client sets its clock by this time, even if it is refused.
        ack.SetServerTime(Now());
        ack.Setseconds(0);
        ack.SetShardName(caller.World.Operators["ShardName"]);
        // A closing time that has passed is not sent; it may stay in the world's state without
        // harm to the answer.
        if (engine::DateTime close = Date(caller.World.State["Seasons"], "MaintainStartTime"); close > Now()) {
          ack.SetMaintenance(MakeRecord<Kivra::Maintenance>({{"CloseAt", close}}));
        }
        ack.SetResult(CheckClient<TSAccountAuthResult>(request, caller));
        if (ack.Result() != TSAccountAuthResult::Success) return ack;
        Player* player = FindSession(request, caller);
        // This is done before the player is online. Later, they would be told of each chore.
        if (player) MakeUpForChores(caller.Servers, *player, Now());
        // A session alone is not enough: it must also have a town booked, because the visit later
        // compares its town with that booking.
        if (!player || !caller.Servers.Sessions.Of(*player).BookedTown) {
          caller.Complain("Not the session that the dispatch server booked for");
          ack.SetResult(TSAccountAuthResult::BadAvatarId);
        } else if (!caller.Servers.Sessions.TakeOver(*player, *caller.Connection)) {
          ack.SetResult(TSAccountAuthResult::DuplicatedSession);
        } else {
          // Only here does the connection get its player and its new stage. The refusals above
          // leave both as they were.
          caller.Player = player;
          caller.Progress = Stage::SignedIn;
        }
        return ack;
      },
      Stage::Stranger);

  answers.Add<Kivra::TSAccountByeReq>(
      [](auto&, Caller& caller) {
        caller.Progress = Stage::Stranger;
        // The player is taken off the connection before the session is left, so a repeated goodbye
        // finds nobody and still succeeds.
        if (Player* player = std::exchange(caller.Player, nullptr)) caller.Servers.Sessions.Leave(*player);
        Kivra::TSAccountByeAck ack;
        ack.SetResult(TSAccountAuthResult::Success);
        return ack;
      },
      Stage::Stranger);

  answers.Add<Kivra::AvatarRegisterReq>(
      [](auto& request, Caller& caller) {
        using Ack = Kivra::AvatarRegisterAck;
        Player& player = *caller.Player;
        if (request.AvatarId() != player.Id()) {
          return caller.Refuse<Ack>(AvatarRegisterResult::BadAvatarId, "Another player's number");
        }
        if (player.HasAvatar()) {
          return caller.Refuse<Ack>(AvatarRegisterResult::DuplicatedAvatarId, "The player has an avatar already");
        }
        // The outfit can be absent and is dereferenced below, so this has to be checked before
        // anything is stored.
        if (!request.Outfit()) return caller.Refuse<Ack>(AvatarRegisterResult::BadOutfit, "Wears nothing");
        if (!IsLanguage(request.UiLangCode())) {
          return caller.Refuse<Ack>(AvatarRegisterResult::BadUiLangCode, "No such language");
        }
        player.Account["HasAvatar"] = true;
        player.Bag.update({{"Gender", static_cast<int>(request.Gender())}, {"Outfit", FieldsOf(*request.Outfit())}});
        // Reads the outfit from the bag, so it must come after the update above.
        HangUpClothes(caller.World, player.Bag);
        caller.World.Keep();
        Ack ack;
        ack.SetResult(AvatarRegisterResult::Success);
        return ack;
      },
      Stage::SignedIn);

  answers.Add<Kivra::AvatarUnregisterReq>(
      [](auto& request, Caller& caller) {
        bool isPlayer = request.AvatarId() == caller.Player->Id();
        if (!isPlayer) caller.Complain("Another player's number");
        // Just the flag is cleared. The bag keeps its contents, and the player can register an
        // avatar again.
        if (isPlayer) caller.Player->Account["HasAvatar"] = false;
        caller.World.Keep();
        Kivra::AvatarUnregisterAck ack;
        ack.SetResult(isPlayer ? Kivra::AvatarUnregisterResult::Success : Kivra::AvatarUnregisterResult::BadTownId);
        return ack;
      },
      Stage::SignedIn);

  answers.Add<Kivra::AvatarTownLoginPrepareReq>([](auto& request, Caller& caller) {
    using Ack = Kivra::AvatarTownLoginPrepareAck;
    // Only tests whether the town can be reached; the arrival itself happens in the visit request.
    if (!IsWayToTown(request.TownId(), caller)) {
      return caller.Refuse<Ack>(AvatarTownLoginPrepareResult::BadTownId, "There is no such town");
    }
    Ack ack;
    ack.SetResult(AvatarTownLoginPrepareResult::Success);
    return ack;
  });

  answers.Add<Kivra::AvatarTownLoginVisitReq>(
      [](auto& request, Caller& caller) {
        using Ack = Kivra::AvatarTownLoginVisitAck;
        using Result = AvatarTownLoginVisitResult;
        World& world = caller.World;
        if (request.AvatarId() != caller.Player->Id()) {
          return caller.Refuse<Ack>(Result::BadAvatarId, "Another player's number");
        }
        const Json guild = GuildBagOf(world, *caller.Player);
        bool isGuilds = request.AssociationId() != 0;
        // A guild's town is found by the guild's number, and the TownId of the request is then
        // ignored. Membership takes the place of the booking there; other towns must be the booked
        // one.
        std::int64_t townId = isGuilds ? World::GuildTown(request.AssociationId()) : request.TownId();
        if (isGuilds && request.AssociationId() != Number(guild, "AssociationId")) {
          return caller.Refuse<Ack>(Result::BadTownPermit, "The player is not in that guild");
        }
        if (!world.FindTown(townId)) return caller.Refuse<Ack>(Result::BadTownId, "There is no such town");
        if (!isGuilds && townId != caller.Session().BookedTown) {
          return caller.Refuse<Ack>(Result::BadBooking, "The player has booked another town");
        }
        if (request.ChatChannelRef() < 0) return caller.Refuse<Ack>(Result::BadChatChannelRef, "No such channel");
        if (!IsLanguage(request.UiLangCode())) return caller.Refuse<Ack>(Result::BadUiLangCode, "No such language");
        // An odd country or time offset is only complained of, and the visit goes on.
        if (std::ranges::any_of(request.HubCountryCode(), [](unsigned char c) { return !std::isupper(c); })) {
          caller.Complain("The country is not written in capitals");
        }
        if (std::abs(request.UtcOffset().TotalHours()) > 14) caller.Complain("No place on Earth has such a time");

        Ack ack;
        if (Date(world.Operators, "TokenSyncEndTime") > Now()) {
          caller.Connection->Send(*MakeRecord(TypeNamed("TSAccountSyncNFTDataNoti"), {{"Op", "Login"}}));
          // The stage stays SignedIn and nothing has been renewed yet, so the client can send the
          // same request again later.
          ack.SetResult(Result::SyncNFTData);
          return ack;
        }
        // The last refusal is behind us. What follows changes the world and the player, so new
        // checks belong above this line.
        caller.Progress = Stage::InTown;
        ack.SetResult(Result::Success);
        // May replace whole towns, so it has to run before ShowTown() reads the one to be visited.
        CareForTowns(caller.Servers, *caller.Player);
        // If the owner is not at home, the chores of their workers are made up for now.
        if (Player* owner = world.FindPlayer(townId); owner && caller.Servers.Sessions.Of(*owner).Town != townId) {
          MakeUpForChores(caller.Servers, *owner, Now());
        }
        TurnEvents(world, *caller.Player);
        TurnMonth(*caller.Player);
        bool isFirstTime = !caller.Player->Account.contains("LoginAt");
        bool isWelcomedBack = WelcomeBack(world, *caller.Player);
        ThrowAwayOldMail(*caller.Player);
        TurnCalendars(world, *caller.Player);
        if (isWelcomedBack) {
          caller.Player->Bag.erase("FameChangeList");  // a new tier is celebrated another time
        } else {
          RaiseFame(world, *caller.Player);
        }
        EnterPossessions(*caller.Player);
        BringPets(world.Design, *caller.Player);
        RenewGains(world.Design, *caller.Player);
        RenewRulesOfLuck(world.Design, caller.Player->Bag);
        ReturnNeighboursLands(world.Design, *caller.Player);
        Act arrival(caller.Servers, *caller.Player, townId);
        BeginDay(arrival);
        // A copy, so that leaving out the calendar affects this answer but not what the player
        // owns. It is taken after all renewals, because later changes to the bag would be missing
        // from the answer.
        Json bag = caller.Player->Bag;
        // Clients open the calendar of the month by themselves on a new day. It is left out at a player's very first
        // sign-in, so that they see their town.
        if (isFirstTime) bag.erase("AttendanceBasic");
        ack.SetAvatarBag(MakeRecord<Kivra::AvatarBag>(bag));
        ack.SetTownBag(MakeRecord<Kivra::TownBag>(world.ShowTown(townId, *caller.Player)));
        ack.SetAssociationBag(MakeRecord<Kivra::AssociationBag>(guild));
        ack.SetTutorialVersion(world.Operators["TutorialVersion"]);
        // Until this call the session still holds its earlier town. A player who comes home from
        // elsewhere therefore counts as absent in the check above, and the chores of their own
        // workers are made up for too.
        caller.Servers.Sessions.Enter(*caller.Player, townId);
        return ack;
      },
      Stage::SignedIn);

  // Tells the same clock as the authentication does, and needs no town, only a signed-in player.
  answers.Add<Kivra::AvatarQueryTimeReq>(
      [](auto&, Caller&) {
        Kivra::AvatarQueryTimeAck ack;
        ack.SetResult(Kivra::AvatarResult::Success);
        ack.SetDate(Now());
        ack.Setseconds(0);
        return ack;
      },
      Stage::SignedIn);
}

}  // namespace sandbox
