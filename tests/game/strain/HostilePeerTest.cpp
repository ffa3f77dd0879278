#include "engine/platform/time/Clock.h"
#include "engine/thrift/Json.h"
#include "engine/thrift/RecordType.h"
#include "game/characters/AvatarManager.h"
#include "game/core/GameManager.h"
#include "game/core/SceneTransitions.h"
#include "game/core/jobs/JobHelper.h"
#include "game/data/DataManager.h"
#include "game/data/player/MyAvatarData.h"
#include "game/net/NetworkManager.h"
#include "game/ui/framework/UIManager.h"
#include "sandbox/Json.h"
#include "schema/wire/Peer.h"
#include "tests/game/strain/Monkey.h"
#include "tests/support/BuildFolder.h"
#include "tests/support/game/StartedGame.h"

#include <cstdlib>
#include <limits>

namespace {

using engine::thrift::Kind;
using engine::thrift::RecordType;
using engine::thrift::Role;
using engine::thrift::ValueType;
using Json = nlohmann::ordered_json;

// Makes records of any type with random values, and with enough real ones to get past the client's first checks.
class Forger {
 public:
  explicit Forger(int seed) : chance_(seed) {}

  // Collects the numbers in `json` by the names of their fields. Forged fields of the same name get one of them now and
  // then.
  void Learn(const sandbox::Json& json, const std::string& field = {}) {
    if (json.is_number_integer()) known_[field].push_back(json);
    if (!json.is_structured()) return;
    for (const auto& [key, value] : json.items()) Learn(value, json.is_object() ? key : field);
  }
  void Meet(std::int64_t avatar) { avatars_.push_back(avatar); }

  std::shared_ptr<engine::thrift::Record> Forge(const RecordType& type) {
    auto record = type.Make();
    engine::thrift::FromJson(*record, Fields(type, 0));
    return record;
  }

 private:
  static constexpr int kDeepest = 5;

  template <class T>
  T OneOf(const std::vector<T>& all) {
    return all[chance_.Next(static_cast<int>(all.size()))];
  }

  Json Fields(const RecordType& type, int depth) {
    Json fields = Json::object();
    // Of a change, the client uses only the first member that is set, so mostly only one is set.
    bool isChoice = type.name.ends_with("ChangeBase") && type.fields.size() > 1 && chance_.Next(8) > 0 &&
                    type.fields[0].type.kind == Kind::Record;
    int chosen = isChoice ? chance_.Next(static_cast<int>(type.fields.size())) : -1;
    for (int i = 0; const auto& field : type.fields) {
      bool isThere = isChoice ? i++ == chosen : chance_.Next(8) > 0;
      if (isThere) fields[field.name] = Value(field.type, field.name, depth + 1);
    }
    return fields;
  }

  template <class Number>
  Json Whole(const std::string& field) {
    using Limits = std::numeric_limits<Number>;
    int draw = chance_.Next(10);
    if (sizeof(Number) == 8 && draw < 6 && !known_.contains(field)) return OneOf(avatars_);
    if (draw < 6 && known_.contains(field)) return static_cast<Number>(OneOf(known_[field]));
    if (draw < 8) return chance_.Next(6);
    return OneOf<Number>({static_cast<Number>(-1), 100, Limits::min(), Limits::max()});
  }

  Json Value(const ValueType& type, const std::string& field, int depth) {
    using Real = std::numeric_limits<float>;
    switch (type.kind) {
      case Kind::Bool:
        return chance_.Next(2) == 1;
      case Kind::Byte:
        return Whole<std::int8_t>(field);
      case Kind::UByte:
        return Whole<std::uint8_t>(field);
      case Kind::I16:
        return Whole<std::int16_t>(field);
      case Kind::I32:
        return Whole<std::int32_t>(field);
      case Kind::U32:
        return Whole<std::uint32_t>(field);
      case Kind::I64:
        return Whole<std::int64_t>(field);
      case Kind::Enum: {
        auto members = type.Names().members;
        // After a failure the client reads no more of the record, so most results are "Success".
        auto success = std::ranges::find_if(members, [](auto& member) { return member.name == "Success"; });
        if (success != members.end() && chance_.Next(4) > 0) return success->value;
        if (members.empty() || chance_.Next(6) == 0) return Whole<std::int32_t>("");
        return members[chance_.Next(static_cast<int>(members.size()))].value;
      }
      case Kind::Float:
      case Kind::Double:
        if (chance_.Next(2)) return chance_.Next(-200, 200) / 10.0;
        return OneOf<float>({Real::quiet_NaN(), Real::infinity(), -Real::infinity(), Real::max(), -1e9f, 9e5f, 0});
      case Kind::TimeSpan:
        return OneOf<std::string>({"00:00:00", "00:00:02", "-1.00:00:00", "10000000.00:00:00"});
      case Kind::DateTime:
        return OneOf<std::string>(
            {"0001-01-01T00:00:00", "2026-01-01T11:00:00", "2026-01-01T12:01:00", "9999-12-31T23:59:59"});
      case Kind::String:
        return OneOf<std::string>({"", "Wren", "{0}{1}{", "[ff0000][-][-]", "$Player.Name", "../..", "\xF0\x9F\n\xFF",
                                   std::string(2000, 'w')});
      case Kind::Record:
        return depth > kDeepest ? Json::object() : Fields(type.Record(), depth);
      case Kind::List: {
        Json list = Json::array();
        for (int i = depth > kDeepest ? 0 : chance_.Next(4); i > 0; i--) list += Value(type.Element(), field, depth);
        return list;
      }
      case Kind::Map: {
        Json map = Json::object();
        Json key = Value(type.Map().key, field, depth);
        map[key.is_string() ? key.get<std::string>() : key.dump()] = Value(type.Map().value, field, depth + 1);
        return map;
      }
    }
    return nullptr;
  }

  Random chance_;
  std::map<std::string, std::vector<std::int64_t>> known_;
  std::vector<std::int64_t> avatars_;
};

class HostilePeer : public Monkey {
 protected:
  static constexpr std::int64_t kStranger = 4242;

  void Begin() {
    for (const char* file :
         {"EveryPlayer", "EveryTown", "Player", "Town", "Neighbour", "Association", "Visitor", "situations/Village"}) {
      forger.Learn(sandbox::ReadJson(InBuildFolder(fmt::format("../../sandbox/world/{}.json", file))));
    }
    Arrive();
    for (std::int64_t avatar : {kStranger, kStranger, kStranger, Me().ID}) forger.Meet(avatar);
    for (const auto& [type, handler] : NetworkManager::Instance().MessageHandlers) {
      if (type->role != Role::Answer) handled[type->name] = type;
    }
    ASSERT_GT(handled.size(), 50u);
  }

  // Closes all screens, because many jobs wait while one is open. Brings the stranger into the town, because the client
  // ignores peers who are not there.
  void ClearTheWay() {
    UIManager::Instance().ChangeToBasicState();
    if (AvatarManager::Instance().Avatars.Find(kStranger)) return;
    Kivra::PositionSpawnRoute arrival;
    engine::thrift::FromJson(arrival,
                             Json::parse(R"({"SyncId": 1, "TownRef": 1, "CurPos": {"X": -9, "Y": 0}, "PeerInfo":
        {"Nickname": "Burr", "Gender": "Female", "LevelPoint": 12, "Outfit": {"HairRef": 100009, "FaceRef": 5,
         "BodyRef": 110004, "HairColorRef": 5, "SkinColorRef": 3, "EquipRefList": [100009, 5, 110004]}}})"));
    arrival.SetActorId(kStranger);
    servers->Notify(arrival);
    WaitUntil([] { return AvatarManager::Instance().Avatars.Find(kStranger) != nullptr; });
  }

  // Sends the forged message, and waits until the client's handler has been called.
  void Deliver(const engine::thrift::Record& forgery) {
    auto& handler = NetworkManager::Instance().MessageHandlers.at(&forgery.GetRecordType());
    auto real = handler;
    bool hasArrived = false;
    handler = [&](const auto& record, const auto& userData) {
      hasArrived = true;
      real(record, userData);
    };
    servers->Notify(forgery);
    for (int frames = 0; frames < 10 && !hasArrived; frames++) StartedGame::Frame();
    handler = real;
    EXPECT_TRUE(hasArrived) << forgery.GetRecordType().name;
  }

  // Waits for the jobs that a handler has queued. Returns false if the player has been sent away instead.
  bool WorkOff() {
    auto isDone = std::make_shared<bool>();
    JobHelper::Push([isDone] { *isDone = true; });
    for (int frames = 0; frames < 100 && !*isDone && IsAtHome(); frames++) {
      if (frames > 2) engine::Clock::Turn(0.25);
      StartedGame::Frame();
    }
    EXPECT_TRUE(*isDone || !IsAtHome()) << "The game's jobs stand still";
    return *isDone && IsAtHome();
  }

  static bool IsAtHome() {
    return GameManager::IsTownActive() && !SceneHelper::FindSceneTransition() &&
           !NetworkManager::Instance().IsOffline(TSocketType::TS);
  }

  Forger forger{seed};
  std::map<std::string_view, const RecordType*> handled;  // the messages that the client handles, by their names
};

// Forged messages neither crash nor hang the client. KIVRA_FORGERIES sets how many of each kind are sent. KIVRA_FORGED
// limits the test to the kinds with this text in their names.
TEST_F(HostilePeer, CannotBringTheClientDown) {
  Begin();
  const int forgeries = FromEnvironment("KIVRA_FORGERIES", 6);
  for (const auto& [name, type] : handled) {
    if (const char* only = std::getenv("KIVRA_FORGED"); only && name.find(only) == name.npos) continue;
    engine::Log("forged: {}", name);
    // Some kinds of message end the session each time, so the number of sign-ins is limited.
    for (int left = forgeries, signIns = 1 + forgeries / 50; left > 0 && signIns > 0; left--) {
      ClearTheWay();
      // Some messages are only handled by an open screen.
      if (left % 2) OpenAScreen();
      Deliver(*forger.Forge(*type));
      if (WorkOff()) continue;
      SignInAgain();
      signIns--;
    }
  }
  Pass(5);
  SignInAgain();
  TakeComplaints();
}

// The same for messages that arrive between two towns, when the client knows of no town.
TEST_F(HostilePeer, CannotBringTheClientDownBetweenTwoTowns) {
  Begin();
  for (std::int64_t town : {Sandbox::kNeighbour, Me().HomeTownID}) {
    UIManager::Instance().ChangeToBasicState();
    SceneHelper::LeaveTown(town, false);
    WaitUntil([] { return !DataManager::Instance().Town; }, 60);
    for (const auto& [name, type] : handled) {
      bool endsSession = name.find("TSAccount") != name.npos || name.ends_with("ForceDownLine");
      for (int left = endsSession ? 0 : 6; left > 0; left--) servers->Notify(*forger.Forge(*type));
    }
    WaitUntil([] { return IsAtHome(); }, 60);
    Pass(5);
  }
  TakeComplaints();
}

}  // namespace
