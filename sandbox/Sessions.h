#pragma once

#include "sandbox/Json.h"

#include <cstdint>
#include <map>
#include <memory>
#include <optional>

namespace engine::thrift {
class Record;
}

namespace sandbox {

class GameConnection;
struct Player;

// The players who have signed in, and the towns in which they are.
class Sessions {
 public:
  struct Session {
    // The session key that the entry point has given out last.
    std::int32_t Key = 0;
    // Until then the player is expected at the town server, on the way from the entry point or from another town.
    engine::DateTime ExpectedUntil;
    // The device that plays this player while their own device is away, and the session key that it got.
    std::int64_t LentTo = 0;
    std::int32_t LentKey = 0;
    // The town where the dispatch server has booked a place for the player, and the town where the player is.
    std::optional<std::int64_t> BookedTown, Town;
    // Changes whenever the player enters or leaves a town. No number comes twice, even after a restart of the servers.
    int Visit = 0;
    // Whether the player has the town on their screen.
    bool IsWatching = false;
    // The player with whom this one talks in private, or nullptr.
    const Player* Partner = nullptr;
    // Changes whenever the masters are set to work, which cancels the work that was planned for them before.
    int MastersShift = 0;
    std::weak_ptr<GameConnection> Connection;
  };

  Session& Of(const Player& player) { return sessions_[&player]; }
  bool IsOnline(const Player& player);

  void Expect(const Player& player);
  // Called when a player signs in to the town server on this connection. Returns false if the player was still on
  // another connection: that one ends, and this one is not taken either.
  bool TakeOver(const Player& player, GameConnection& connection);
  // Moves the player into the town. They and the players who are there are told of each other.
  void Enter(const Player& player, std::int64_t townId);
  void Leave(const Player& player);

  // The two players talk in private until one of them ends it, enters another town or is gone. The other one is told of
  // the end.
  void BeginTalk(const Player& player, const Player& partner);
  void EndTalk(const Player& player);

  void Send(const Player& player, const engine::thrift::Record& record);
  // Sends the record to all players who have that town on their screens.
  void SendToWatching(std::int64_t townId, const engine::thrift::Record& record);
  // Whether any player has that town on their screen, except for `except`.
  bool IsWatched(std::int64_t townId, const Player* except = nullptr) const;
  void SendToOthers(const Player& player, std::int64_t townId, const engine::thrift::Record& record);

 private:
  void LeaveTown(const Player& player);

  std::map<const Player*, Session> sessions_;
  int visits_ = static_cast<int>((Now() - engine::DateTime(2020, 1, 1)).TotalSeconds());
};

}  // namespace sandbox
