/*
 * Runs the web, dispatch and town servers on one thread around one shared state. Start() builds
 * the Host, which opens the three listeners and then starts the thread. From then on the state
 * belongs to that thread: methods that change it, or read what changes, hand their work over with
 * Run() and wait for it. Ports, addresses and HasBegunAnew() are read directly. Destroying the
 * Sandbox stops the thread first and then takes down the connections and the state behind them.
 */
#include "sandbox/Sandbox.h"

#include "engine/platform/files/Files.h"
#include "sandbox/GameConnection.h"
#include "sandbox/Servers.h"
#include "sandbox/WebServer.h"
#include "sandbox/rules/Deliveries.h"

#include <asio/io_context.hpp>
#include <asio/post.hpp>

#include <filesystem>
#include <future>
#include <stdexcept>
#include <thread>

namespace fs = std::filesystem;

namespace {

// Returns the folder of this name beside the program or beside one of the folders above it, because programs are built
// below the checkout.
std::string FindFolder(const char* name) {
  fs::path folder = fs::read_symlink("/proc/self/exe").parent_path();
  for (; !fs::exists(folder / name); folder = folder.parent_path()) {
    // The root is its own parent, so the climb ends there.
    if (folder == folder.parent_path()) throw std::runtime_error(std::string("There is no folder ") + name);
  }
  return folder / name;
}

}  // namespace

struct Sandbox::Host {
  explicit Host(const Options& options)
      : Shared({options.World.empty() ? FindFolder("sandbox/world") : options.World, FindFolder("assets/data"),
                options.Situation, options.Patch, options.Kept, FindFolder("sandbox/images"), options.Seed,
                options.Archives.empty() ? ArchivesFolder() : options.Archives}),
        Web(Shared),
        AnswerWeb([this](const sandbox::WebRequest& request) { return Web.Answer(request); }),
        WebClients(
            Context, options.WebPort,
            [this](auto socket) { return std::make_shared<sandbox::WebConnection>(std::move(socket), AnswerWeb); }),
        DispatchClients(Context, options.DispatchPort, Welcome(Shared.Dispatch)),
        TownClients(Context, options.TownPort, Welcome(Shared.Town)) {
    // Port 0 in the options means any free one, so the real numbers are read back from the
    // listeners.
    Shared.WebPort = WebClients.Port();
    Shared.DispatchPort = DispatchClients.Port();
    Shared.TownPort = TownClients.Port();
    Shared.IsForOneDevice = options.IsForOneDevice;
    // The first look happens on the calling thread, which has the state to itself until the next
    // line. The watch is on unless the world's files turn it off.
    if (Shared.World.Operators.value("WatchesClock", true)) WatchClock();
    Thread = std::thread([this] { Context.run(); });
  }
  ~Host() {
    // Lets a handler that is running finish and starts no other. The join must come before the
    // members go, because that handler uses them.
    Context.stop();
    Thread.join();
  }

  void WatchClock() {
    Shared.CatchUp();
    // Set only after the work, so looks do not overlap. The timer follows the steady clock and not
    // the engine's, so it goes on ticking when a test holds that one still.
    Glance.expires_after(std::chrono::milliseconds(10));
    Glance.async_wait([this](const std::error_code& error) {
      if (!error) WatchClock();
    });
  }

  sandbox::Listener::Welcome Welcome(const sandbox::Answers& answers) {
    // The answers are kept by reference and must outlive the listener, as the members of Shared
    // do.
    return [this, &answers](auto socket) {
      return std::make_shared<sandbox::GameConnection>(std::move(socket), Shared, answers);
    };
  }

  sandbox::Servers Shared;
  sandbox::WebServer Web;
  sandbox::WebConnection::Handler AnswerWeb;
  // Declared after everything that the connections use, so that the context and its connections are destroyed before
  // that.
  asio::io_context Context{1};
  sandbox::Listener WebClients, DispatchClients, TownClients;
  asio::steady_timer Glance{Context};
  std::thread Thread;
};

std::unique_ptr<Sandbox> Sandbox::Start(const Options& options) {
  return std::unique_ptr<Sandbox>(new Sandbox(std::make_unique<Host>(options)));
}

bool Sandbox::HasSituation(const std::string& name) {
  return engine::Files::Exists(engine::Files::Join(FindFolder("sandbox/world") + "/situations", name + ".json"));
}

std::string Sandbox::ArchivesFolder() { return FindFolder("sandbox/archives"); }

Sandbox::Sandbox(std::unique_ptr<Host> servers) : servers_(std::move(servers)) {}
// Defined here because unique_ptr needs the whole Host to delete it.
Sandbox::~Sandbox() = default;

// Waits until the work is done, so the work may capture locals by reference. An exception in it
// comes out of get() on the calling thread. This must not be called on the servers' thread, such
// as from a Mood: it would wait for itself.
void Sandbox::Run(const std::function<void()>& work) const {
  std::packaged_task<void()> task(work);
  asio::post(servers_->Context, [&task] { task(); });
  task.get_future().get();
}

std::string Sandbox::EntryMetaUrl() const { return servers_->Web.MetaUrl(); }
std::string Sandbox::EntryUrl() const { return servers_->Web.EntryUrl(); }
std::string Sandbox::AssetUrl() const { return servers_->Web.AssetUrl(); }
std::uint16_t Sandbox::WebPort() const { return servers_->Shared.WebPort; }
std::uint16_t Sandbox::DispatchPort() const { return servers_->Shared.DispatchPort; }
std::uint16_t Sandbox::TownPort() const { return servers_->Shared.TownPort; }

bool Sandbox::HasBegunAnew() const { return servers_->Shared.World.HasBegunAnew(); }

void Sandbox::CatchUp() {
  Run([&] { servers_->Shared.CatchUp(); });
}

std::vector<std::string> Sandbox::Complaints() const {
  std::vector<std::string> complaints;
  // Copied on the servers' thread, since the journal returns a reference to a list that can still
  // grow.
  Run([&] { complaints = servers_->Shared.Journal.Complaints(); });
  return complaints;
}

int Sandbox::CountOf(std::string_view name) const {
  int count = 0;
  Run([&] { count = servers_->Shared.Journal.CountOf(name); });
  return count;
}

std::shared_ptr<const engine::thrift::Record> Sandbox::LastOf(std::string_view name) const {
  std::shared_ptr<const engine::thrift::Record> last;
  Run([&] { last = servers_->Shared.Journal.LastOf(name); });
  return last;
}

void Sandbox::Misbehave(const std::string& name, sandbox::Mischief mischief, int times) {
  Run([&] { servers_->Shared.Misbehave(name, std::move(mischief), times); });
}

void Sandbox::Misbehave(sandbox::Mood mood) {
  Run([&] { servers_->Shared.Mood = std::move(mood); });
}

void Sandbox::SetEntryMeta(const std::string& key, const std::string& value) {
  Run([&] { servers_->Shared.World.Operators["EntryMeta"][key] = value; });
}

void Sandbox::RenewArchives() {
  Run([&] {
    sandbox::World& world = servers_->Shared.World;
    // Version 7 becomes "8". All of this is one piece of work on the servers' thread, so no
    // request is answered between the new archives and the metadata that names them.
    std::string version = std::to_string(world.BundleVersion() + 1);
    servers_->Shared.Archives.Renew(version);
    world.Operators["EntryMeta"]["BundleVersion"] = version;
  });
}

void Sandbox::Notify(const engine::thrift::Record& notification, int times) {
  Run([&] {
    std::string frame = sandbox::Frame(notification), frames;
    for (int i = 0; i < times; i++) frames += frame;
    for (auto& client : servers_->TownClients.Connections()) client->Send(frames);
  });
}

std::string Sandbox::AskAsNeighbour(const std::string& request, const std::string& fields, std::int64_t townId) {
  using namespace sandbox;
  const auto& type = TypeNamed(request);
  const Answers::Answer* answer = servers_->Shared.Town.Find(type);
  // There is no Caller here, so only an answer that has a Work can be run.
  if (!answer || !answer->Work) throw std::logic_error(request + " is nothing that the neighbour could ask");
  std::string result;
  Run([&] {
    Act act(servers_->Shared, servers_->Shared.World.Players[1], townId);
    // Fields that do not parse or fit throw here, and Run() passes that on to whoever asked.
    act.Request = FieldsOf(*MakeRecord(type, Json::parse(fields)));
    result = FieldsOf(*act.Run(answer->Work, &AnswerTypeOf(type))).value("Result", "");
    act.Announce();
  });
  return result;
}

void Sandbox::Deliver(int saleItemRef) {
  using namespace sandbox;
  Run([&] {
    Player& player = servers_->Shared.World.Players[0];
    Act act(servers_->Shared, player, player.Id());
    // The namespace is needed: a bare Deliver would find this method instead.
    act.Run([saleItemRef](Act& delivery) { sandbox::Deliver(delivery, saleItemRef); });
    act.Announce();
  });
}

void Sandbox::HangUp() {
  Run([&] {
    for (auto* clients : {&servers_->DispatchClients, &servers_->TownClients}) {
      for (auto& client : clients->Connections()) client->Close();
    }
  });
}
