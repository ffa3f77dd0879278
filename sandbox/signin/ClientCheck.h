#pragma once

#include "sandbox/Caller.h"
#include "sandbox/Servers.h"
#include "sandbox/rules/Guilds.h"
#include "schema/wire/Login.h"

namespace sandbox {

// What the three servers ask of every client, and refuse alike: "Success" when it may come in.
template <class Result, class Request>
Result CheckClient(const Request& request, Caller& caller) {
  auto refuse = [&](Result result, const char* reason) {
    caller.Complain(reason);
    return result;
  };
  auto version = request.Version();
  if (!version) return refuse(Result::BadClientVersion, "The version is missing");
  if (version->Protocol() != Number(caller.World.Operators, "Protocol"))
    return refuse(Result::BadProtocolVersion, "Another protocol");
  if (version->Revision() != Number(caller.World.Operators, "Revision"))
    return refuse(Result::BadRevision, "Another revision");
  if (version->AssetBundle() <= 0 || version->AssetBundle() > caller.World.BundleVersion()) {
    return refuse(Result::BadAssetBundleVersion, "These archives do not exist");
  }
  if (request.MarketType() <= Kivra::MarketType::Undefined || request.MarketType() > Kivra::MarketType::ExternalStore) {
    return refuse(Result::BadMarketType, "No such store");
  }
  return Result::Success;
}

// The player whom the entry point has given this session, or null.
template <class Request>
Player* FindSession(const Request& request, Caller& caller) {
  Player* player = caller.World.FindPlayer(request.AvatarId());
  std::int32_t key = player ? caller.Servers.Sessions.Of(*player).Key : 0;
  return key != 0 && key == request.GlobalSessionKey() ? player : nullptr;
}

// A member of the guild is on the way to its town under the guild's number, or under none.
inline bool IsWayToTown(std::int64_t townId, Caller& caller) {
  int guild = caller.Player ? GuildIdOf(caller.World, *caller.Player) : 0;
  if (guild != 0 && (townId == guild || townId == 0)) return true;
  return townId >= World::kNpcTown && caller.World.FindTown(townId);
}

}  // namespace sandbox
