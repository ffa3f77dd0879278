#pragma once

#include "engine/platform/time/Clock.h"
#include "sandbox/Json.h"
#include "tests/sandbox/SandboxTest.h"
#include "tests/support/TemporaryFolder.h"

// A sandbox whose clock only the test advances, with clients that send each request as the test says.
class PlayTest : public SandboxTest {
 protected:
  using Json = sandbox::Json;

  struct Client {
    // Sends the request and returns its answer. Notifications that come before the answer are kept for TakeNews().
    Json Ask(const std::string& request, const std::string& fields = "{}") {
      Send(request, fields);
      for (;;) {
        auto record = Line->Receive();
        const auto& type = record->GetRecordType();
        if (type.role == engine::thrift::Role::Answer) return sandbox::FieldsOf(*record);
        news_.push_back({{"Type", type.ShortName()}, {"Fields", sandbox::FieldsOf(*record)}});
      }
    }
    void Send(const std::string& name, const std::string& fields) {
      Line->Send(*sandbox::MakeRecord(sandbox::TypeNamed(name), Json::parse(fields)));
    }
    // Returns all notifications since the last call.
    Json TakeNews() {
      Ask("AvatarQueryTimeReq");
      return std::exchange(news_, Json::array());
    }

    std::unique_ptr<ScriptedClient> Line;
    // The answer to the login.
    Json State;
    Json news_ = Json::array();
  };

  ~PlayTest() override {
    sandbox_ = nullptr;  // otherwise the clock would run on while the servers still follow it
    engine::Clock::RunByItself();
  }

  void Begin(const Sandbox::Options& options = {}) {
    sandbox_ = nullptr;
    engine::Clock::TurnByHand();
    sandbox_ = Sandbox::Start(options);
  }
  // Starts the servers with a world that they save for the next start.
  void BeginKept(const Sandbox::Options& options) {
    kept_ = options;
    kept_.Kept = folder_.Path() + "/World.json";
    Begin(kept_);
  }
  // Stops the servers, and starts others with the saved world this many seconds later.
  void StartAnew(double secondsLater) {
    sandbox_ = nullptr;
    engine::Clock::Turn(secondsLater);
    sandbox_ = Sandbox::Start(kept_);
    sandbox_->CatchUp();
  }
  void Pass(double seconds) {
    engine::Clock::Turn(seconds);
    sandbox_->CatchUp();
  }

  // Signs in and enters the town with this id, or the player's own if it is 0.
  Client Enter(std::int64_t device = kGuest, std::int64_t townId = 0, int guild = 0) {
    EnterAt(device);
    if (townId == 0) townId = avatarId_;
    ScriptedClient dispatch(sandbox_->DispatchPort());
    dispatch.Ask<Kivra::DSAccountAuthAck>(SignIn<Kivra::DSAccountAuthReq>());
    Kivra::DSTownBookingReq booking;
    booking.SetTownId(townId);
    dispatch.Ask<Kivra::DSTownBookingAck>(booking);

    Client client{std::make_unique<ScriptedClient>(sandbox_->TownPort())};
    client.Line->Ask<Kivra::TSAccountAuthAck>(SignIn<Kivra::TSAccountAuthReq>());
    auto visit = Visit(townId);
    visit.SetAssociationId(guild);
    client.State = client.Ask("AvatarTownLoginVisitReq", sandbox::FieldsOf(visit).dump());
    EXPECT_EQ(client.State["Result"], "Success") << client.State;
    return client;
  }

  // Returns whether `json` has everything that `pattern` names. An object in the pattern may stand for a list, with the
  // items' positions as its keys. null stands for a field that must be absent.
  static bool Holds(const Json& json, const Json& pattern) {
    if (!pattern.is_object()) return json == pattern;
    for (auto& [key, part] : pattern.items()) {
      Json::json_pointer path("/" + key);
      if (!Holds(json.contains(path) ? json[path] : Json(), part)) return false;
    }
    return true;
  }
  static void ExpectHolds(const Json& json, const std::string& pattern) {
    const Json parts = Json::parse(pattern);
    for (auto& [key, part] : parts.items()) {
      Json::json_pointer path("/" + key);
      Json found = json.contains(path) ? json[path] : Json();
      EXPECT_TRUE(Holds(found, part)) << key << " is " << found << "\nand not " << part;
    }
  }

  TemporaryFolder folder_;

 private:
  Sandbox::Options kept_;
};
