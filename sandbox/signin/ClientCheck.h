#pragma once

#include "sandbox/Caller.h"
#include "sandbox/Servers.h"
#include "sandbox/rules/Guilds.h"
#include "schema/wire/Login.h"

namespace sandbox {

// The checks that all three servers make of every client. Returns Success if the client may come in.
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

// Returns the player to whom the entry point has given this session, or nullptr.
template <class Request>
Player* FindSession(const Request& request, Caller& caller) {
  Player* player = caller.World.FindPlayer(request.AvatarId());
  std::int32_t key = player ? caller.Servers.Sessions.Of(*player).Key : 0;
  return key != 0 && key == request.GlobalSessionKey() ? player : nullptr;
}

// Whether the player may go to this town. Members of a guild ask for its town by the guild's number or by 0.
inline bool IsWayToTown(std::int64_t townId, Caller& caller) {
  int guild = caller.Player ? GuildIdOf(caller.World, *caller.Player) : 0;
  if (guild != 0 && (townId == guild || townId == 0)) return true;
  return townId >= World::kNpcTown && caller.World.FindTown(townId);
}

}  // namespace sandbox
