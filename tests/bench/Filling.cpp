// Filling the client's data from the answer to a login visit, with 5,000 records of the player and the town, compared
// with the plain decoding of that answer.

#include "engine/thrift/Json.h"
#include "engine/thrift/Protocol.h"
#include "engine/thrift/RecordType.h"
#include "game/core/jobs/JobHelper.h"
#include "game/data/DataManager.h"
#include "game/data/player/MyAvatarData.h"
#include "game/design/BlueprintStorage.h"
#include "game/design/TableReader.h"
#include "game/jobs/LoginJobs.h"
#include "game/jobs/town/TownFilling.h"
#include "schema/design/Constant.h"
#include "schema/wire/AvatarBag.h"
#include "schema/wire/Login.h"
#include "schema/wire/TownBag.h"

#include <benchmark/benchmark.h>
#include <cstdlib>
#include <nlohmann/json.hpp>

#include <fmt/format.h>

namespace {

using engine::thrift::Kind;
using engine::thrift::RecordType;
using engine::thrift::ValueType;
using Json = nlohmann::ordered_json;

constexpr int kKinds = 200;  // rows in each design table

int records = 0;

// Returns a sample of the type. The lists of a record have `listSize` elements, and the lists in these are empty.
Json Sample(const ValueType& type, int number, int listSize);

Json SampleRecord(const RecordType& type, int number, int listSize) {
  ++records;
  Json record = Json::object();
  for (auto& field : type.fields) {
    if (Json value = Sample(field.type, number, listSize); !value.is_null()) record[field.name] = value;
  }
  return record;
}

Json Sample(const ValueType& type, int number, int listSize) {
  switch (type.kind) {
    case Kind::Bool:
      return number % 2 == 0;
    case Kind::Enum:
      return type.Names().members[number % type.Names().members.size()].name;
    case Kind::Float:
    case Kind::Double:
      return number + 0.5;
    case Kind::String:
      return fmt::format("A text {}", number);
    case Kind::DateTime:
      return "2036-05-06T12:00:00";
    case Kind::TimeSpan:
      return "01:30:00";
    case Kind::Record:
      return SampleRecord(type.Record(), number, listSize);
    case Kind::List: {
      Json list = Json::array();
      for (int i = 1; i <= listSize; ++i) list.push_back(Sample(type.Element(), i, 0));
      return list;
    }
    case Kind::Map:
      return Json();
    default:
      return number;
  }
}

// Returns the data of a player or a town. Its lists have `listSize` elements; those of storages, which are records with
// a list, have `storageSize`.
Json SampleBag(const RecordType& type, int listSize, int storageSize) {
  Json bag = Json::object();
  for (auto& field : type.fields) {
    Json value = Sample(field.type, 1, field.type.kind == Kind::Record ? storageSize : listSize);
    if (!value.is_null()) bag[field.name] = value;
  }
  return bag;
}

// Gives the design tables all rows that the bags refer to.
void SetTables() {
  BlueprintTables tables;
  for (const TableMember& member : tables.Members()) {
    const auto& type = member.type.fields[0].type.Map();
    if (type.key.kind != Kind::I32) continue;
    Json rows = Json::object();
    for (int i = 1; i <= kKinds; ++i) rows[std::to_string(i)] = SampleRecord(type.value.Record(), i, 0);
    auto table = member.type.Make();
    FromJson(*table, Json{{"Records", std::move(rows)}});
    member.Set(std::move(table));
  }
  Json constants = Json::object();
  for (auto& constant : Kivra::Blueprint::kConstantTypeNames.members) constants[constant.name] = Json{{"Value", "1"}};
  FromJson(*(tables.Constant = std::make_shared<Kivra::Blueprint::ConstantTable>()), Json{{"Records", constants}});
  BlueprintStorage::Instance().Tables = std::move(tables);
  records = 0;
}

const std::string& Answer() {
  static const std::string bytes = [] {
    SetTables();
    Kivra::AvatarTownLoginVisitAck answer;
    answer.SetAvatarBag(std::make_shared<Kivra::AvatarBag>());
    answer.SetTownBag(std::make_shared<Kivra::TownBag>());
    Json player = SampleBag(Kivra::AvatarBag::kRecordType, 12, 60);
    player["Outfit"]["EquipRefList"] = {1, 2, 3, 4, 5, 6};  // nobody wears sixty pieces
    FromJson(*answer.AvatarBag(), player);
    FromJson(*answer.TownBag(), SampleBag(Kivra::TownBag::kRecordType, 30, 12));
    engine::thrift::Writer writer;
    answer.Write(writer);
    return std::string(writer.Bytes());
  }();
  return bytes;
}

// Asks for a big block, so that the allocator joins the freed blocks now and not during the measurement.
void TidyHeap() {
  void* big = std::malloc(64 * 1024);
  benchmark::DoNotOptimize(big);
  std::free(big);
}

Kivra::AvatarTownLoginVisitAck Decode() {
  Kivra::AvatarTownLoginVisitAck answer;
  engine::thrift::Reader reader(Answer());
  answer.Read(reader);
  return answer;
}

void DecodeTheAnswer(benchmark::State& state) {
  Answer();
  for (auto _ : state) {
    auto answer = Decode();
    state.PauseTiming();
    answer = {};
    TidyHeap();
    state.ResumeTiming();
  }
  state.counters["records"] = records;
}
BENCHMARK(DecodeTheAnswer)->Unit(benchmark::kMicrosecond);

void FillTheModel(benchmark::State& state) {
  auto answer = Decode();
  DataManager& data = DataManager::Instance();
  JobHelper::Lock();  // keeps the jobs that would follow from running
  for (auto _ : state) {
    state.PauseTiming();
    data.MyAvatar = nullptr;
    data.Avatars.clear();
    data.ClearTownData();
    TidyHeap();
    state.ResumeTiming();
    JobHelper::Run(Jobs::ApplyMyData(answer.AvatarBag(), 1));
    data.NewTown(1, 1, *answer.TownBag());
    data.MyAvatar->SetFromTownBag(*answer.TownBag());
    TownFilling::Fill(*answer.TownBag());
  }
}
BENCHMARK(FillTheModel)->Unit(benchmark::kMicrosecond);

}  // namespace

BENCHMARK_MAIN();
