#include "sandbox/World.h"

#include "engine/platform/Clock.h"
#include "engine/platform/Files.h"
#include "engine/thrift/Json.h"
#include "engine/thrift/RecordType.h"
#include "schema/Registry.h"
#include "schema/wire/Association.h"
#include "schema/wire/Attendance.h"
#include "schema/wire/AvatarBag.h"
#include "schema/wire/AvatarRegistration.h"
#include "schema/wire/Fame.h"
#include "schema/wire/Level.h"
#include "schema/wire/Town.h"
#include "schema/wire/TownBag.h"

#include <fmt/format.h>

#include <stdexcept>

using Json = nlohmann::ordered_json;

namespace sandbox {
namespace {

constexpr std::int64_t kNpcTown = -1;

Json ReadJson(const std::string& file) {
  auto text = engine::Files::Read(file);
  if (!text) throw std::runtime_error(file + " is missing");
  try {
    return Json::parse(*text, nullptr, true, true);
  } catch (const std::exception& error) {
    throw std::runtime_error(file + ": " + error.what());
  }
}

std::string DateText(engine::DateTime date) {
  return fmt::format("{:04}-{:02}-{:02}T{:02}:{:02}:{:02}", date.Year(), date.Month(), date.Day(), date.Hour(),
                     date.Minute(), date.Second());
}

// "now+00:05:00" becomes the date that it means at the start.
void SetDates(Json& json, engine::DateTime start) {
  if (json.is_structured()) {
    for (auto& part : json) SetDates(part, start);
  }
  if (!json.is_string()) return;
  const auto& text = json.get_ref<const std::string&>();
  std::size_t length = text.starts_with("now") ? 3 : text.starts_with("today") ? 5 : 0;
  if (length == 0 || (text.size() > length && text[length] != '+' && text[length] != '-')) return;
  engine::DateTime date = length == 3 ? start : start.Date();
  int days = 0, hours = 0, minutes = 0, seconds = 0;
  if (text.size() > length) {
    const char* span = text.c_str() + length + 1;
    if (std::sscanf(span, "%d.%d:%d:%d", &days, &hours, &minutes, &seconds) != 4) {
      days = 0;
      if (std::sscanf(span, "%d:%d:%d", &hours, &minutes, &seconds) != 3) return;
    }
  }
  auto distance = engine::TimeSpan::FromSeconds(((days * 24.0 + hours) * 60 + minutes) * 60 + seconds);
  json = DateText(text.size() > length && text[length] == '-' ? date - distance : date + distance);
}

void Patch(Json& json, const Json& patch) {
  if (!patch.is_object() || !json.is_structured()) {
    json = patch;
    return;
  }
  for (auto& [key, part] : patch.items()) {
    if (json.is_array() && key == "+") {
      json.insert(json.end(), part.begin(), part.end());
    } else if (json.is_array()) {
      Patch(json.at(std::stoul(key)), part);
    } else if (part.is_null()) {
      json.erase(key);
    } else {
      Patch(json[key], part);
    }
  }
}

}  // namespace

World::World(const std::string& folder, const std::string& patch)
    : folder_(folder), patch_(Json::parse(patch.empty() ? "{}" : patch, nullptr, true, true)) {
  Json operators = ReadJson(folder + "/Operators.json");
  EntryMeta = operators.at("EntryMeta");
  operators.at("AvatarId").get_to(AvatarId);
  operators.at("SignInSuffix").get_to(SignInSuffix);
  operators.at("ShardName").get_to(ShardName);
  operators.at("Protocol").get_to(Protocol);
  operators.at("Revision").get_to(Revision);
  operators.at("TutorialVersion").get_to(TutorialVersion);

  Read("Player.json", *(Player = std::make_shared<Kivra::AvatarBag>()));
  Read("Events.json", *Player);
  // The calendar of attendance is always this month's.
  if (Player->AttendanceBasic()) Player->AttendanceBasic()->SetMonth(static_cast<std::int16_t>(start_.Month()));
  Read("Town.json", *(town_ = std::make_shared<Kivra::TownBag>()));
  Read("NpcTown.json", *(npcTown_ = std::make_shared<Kivra::TownBag>()));
  Read("Association.json", *(Association = std::make_shared<Kivra::AssociationBag>()));
}

std::shared_ptr<Kivra::TownBag> World::FindTown(std::int64_t townId) const {
  if (townId == kNpcTown) return npcTown_;
  if (townId != AvatarId || !HasAvatar) return nullptr;
  // Who lives there is the player, as they are now.
  auto resident = std::make_shared<Kivra::Resident>();
  resident->SetAvatarId(AvatarId);
  resident->SetGender(Player->Gender());
  resident->SetNickname(Player->Nickname());
  resident->SetLevelPoint(Player->AvatarLevel()->Level());
  resident->SetOutfit(Player->Outfit());
  resident->SetGreeting(Player->Greeting());
  resident->SetGameFriendCount(Player->GameFriendCount());
  resident->SetFameRef(Player->AvatarFame()->FameRef());
  resident->SetShardName(ShardName);
  town_->SetResident(resident);
  return town_;
}

std::shared_ptr<engine::thrift::Record> World::FindAnswer(std::string_view request) const {
  std::string file = fmt::format("answers/{}.json", request);
  if (!engine::Files::Exists(folder_ + "/" + file)) return nullptr;
  std::string name = fmt::format("Kivra.{}", request);
  name.replace(name.rfind("Req"), 3, "Ack");
  const auto* type = Kivra::FindRecordType(name);
  if (!type) throw std::runtime_error("There is no " + name);
  auto answer = type->Make();
  Read(file, *answer);
  return answer;
}

std::int32_t World::BundleVersion() const { return std::stoi(EntryMeta.at("BundleVersion").get<std::string>()); }

engine::DateTime World::Now() { return engine::Clock::UtcNow(); }

void World::Read(const std::string& file, engine::thrift::Record& record) const {
  Json json = ReadJson(folder_ + "/" + file);
  Patch(json, patch_.value(file.substr(0, file.rfind('.')), Json::object()));
  SetDates(json, start_);
  try {
    engine::thrift::FromJson(record, json);
  } catch (const std::invalid_argument& error) {
    throw std::runtime_error(folder_ + "/" + file + ": " + error.what());
  }
}

}  // namespace sandbox
