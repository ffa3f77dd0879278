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

bool HasGuest(const Player& player) { return player.Account.contains("GuestId"); }

// The player whom a client plays that brings this number: their own, or that of a guest's device. A new guest plays the
// first player whom no other guest plays; when there is none left, one whose guest is away. Null when both are here.
Player* PlayerFor(std::int64_t number, Caller& caller) {
  if (Player* player = caller.World.FindPlayer(number)) return player;
  auto& players = caller.World.Players;
  for (Player& player : players) {
    if (HasGuest(player) && player.Account["GuestId"] == number) return &player;
  }
  Sessions& sessions = caller.Servers.Sessions;
  bool takesSecond = HasGuest(players[0]) && (!HasGuest(players[1]) || sessions.IsOnline(players[0]));
  Player& free = players[takesSecond || sessions.IsOnline(players[0]) ? 1 : 0];
  if (sessions.IsOnline(free)) return nullptr;
  free.Account["GuestId"] = number;
  return &free;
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
        caller.Player = PlayerFor(request.AvatarId(), caller);
        if (!caller.Player) {
          ack.SetResult(ESEntryPointResult::CannotFindServer);
          return ack;
        }
        caller.Player->Account["HasPerson"] = true;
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
        // Whoever plays them, the world knows them by one number. The client goes by it from now on.
        ack.SetAvatarId(caller.Player->Id());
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
