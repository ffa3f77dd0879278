#include "engine/platform/crypto/Hash.h"
#include "engine/platform/crypto/Random.h"
#include "sandbox/Operators.h"
#include "sandbox/signin/ClientCheck.h"
#include "sandbox/signin/WalletCheck.h"
#include "schema/wire/Push.h"

#include <fmt/format.h>

#include <cstring>

using Kivra::ESEntryPointResult;
using Kivra::WalletAddressAuthResult;

namespace sandbox {
namespace {

constexpr std::size_t kMostNonces = 100;

// Also to what their neighbour keeps for them at his stall.
void GiveNumber(World& world, Player& player, std::int64_t avatarId) {
  std::int64_t before = player.Id();
  player.Account["AvatarId"] = avatarId;
  for (Player& other : world.Players) {
    for (const char* game : {"PondFishingContest", "LemurGame"}) {
      if (!other.Town.contains(game)) continue;
      if (Json* part = Find(other.Town[game]["PlayerList"], "PlayerId", before)) (*part)["PlayerId"] = avatarId;
    }
    if (!other.Town.contains("RoadShop")) continue;
    for (Json& ware : other.Town["RoadShop"]["RoadShopItemList"]) {
      if (ware.value("TraderId", std::int64_t{0}) == before) ware["TraderId"] = avatarId;
    }
  }
}

}  // namespace

void AddEntryPointAnswers(Answers& answers) {
  answers.Add<Kivra::NonceReq>(
      [](auto&, Caller& caller) {
        auto& nonces = caller.Servers.Nonces;
        if (nonces.size() == kMostNonces) nonces.erase(nonces.begin());
        std::string nonce = engine::Hash::ToHex(engine::SecureRandom(16));
        Kivra::NonceAck ack;
        ack.SetNonce(nonce);
        ack.SetToken(nonces[nonce] = engine::Hash::ToHex(engine::SecureRandom(16)));
        ack.SetResult(WalletAddressAuthResult::Success);
        return ack;
      },
      Stage::Stranger);

  answers.Add<Kivra::WalletAddressAuthReq>(
      [](auto& request, Caller& caller) {
        WalletProof proof{request.Nonce(), request.Token(), request.WalletAddress(), request.Signature()};
        auto ack = *MakeRecord<Kivra::WalletAddressAuthAck>({{"Result", CheckWallet(proof, caller.Servers)}});
        if (ack.Result() == WalletAddressAuthResult::Success) {
          ack.SetAvatarId(PlayerOfWallet(proof.Address, caller.World).Id());
        } else {
          caller.Complain(std::string(NameOf(ack.Result())));
        }
        return ack;
      },
      Stage::Stranger);

  answers.Add<Kivra::ESEntryPointReq>(
      [](auto& request, Caller& caller) {
        Kivra::ESEntryPointAck ack;
        Operators& servers = caller.Servers;
        ack.SetResult(CheckClient<ESEntryPointResult>(request, caller));
        if (ack.Result() != ESEntryPointResult::Success) return ack;
        if (request.AvatarId() <= 0) {
          return caller.Refuse<Kivra::ESEntryPointAck>(ESEntryPointResult::BadAvatarId, "Nobody has such a number");
        }
        caller.Player = caller.World.FindPlayer(request.AvatarId());
        if (!caller.Player) {
          // A guest brings a number of their own, and plays the first player whom no other guest plays; when there is
          // none left, one whose guest is away.
          auto& players = caller.World.Players;
          bool isFirstTaken = players[0].Id() != caller.World.Operators["Account"]["AvatarId"];
          bool isSecondTaken = players[1].Id() != caller.World.Operators["NeighbourAccount"]["AvatarId"];
          bool takesSecond = isFirstTaken && (!isSecondTaken || servers.Sessions.IsOnline(players[0]));
          caller.Player = &players[takesSecond || servers.Sessions.IsOnline(players[0]) ? 1 : 0];
          if (servers.Sessions.IsOnline(*caller.Player)) {
            ack.SetResult(ESEntryPointResult::CannotFindServer);
            return ack;
          }
          GiveNumber(caller.World, *caller.Player, request.AvatarId());
        }
        if (request.TownId() != 0 && !IsWayToTown(request.TownId(), caller)) {
          // No complaint: the folk and the visitors have no town, which no client can know.
          ack.SetResult(ESEntryPointResult::BadTownId);
          return ack;
        }
        std::int32_t& key = caller.Session().Key;
        std::string random = engine::SecureRandom(sizeof key);
        std::memcpy(&key, random.data(), sizeof key);
        key = (key & 0x7FFFFFFF) | 1;
        ack.SetDispatchServerIp("127.0.0.1");
        ack.SetDispatchServerPort(servers.DispatchPort);
        std::string images = fmt::format("http://127.0.0.1:{}/images/", servers.WebPort);
        ack.SetImageServerUrl(images);
        ack.SetImageDownloadUrl(images);
        ack.SetGameImageDownloadUrl(images);
        ack.SetAvatarId(request.AvatarId());
        ack.SetGlobalSessionKey(key);
        return ack;
      },
      Stage::Stranger);

  answers.Add<Kivra::FirebaseUpdateReq>(
      [](auto& request, Caller& caller) {
        if (request.AvatarId() <= 0) caller.Complain("Nobody has such a number");
        Kivra::FirebaseUpdateAck ack;
        ack.SetResult(Kivra::FirebaseResult::Success);
        return ack;
      },
      Stage::Stranger);
}

}  // namespace sandbox
