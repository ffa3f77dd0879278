#pragma once

#include "sandbox/Design.h"
#include "sandbox/Json.h"

#include <array>
#include <cstdint>
#include <functional>
#include <map>
#include <optional>
#include <random>
#include <string>
#include <string_view>
#include <vector>

namespace sandbox {

// Somebody who can sign in. Their state is the world's.
struct Player {
  // The number of their town too. It never changes, whoever plays them: a guest's device is known by the GuestId of
  // their account.
  std::int64_t Id() const { return Account.at("AvatarId"); }
  // An account without an avatar has to make one first.
  bool HasAvatar() const { return Account.at("HasAvatar"); }

  Json& Account;
  // An AvatarBag and a TownBag.
  Json& Bag;
  Json& Town;
};

// The world behind the servers: two players with their towns, guilds with theirs, and the town of the computer's
// people. It begins as the files of a folder say.
//
// The files hold the records that travel, as JSON with comments. Dates may be written from the moment on when a file is
// read, or from that day's beginning: "now", "now+00:05:00", "now-2.00:00:00", "today+1.00:00:00".
class World {
 public:
  static constexpr std::int64_t kNpcTown = -1;
  // The number of a guild's town lies below that, by the guild's own.
  static std::int64_t GuildTown(int guildId) { return kNpcTown - guildId; }

  struct Sources {
    // The folders with the world's files and with the design tables.
    std::string Folder, Tables;
    // A file of situations/ and a text, which are laid over the world's files in this order.
    std::string Situation, Patch;
    // Where the state is kept between starts, if anywhere.
    std::string Kept;
    // What the build has drawn for the world, beside its own images.
    std::string DrawnImages;
    // What chance begins with.
    unsigned Seed = 0;
    // The folder of the archives that clients download.
    std::string Archives;
  };
  explicit World(Sources sources);
  // What could not be kept until now is, if there is room by then.
  ~World() { KeepTheRest(); }
  World(const World&) = delete;

  // All that can change, under the names of the files. It is kept whole and read back whole, so what is to outlive the
  // servers stands in here and nowhere else. Entries are changed in place, never removed.
  std::map<std::string, Json> State;
  // The first is the one whom a guest plays, the second their neighbour.
  std::array<Player, 2> Players;
  sandbox::Design Design;
  // All chance comes from here (rules/Luck.h), and none from the clock.
  std::mt19937 Chance;
  // Operators.json: what the servers tell and ask everybody. It is never kept, but for what kSeasons names: that is in
  // State["Seasons"] since the world began, so that it ends one day.
  Json Operators;
  std::int32_t BundleVersion() const;

  Player* FindPlayer(std::int64_t avatarId);
  // A player's town is there once they have an avatar. Each of the folk has one, too.
  Json* FindTown(std::int64_t townId);
  // The town as this player finds it, with its owner as they are now.
  Json ShowTown(std::int64_t townId, const Player& visitor);

  // Another file of the world's folder, patched and with its dates set: "Visitor", "answers/Results". While somebody
  // edits it and it is unsound, it counts as it was before, and the log tells what is wrong.
  Json Read(const std::string& name) const;
  // The bytes of a file of images/, or of what was drawn in its place.
  std::optional<std::string> FindImage(std::string_view name) const;

  // Writes the state where it is kept, if it has changed: who only asks does not wait for the disk. When the device
  // refuses, the game goes on; that is logged once.
  void Keep();
  // Tries again after the device has refused. Often called, it does so every few seconds.
  void KeepTheRest(bool isAtTheEnd = true);
  // What was kept does not fit any more: it was put aside, and a new town has begun.
  bool HasBegunAnew() const { return hasBegunAnew_; }

 private:
  void Begin();
  void Resume();
  // All that was kept is checked here, before any of it counts. Leaves out what can begin anew, and tells how many
  // things that were; throws when the town cannot go on.
  int FitToWorld(Json& kept);
  // Whoever was kept before there was something of it gets the rest.
  void AddWhatEverybodyHas(Json& kept);
  void PutAside(const std::string& why);
  // What goes on of a file, with its dates not set yet.
  const Json& SoundOf(const std::string& name) const;
  // Throws when nobody could play with that text of a file.
  Json MakeSound(const std::string& name, const std::optional<std::string>& text) const;
  // What goes wrong with a file's content is told with its name.
  void InFile(const std::string& name, const std::function<void()>& action) const;
  // Throws, with the field, when the JSON does not fit the record.
  void Check(const std::string& name, const char* record, const Json& json) const;

  // A file's text as it was last read, and what goes on of it, with its dates not set yet.
  struct KnownFile {
    std::optional<std::string> Text;
    Json Sound;
  };

  Sources sources_;
  std::vector<Json> patches_;
  mutable std::map<std::string, KnownFile> files_;
  std::map<std::string, Json> kept_;  // the state as it was last written
  bool hasBegunAnew_ = false, hasComplained_ = false;
  // Since when there is something that the device did not take.
  std::optional<engine::DateTime> unkeptSince_;
};

}  // namespace sandbox
