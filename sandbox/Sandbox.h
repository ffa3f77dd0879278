#pragma once

#include "engine/thrift/RecordType.h"
#include "sandbox/Mischief.h"

#include <cstdint>
#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

// A stand-in for the game's servers, on this machine only: the web server with the entry metadata, the asset archives
// and the entry point, the dispatch server and the town server, with a small world behind them. They run on one thread
// of their own, so a client or a test can have them in its process:
//
//   auto sandbox = Sandbox::Start();
//   ... play against sandbox->EntryMetaUrl() ...
//   EXPECT_THAT(sandbox->Complaints(), IsEmpty());
//
// The servers check what they are sent. Whatever is wrong with it is logged and listed in Complaints(). Requests are
// named by their type, as in "TSAccountAuthReq", and what lies on the web by its file: "query" (the entry metadata),
// "Meta.json", "gamedata.ttrs".
//
// The files of the world are in sandbox/world/, the code of the answers in sandbox/answers/.
class Sandbox {
 public:
  struct Options {
    // The folders with the world and with the archives. If empty, those of this checkout and of its build are used.
    std::string World, Archives;
    // 0 takes any free port.
    std::uint16_t WebPort = 0, DispatchPort = 0, TownPort = 0;
    // The name of a file in world/situations/, such as "Village", "Newcomer" or "BigTown". If empty, the world's files
    // are used as they are.
    std::string Situation;
    // JSON that patches the world's files, each under its file's name (see README.md):
    //   R"({"Player": {"AvatarMoney": {"Coin": 0}}, "Town": {"FarmList": {"0": {"GrowAt": "now+00:00:10"}}}})"
    std::string Patch;
    // The file in which the world is kept between starts. Once it exists, the world is read from it and not from the
    // world's files.
    std::string Kept;
    // The seed of all random numbers. With 0, a test has the same luck each time; the game uses a random seed.
    unsigned Seed = 0;
    // Whether only the game that runs the servers can sign in. It then finds its town again even if it has lost its
    // preferences, and its number with them. Otherwise a new number counts as another player.
    bool IsForOneDevice = false;
  };
  // The number under which the second player signs in. It is also the number of his town.
  static constexpr std::int64_t kNeighbour = 1000000000056780000;
  static constexpr int kAlways = 1 << 30;

  // Throws if the world cannot be read or a port is taken. The servers end when the object is destroyed.
  static std::unique_ptr<Sandbox> Start(const Options& options);
  static std::unique_ptr<Sandbox> Start() { return Start({}); }
  // Whether world/situations/ of this checkout has a file of this name.
  static bool HasSituation(const std::string& name);
  ~Sandbox();
  Sandbox(const Sandbox&) = delete;

  // The only address that a client must know (GameConfig::Build::EntryMetaUrl).
  std::string EntryMetaUrl() const;
  // The addresses and ports that a client learns from the metadata and the entry point.
  std::string EntryUrl() const;
  std::string AssetUrl() const;
  std::uint16_t WebPort() const;
  std::uint16_t DispatchPort() const;
  std::uint16_t TownPort() const;

  // Whether the kept world could not be used any more and a new town has begun. The log tells where the old one is.
  bool HasBegunAnew() const;

  // Makes the servers do now what is due. They follow the engine's clock, but look at it only every few milliseconds.
  // Call this after turning the clock if you cannot wait.
  void CatchUp();

  // What the clients did wrong, one line each.
  std::vector<std::string> Complaints() const;
  // How often this request or file was asked for, and the last such request, or nullptr.
  int CountOf(std::string_view name) const;
  template <class Request>
  std::shared_ptr<const Request> Last() const {
    return std::static_pointer_cast<const Request>(LastOf(Request::kRecordType.ShortName()));
  }
  std::shared_ptr<const engine::thrift::Record> LastOf(std::string_view name) const;

  // Makes the next `times` answers to this request or file go wrong:
  //
  //   sandbox->Misbehave("DSAccountAuthReq", {.Result = 1});           maintenance, say
  //   sandbox->Misbehave("AvatarTownLoginVisitReq", {.IsCut = true});  the line breaks in the middle of the answer
  //   sandbox->Misbehave("Meta.json", {.Status = 404}, Sandbox::kAlways);
  void Misbehave(const std::string& name, sandbox::Mischief mischief, int times = 1);
  // `mood` decides what goes wrong with the answers that the function above leaves alone. It gets the type of the
  // answer, and runs on the servers' thread.
  void Misbehave(sandbox::Mood mood);
  // Changes a value of the entry metadata. "AppVersion" with "99999" makes the servers ask for a newer client.
  void SetEntryMeta(const std::string& key, const std::string& value);
  // Returns the folder with the archives of this checkout's build.
  static std::string ArchivesFolder();
  // Publishes archives with other game data under the next version.
  void RenewArchives();
  // Sends the notification to every client of the town server, `times` times in a row.
  void Notify(const engine::thrift::Record& notification, int times = 1);
  // Makes the neighbour send a request in that town; he need not be signed in. Returns the result of the answer.
  std::string AskAsNeighbour(const std::string& request, const std::string& fields, std::int64_t townId = kNeighbour);
  // Delivers this offer to the first player, as after a payment outside the game.
  void Deliver(int saleItemRef);
  // Ends all connections to the dispatch server and the town server.
  void HangUp();

 private:
  struct Host;

  explicit Sandbox(std::unique_ptr<Host> servers);
  // Runs `work` on the servers' thread and waits for its end.
  void Run(const std::function<void()>& work) const;

  std::unique_ptr<Host> servers_;
};
