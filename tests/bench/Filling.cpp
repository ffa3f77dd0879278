// The player's data: filling it from the bag of a login, 5,000 records, against the plain decoding of that bag.

#include "engine/thrift/Json.h"
#include "engine/thrift/Protocol.h"
#include "engine/thrift/RecordType.h"
#include "game/core/DataManager.h"
#include "game/data/BlueprintStorage.h"
#include "game/data/TableReader.h"
#include "game/data/player/MyAvatarData.h"
#include "schema/wire/AvatarBag.h"

#include <benchmark/benchmark.h>
#include <nlohmann/json.hpp>

#include <fmt/format.h>

namespace {

using engine::thrift::Kind;
using engine::thrift::RecordType;
using engine::thrift::ValueType;
using Json = nlohmann::ordered_json;

constexpr int kKinds = 200;  // of every thing that the design tables know

int records = 0;

// So many elements stand in a record's lists; none further down.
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

// A player who has a lot: storages, which are records with a list, are well filled; mails, events and the like come by
// the dozen.
Json SampleBag() {
  Json bag = Json::object();
  for (auto& field : Kivra::AvatarBag::kRecordType.fields) {
    Json value = Sample(field.type, 1, field.type.kind == Kind::Record ? 90 : 12);
    if (!value.is_null()) bag[field.name] = value;
  }
  return bag;
}

// The design tables know everything that the bag names.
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
  BlueprintStorage::Instance().Tables = std::move(tables);
  records = 0;
}

const std::string& Bag() {
  static const std::string bytes = [] {
    SetTables();
    Kivra::AvatarBag bag;
    FromJson(bag, SampleBag());
    engine::thrift::Writer writer;
    bag.Write(writer);
    return std::string(writer.Bytes());
  }();
  return bytes;
}

std::shared_ptr<Kivra::AvatarBag> Decode() {
  auto bag = std::make_shared<Kivra::AvatarBag>();
  engine::thrift::Reader reader(Bag());
  bag->Read(reader);
  return bag;
}

void DecodeTheBag(benchmark::State& state) {
  std::shared_ptr<Kivra::AvatarBag> bag = Decode();
  for (auto _ : state) bag = Decode();
  state.counters["records"] = records;
}
BENCHMARK(DecodeTheBag)->Unit(benchmark::kMicrosecond);

void FillTheModel(benchmark::State& state) {
  auto bag = Decode();
  auto& avatar = DataManager::Instance().MyAvatar;
  for (auto _ : state) {
    avatar = std::make_shared<MyAvatarData>(1);
    avatar->SetMyData(*bag);
    avatar->SetSkillData(bag->SkillList());
    avatar->SetMyAssetData(*bag);
    avatar->SetMyEventData(*bag);
  }
}
BENCHMARK(FillTheModel)->Unit(benchmark::kMicrosecond);

}  // namespace

BENCHMARK_MAIN();
