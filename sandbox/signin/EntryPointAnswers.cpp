#include "engine/platform/crypto/Hash.h"
#include "engine/platform/crypto/Random.h"
#include "sandbox/Servers.h"
#include "sandbox/signin/ClientCheck.h"
#include "sandbox/signin/WalletCheck.h"
#include "schema/wire/Push.h"

#include <fmt/format.h>

#include <algorithm>
#include <cstring>
#include <functional>

using Kivra::ESEntryPointResult;
using Kivra::WalletAddressAuthResult;

namespace sandbox {
namespace {

constexpr std::size_t kMostNonces = 100;

constexpr const char *kOwner = "GuestId", *kOthers = "LaterGuestIds";

bool Holds(const Json& devices, std::int64_t number) {
  return std::ranges::find(devices, Json(number)) != devices.end();
}

bool IsLent(const Sessions::Session& session, const Kivra::ESEntryPointReq& request) {
  return session.LentKey != 0 && session.LentKey == request.GlobalSessionKey();
}

// Whether nobody plays this player at the moment, and no other device is about to.
bool IsFree(const Player& player, std::int64_t device, Sessions& sessions) {
  const Sessions::Session& session = sessions.Of(player);
  bool isLentToIt = session.LentTo == device && session.Key == session.LentKey;
  bool isExpected = !isLentToIt && session.ExpectedUntil > Now();
  return !isExpected && !sessions.IsOnline(player);
}

// Returns the number by which the client is known. After its first sign-in a client sends its player's number. A device
// that was lent a player and had to give them back is known by its own number again.
std::int64_t NumberOf(const Kivra::ESEntryPointReq& request, Caller& caller) {
  Player* player = caller.World.FindPlayer(request.AvatarId());
  if (!player) return request.AvatarId();
  const Sessions::Session& session = caller.Servers.Sessions.Of(*player);
  bool hadToGo = IsLent(session, request) && session.Key != session.LentKey;
  return hadToGo ? session.LentTo : request.AvatarId();
}

// Returns the player for a client that sends this number, which is a player's own or that of a guest's device. A player
// belongs to the first device that plays them, and that device always gets them back. Once both players belong to a
// device, a further device is lent a player who is away, if possible the same one as the last time. Returns nullptr if
// neither is away. If the servers are for one device only, a new number counts as that device's, too.
Player* PlayerFor(std::int64_t number, Caller& caller) {
  if (Player* player = caller.World.FindPlayer(number)) return player;
  auto& players = caller.World.Players;
  auto find = [&players](const std::function<bool(const Player&)>& condition) {
    auto found = std::ranges::find_if(players, condition);
    return found == players.end() ? nullptr : &*found;
  };
  auto isFree = [&](const Player& player) { return IsFree(player, number, caller.Servers.Sessions); };

  if (Player* own = find([=](auto& player) { return player.Account.value(kOwner, Json()) == number; })) return own;
  bool isAlone = caller.Servers.IsForOneDevice;
  auto isNew = [&](const Player& player) { return isAlone || (!player.Account.contains(kOwner) && isFree(player)); };
  if (Player* newOne = find(isNew)) {
    newOne->Account[kOwner] = number;
    caller.World.Keep();
    return newOne;
  }
  auto isKnown = [=](const Player& player) { return Holds(List(player.Account, kOthers), number); };
  if (Player* last = find([&](auto& player) { return isKnown(player) && isFree(player); })) return last;
  Player* away = find(isFree);
  if (!away) return nullptr;
  for (Player& player : players) {
    Json& others = player.Account[kOthers];
    if (others.is_null()) others = Json::array();
    if (auto before = std::ranges::find(others, Json(number)); before != others.end()) others.erase(before);
  }
  away->Account[kOthers].push_back(number);
  caller.World.Keep();
  return away;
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
        Servers& servers = caller.Servers;
        ack.SetResult(CheckClient<ESEntryPointResult>(request, caller));
        if (ack.Result() != ESEntryPointResult::Success) return ack;
        if (request.AvatarId() <= 0) {
          return caller.Refuse<Kivra::ESEntryPointAck>(ESEntryPointResult::BadAvatarId, "Nobody has such a number");
        }
        const std::int64_t number = NumberOf(request, caller);
        caller.Player = PlayerFor(number, caller);
        if (!caller.Player) {
          ack.SetResult(ESEntryPointResult::CannotFindServer);
          return ack;
        }
        caller.Player->Account["HasPerson"] = true;
        if (request.TownId() != 0 && !IsWayToTown(request.TownId(), caller)) {
          // This is not logged as a fault of the client, which cannot know who has no town.
          ack.SetResult(ESEntryPointResult::BadTownId);
          return ack;
        }
        Sessions::Session& session = caller.Session();
        std::int32_t& key = session.Key;
        std::string random = engine::SecureRandom(sizeof key);
        std::memcpy(&key, random.data(), sizeof key);
        key = (key & 0x7FFFFFFF) | 1;
        servers.Sessions.Expect(*caller.Player);
        bool isBeingLent = Holds(List(caller.Player->Account, kOthers), number);
        if (isBeingLent) session.LentTo = number;
        if (isBeingLent || IsLent(session, request)) session.LentKey = key;
        ack.SetDispatchServerIp("127.0.0.1");
        ack.SetDispatchServerPort(servers.DispatchPort);
        std::string images = fmt::format("http://127.0.0.1:{}/images/", servers.WebPort);
        ack.SetImageServerUrl(images);
        ack.SetImageDownloadUrl(images);
        ack.SetGameImageDownloadUrl(images);
        // A player has one number in the world, whatever device they are played on. The client uses it from now on.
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
