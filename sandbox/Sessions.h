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

// Who has signed in, and who is in which town.
class Sessions {
 public:
  struct Session {
    // What the entry point handed out last.
    std::int32_t Key = 0;
    // On their way from there, or from another town.
    engine::DateTime ExpectedUntil;
    // A device that plays them while their own is away, and what it was handed out.
    std::int64_t LentTo = 0;
    std::int32_t LentKey = 0;
    // Where the dispatch server has booked a place, and where the player is.
    std::optional<std::int64_t> BookedTown, Town;
    // Another one whenever the player enters or leaves a town, and never one from before a new start.
    int Visit = 0;
    // Whether the town is on their screen.
    bool IsWatching = false;
    // With whom they talk in private.
    const Player* Partner = nullptr;
    // Changes whenever the masters are set to work, which ends what was planned for them.
    int MastersShift = 0;
    std::weak_ptr<GameConnection> Connection;
  };

  Session& Of(const Player& player) { return sessions_[&player]; }
  bool IsOnline(const Player& player);

  void Expect(const Player& player);
  // The player is on this connection to the town server from now on. False when they still were on another, which ends.
  bool TakeOver(const Player& player, GameConnection& connection);
  // Those who are there and the one who comes learn of each other.
  void Enter(const Player& player, std::int64_t townId);
  void Leave(const Player& player);

  // The two talk in private until one of them ends it, enters another town or is gone. The other one is told.
  void BeginTalk(const Player& player, const Player& partner);
  void EndTalk(const Player& player);

  void Send(const Player& player, const engine::thrift::Record& record);
  // To all who have that town on their screens.
  void SendToWatching(std::int64_t townId, const engine::thrift::Record& record);
  // Whether anybody has, the one excepted.
  bool IsWatched(std::int64_t townId, const Player* except = nullptr) const;
  void SendToOthers(const Player& player, std::int64_t townId, const engine::thrift::Record& record);

 private:
  void LeaveTown(const Player& player);

  std::map<const Player*, Session> sessions_;
  int visits_ = static_cast<int>((Now() - engine::DateTime(2020, 1, 1)).TotalSeconds());
};

}  // namespace sandbox
