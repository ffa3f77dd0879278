#pragma once

#include "engine/thrift/RecordType.h"
#include "sandbox/Mischief.h"

#include <cstdint>
#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

// A stand-in for the game's operators, on this machine only: the web server with the entry metadata, the asset archives
// and the entry point, the dispatch server and the town server, with a small world behind them. The servers have one
// thread of their own, so a client or a test can keep them in its process:
//
//   auto sandbox = Sandbox::Start();
//   ... play against sandbox->EntryMetaUrl() ...
//   EXPECT_THAT(sandbox->Complaints(), IsEmpty());
//
// It checks what it is sent; whatever is wrong stands in the log and in Complaints(). Requests are named by their type,
// as in "TSAccountAuthReq", what lies on the web by its file: "query" (the entry metadata), "Meta.json",
// "gamedata.ttrs".
//
// The world's files are in sandbox/world/, how the servers answer in sandbox/answers/.
class Sandbox {
 public:
  struct Options {
    // The folders with the world and with the archives. Empty: those of this checkout and of its build.
    std::string World, Archives;
    // 0 takes any port that is free.
    std::uint16_t WebPort = 0, DispatchPort = 0, TownPort = 0;
    // A file of world/situations/: "Village", "Newcomer", "BigTown". Empty: the world's files as they are.
    std::string Situation;
    // JSON that is laid over the world's files, each under its file's name (see README.md):
    //   R"({"Player": {"AvatarMoney": {"Coin": 0}}, "Town": {"FarmList": {"0": {"GrowAt": "now+00:00:10"}}}})"
    std::string Patch;
    // The file in which the world is kept between starts. Once it is there, it counts and not the world's files.
    std::string Kept;
    // What chance begins with: a test meets the same luck each time, and whoever plays brings another number.
    unsigned Seed = 0;
    // Only the game that keeps the servers can come. It finds its town again even when it has lost its preferences, and
    // with them its number; otherwise whoever brings a new one is a friend.
    bool IsForOneDevice = false;
  };
  // The number under which the second player signs in, which is that of his town too.
  static constexpr std::int64_t kNeighbour = 1000000000056780000;
  static constexpr int kAlways = 1 << 30;

  // Throws when the world cannot be read or a port is taken. The servers end with the object.
  static std::unique_ptr<Sandbox> Start(const Options& options);
  static std::unique_ptr<Sandbox> Start() { return Start({}); }
  // Whether there is such a file in world/situations/ of this checkout.
  static bool HasSituation(const std::string& name);
  ~Sandbox();
  Sandbox(const Sandbox&) = delete;

  // The one address that a client must know (GameConfig::Build::EntryMetaUrl).
  std::string EntryMetaUrl() const;
  // What the metadata and the entry point tell the client.
  std::string EntryUrl() const;
  std::string AssetUrl() const;
  std::uint16_t WebPort() const;
  std::uint16_t DispatchPort() const;
  std::uint16_t TownPort() const;

  // What was kept no longer fits, and a new town has begun. The log tells where the old one lies.
  bool HasBegunAnew() const;

  // The servers follow the engine's clock, and look at it every few milliseconds. Who has just turned it and cannot
  // wait has them do now what is due.
  void CatchUp();

  // What the clients did wrong, one line each.
  std::vector<std::string> Complaints() const;
  // How often this was asked for, and the last such request.
  int CountOf(std::string_view name) const;
  template <class Request>
  std::shared_ptr<const Request> Last() const {
    return std::static_pointer_cast<const Request>(LastOf(Request::kRecordType.ShortName()));
  }
  std::shared_ptr<const engine::thrift::Record> LastOf(std::string_view name) const;

  // Something goes wrong with the next answers to this, so many times:
  //
  //   sandbox->Misbehave("DSAccountAuthReq", {.Result = 1});           maintenance, say
  //   sandbox->Misbehave("AvatarTownLoginVisitReq", {.IsCut = true});  the line breaks in the middle of the answer
  //   sandbox->Misbehave("Meta.json", {.Status = 404}, Sandbox::kAlways);
  void Misbehave(const std::string& name, sandbox::Mischief mischief, int times = 1);
  // For all other requests this decides, given the type of the answer. It runs on the servers' thread.
  void Misbehave(sandbox::Mood mood);
  // Changes a value of the entry metadata: {"AppVersion", "99999"} asks for a newer client.
  void SetEntryMeta(const std::string& key, const std::string& value);
  // Where the archives of this checkout's build lie.
  static std::string ArchivesFolder();
  // Publishes archives with other game data under the next version.
  void RenewArchives();
  // Tells everybody on the town server, once or many times in a row.
  void Notify(const engine::thrift::Record& notification, int times = 1);
  // The neighbour, who need not be signed in, asks something in that town. Gives the answer's result.
  std::string AskAsNeighbour(const std::string& request, const std::string& fields, std::int64_t townId = kNeighbour);
  // The first player has paid for that offer outside the game.
  void Deliver(int saleItemRef);
  // Ends all connections to the dispatch server and the town server.
  void HangUp();

 private:
  struct Host;

  explicit Sandbox(std::unique_ptr<Host> servers);
  // On the servers' thread, and waits for it.
  void Run(const std::function<void()>& work) const;

  std::unique_ptr<Host> servers_;
};
