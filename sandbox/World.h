#pragma once

#include "engine/platform/DateTime.h"

#include <cstdint>
#include <memory>
#include <nlohmann/json.hpp>
#include <string>
#include <string_view>

namespace Kivra {
class AssociationBag;
class AvatarBag;
class Maintenance;
class TownBag;
}  // namespace Kivra

namespace engine::thrift {
class Record;
}

namespace sandbox {

// The world behind the servers: one player with one town. It begins as the files of a folder say, and what the player
// does there lasts as long as the sandbox.
//
// The files hold the records that travel, as JSON with comments. Dates may be written from the moment on when the
// sandbox starts, or from that day's beginning: "now", "now+00:05:00", "now-2.00:00:00", "today+1.00:00:00".
class World {
 public:
  explicit World(const std::string& folder, const std::string& patch = "");

  // The servers' clock is the engine's, which a test turns by hand. It shows UTC.
  static engine::DateTime Now();

  // Whoever signs in plays this player.
  std::int64_t AvatarId = 0;
  // An account without an avatar has to make one first.
  bool HasAvatar = true;
  std::shared_ptr<Kivra::AvatarBag> Player;
  std::shared_ptr<Kivra::AssociationBag> Association;

  // The player's own has the player's number, and is there once they have an avatar. -1 is the town of the computer's
  // people.
  std::shared_ptr<Kivra::TownBag> FindTown(std::int64_t townId) const;

  // What is always answered to this request, as a file in answers/ says. None when there is no such file.
  std::shared_ptr<engine::thrift::Record> FindAnswer(std::string_view request) const;

  // Operators.json: what the servers tell and ask everybody.
  nlohmann::ordered_json EntryMeta;
  std::string SignInSuffix;
  std::string ShardName;
  std::int32_t Protocol = 0, Revision = 0, TutorialVersion = 0;
  std::int32_t BundleVersion() const;

 private:
  void Read(const std::string& file, engine::thrift::Record& record) const;

  std::string folder_;
  nlohmann::ordered_json patch_;
  engine::DateTime start_ = Now();
  std::shared_ptr<Kivra::TownBag> town_, npcTown_;
};

}  // namespace sandbox
