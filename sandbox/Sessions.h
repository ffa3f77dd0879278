#pragma once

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
    // Where the dispatch server has booked a place, and where the player is.
    std::optional<std::int64_t> BookedTown, Town;
    // Changes whenever the player enters or leaves a town.
    int Visit = 0;
    // Changes whenever the masters are set to work, which ends what was planned for them.
    int MastersShift = 0;
    std::weak_ptr<GameConnection> Connection;
  };

  Session& Of(const Player& player) { return sessions_[&player]; }
  bool IsOnline(const Player& player);

  // The player is on this connection to the town server from now on. False when they still were on another, which ends.
  bool TakeOver(const Player& player, GameConnection& connection);
  // Those who are there and the one who comes learn of each other.
  void Enter(const Player& player, std::int64_t townId);
  void Leave(const Player& player);

  void Send(const Player& player, const engine::thrift::Record& record);
  void SendToOthers(const Player& player, std::int64_t townId, const engine::thrift::Record& record);

 private:
  void LeaveTown(const Player& player);

  std::map<const Player*, Session> sessions_;
};

}  // namespace sandbox
