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

// A player who can sign in. The references lead into the world's state.
struct Player {
  // Returns the number of the player, which is also that of their town. It never changes, whoever plays them: a guest's
  // device is known by the GuestId of the account.
  std::int64_t Id() const { return Account.at("AvatarId"); }
  // Whether the player has made their avatar. They have to do that before they can play.
  bool HasAvatar() const { return Account.at("HasAvatar"); }

  Json& Account;
  // The fields of the records AvatarBag and TownBag.
  Json& Bag;
  Json& Town;
};

// The world behind the servers: two players, the guilds and the townsfolk, all with their towns. A new world is read
// from the files of a folder.
//
// The files hold records as the servers send them, as JSON with comments. Dates may be written relative to the moment
// when the file is read, or to the beginning of that day: "now", "now+00:05:00", "now-2.00:00:00", "today+1.00:00:00".
class World {
 public:
  static constexpr std::int64_t kNpcTown = -1;
  // Returns the number of a guild's town. These numbers lie below kNpcTown.
  static std::int64_t GuildTown(int guildId) { return kNpcTown - guildId; }

  struct Sources {
    // The folders with the world's files and with the design tables.
    std::string Folder, Tables;
    // The name of a file in situations/, and a text. Both are patches of the world's files, applied in this order.
    std::string Situation, Patch;
    // The file in which the state is kept between starts. If empty, the state is not kept.
    std::string Kept;
    // The folder with the images that the build has drawn for the world, in addition to its own images.
    std::string DrawnImages;
    // The seed of all random numbers.
    unsigned Seed = 0;
    // The folder of the archives that clients download.
    std::string Archives;
  };
  explicit World(Sources sources);
  // Writes the state if that has failed before.
  ~World() { KeepTheRest(); }
  World(const World&) = delete;

  // Everything that can change, in named parts. It is written to disk and read back as a whole, so anything that has to
  // survive a restart of the servers must be in here. Entries are changed in place, never removed.
  std::map<std::string, Json> State;
  // First the player whom a guest plays, then their neighbour.
  std::array<Player, 2> Players;
  sandbox::Design Design;
  // Makes all random numbers (rules/Luck.h). The clock does not seed it.
  std::mt19937 Chance;
  // The content of Operators.json: what the servers tell and ask everybody. It is not kept, except for the fields in
  // kSeasons: they are copied to State["Seasons"] when the world begins, so that a season really ends one day.
  Json Operators;
  std::int32_t BundleVersion() const;

  Player* FindPlayer(std::int64_t avatarId);
  // Returns a town, or nullptr if there is none. A player has a town once they have an avatar. Each of the townsfolk
  // has one, too.
  Json* FindTown(std::int64_t townId);
  // Returns the town as `visitor` sees it, with its owner as they are now.
  Json ShowTown(std::int64_t townId, const Player& visitor);

  // Returns another file of the world's folder, such as "Visitor" or "answers/Results", patched and with its dates set.
  // If the file was edited while the servers run and is invalid now, its last valid content is returned, and the log
  // tells what is wrong.
  Json Read(const std::string& name) const;
  // Returns the bytes of a file in images/, or of the image that the build has drawn for it. Empty optional if there is
  // neither.
  std::optional<std::string> FindImage(std::string_view name) const;

  // Writes the state to its file if it has changed, so that requests which change nothing do not wait for the disk. If
  // writing fails, the game goes on, and the first failure is logged.
  void Keep();
  // Tries again if writing the state has failed: at once if `isAtTheEnd`, else only every few seconds.
  void KeepTheRest(bool isAtTheEnd = true);
  // Whether the kept state could not be used any more. It was put aside then, and a new town has begun.
  bool HasBegunAnew() const { return hasBegunAnew_; }

 private:
  void Begin();
  void Resume();
  // Checks the kept state before it is used. Removes invalid parts that the world can do without, and returns their
  // number. Throws if the town cannot go on.
  int FitToWorld(Json& kept);
  // Adds what every player and every town has in a new world, and the kept ones lack.
  void AddWhatEverybodyHas(Json& kept);
  void PutAside(const std::string& why);
  // Returns the last valid content of a file, before its dates are set.
  const Json& SoundOf(const std::string& name) const;
  // Returns the patched content of a file with this text. Throws if it is invalid.
  Json MakeSound(const std::string& name, const std::optional<std::string>& text) const;
  // Runs `action`. If it throws, the error is thrown on with the name of the file.
  void InFile(const std::string& name, const std::function<void()>& action) const;
  // Throws if the JSON does not fit the record. The error names the field.
  void Check(const std::string& name, const char* record, const Json& json) const;

  // A file's text as it was last read, and its last valid content, before its dates are set.
  struct KnownFile {
    std::optional<std::string> Text;
    Json Sound;
  };

  Sources sources_;
  std::vector<Json> patches_;
  mutable std::map<std::string, KnownFile> files_;
  std::map<std::string, Json> kept_;  // the state as it was last written
  bool hasBegunAnew_ = false, hasComplained_ = false;
  // When writing the state has failed. Empty optional if everything is written.
  std::optional<engine::DateTime> unkeptSince_;
};

}  // namespace sandbox
