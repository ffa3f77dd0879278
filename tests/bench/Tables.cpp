// The design tables: loading all of them, with 100,000 records, compared with the plain decoding of their bytes; and
// looking records up, compared with a hash map of the standard library.

#include "engine/scene/Resources.h"
#include "engine/scene/TextAsset.h"
#include "engine/thrift/Json.h"
#include "engine/thrift/Protocol.h"
#include "engine/thrift/RecordType.h"
#include "game/core/assets/ResourceHelper.h"
#include "game/design/BlueprintStorage.h"
#include "game/design/TableReader.h"
#include "game/text/Locale.h"
#include "schema/design/Crop.h"

#include <benchmark/benchmark.h>
#include <nlohmann/json.hpp>

#include <unordered_map>

namespace {

using engine::thrift::Kind;
using engine::thrift::RecordType;
using engine::thrift::ValueType;
using Json = nlohmann::ordered_json;

constexpr int kRecordsInATable = 500;

// Declared ahead because it and SampleRecord() call each other for nested records.
Json Sample(const ValueType& type, int number, int depth);

Json SampleRecord(const RecordType& type, int number, int depth) {
  Json record = Json::object();
  for (auto& field : type.fields) {
    // A null from Sample() means that the type is a map or lies too deep, and the field is then
    // left out of the JSON.
    if (Json value = Sample(field.type, number, depth); !value.is_null()) record[field.name] = value;
  }
  return record;
}

Json Sample(const ValueType& type, int number, int depth) {
  switch (type.kind) {
    case Kind::Bool:
      return number % 2 == 0;
    case Kind::Byte:
    case Kind::UByte:
      return number % 100;
    case Kind::Enum:
      // Wraps around the members: with three of them, number 4 takes index 1.
      return type.Names().members[number % type.Names().members.size()].name;
    case Kind::Float:
    case Kind::Double:
      return number + 0.5;
    case Kind::String:
      return std::to_string(1000 + number);
    case Kind::DateTime:
      return "2026-05-06T12:00:00";
    case Kind::TimeSpan:
      return "01:30:00";
    case Kind::Record:
      // Ends the recursion for types that contain themselves. Fields of a table's record are
      // sampled at depth 0, so records nest three deeper, at depths 1 to 3, and a record field at
      // depth 3 gives null. A list uses up a level as well.
      return depth > 2 ? Json() : SampleRecord(type.Record(), number, depth + 1);
    case Kind::List:
      return depth > 2 ? Json() : Json::array({Sample(type.Element(), number, depth + 1)});
    case Kind::Map:
      return Json();
    default:
      return number;
  }
}

// The files of all tables, as the client finds them.
struct Files {
  // Writes the tables into an archive in memory, the text tables under the folder of the current
  // language, and then registers it as the game data. This must happen before BlueprintStorage
  // loads.
  Files() {
    auto archive = engine::AssetSource::OpenFolder("nowhere");
    BlueprintTables tables;
    std::string texts = "Blueprints/" + Locale::Current().Lang();
    for (const TableMember& member : tables.Members()) Add(*archive, member.type, "Blueprints");
    for (const TableMember& member : tables.L10N.Members()) Add(*archive, member.type, texts);
    ResourceHelper::SetArchive(E_BUNDLE_TYPE::GameData, -1, archive);
  }

  void Add(engine::AssetSource& archive, const RecordType& type, std::string_view folder) {
    // Relies on the first field of each table type being the map of its records.
    auto& map = type.fields[0].type.Map();
    Json records = Json::object();
    for (int i = 1; i <= kRecordsInATable; ++i) {
      // JSON objects need strings as keys, so a numeric key 7 becomes "7".
      Json key = Sample(map.key, i, 0);
      std::string name = key.is_string() ? key.get<std::string>() : key.dump();
      // Types with few values repeat their keys, and the first record wins. A Byte key, number %
      // 100, leaves 100 records of the 500.
      if (!records.contains(name)) records[name] = SampleRecord(map.value.Record(), i, 0);
    }
    // Counted here because the records are moved away below.
    count += static_cast<int>(records.size());
    auto table = type.Make();
    FromJson(*table, Json{{"Records", std::move(records)}});
    engine::thrift::Writer writer;
    table->Write(writer);
    auto file = std::make_shared<engine::TextAsset>(std::string(writer.Bytes()));
    // The archive and the list share one asset, so both benchmarks read the same bytes.
    archive.Put(TableReader::FileNameOf(type, folder), file);
    files.emplace_back(&type, file);
  }

  std::vector<std::pair<const RecordType*, std::shared_ptr<engine::TextAsset>>> files;
  int count = 0;
};

// Builds the files on the first call and keeps them until the process ends, as they are never
// deleted.
const Files& AllFiles() {
  static const Files& files = *new Files;
  return files;
}

void DecodeTables(benchmark::State& state) {
  auto& files = AllFiles().files;
  // Outlives the rounds, so from the second round on the time includes releasing the tables
  // decoded before.
  std::vector<std::shared_ptr<engine::thrift::Record>> tables(files.size());
  for (auto _ : state) {
    for (std::size_t i = 0; i < files.size(); ++i) {
      engine::thrift::Reader reader(*files[i].second->Bytes);
      tables[i] = files[i].first->Make();
      tables[i]->Read(reader);
    }
  }
  state.counters["records"] = AllFiles().count;
}
BENCHMARK(DecodeTables)->Unit(benchmark::kMillisecond)->MinTime(3);

void LoadTables(benchmark::State& state) {
  // Called ahead of the loop so that making the files is not timed.
  AllFiles();
  for (auto _ : state) BlueprintStorage::Instance().Load();
}
BENCHMARK(LoadTables)->Unit(benchmark::kMillisecond)->MinTime(3);

// Returns the next key, in no order. All these keys exist in the tables.
int NextKey(int& key) { return key = key * 7 % 499 + 1; }

void LookUpARecord(benchmark::State& state) {
  BlueprintStorage& storage = BlueprintStorage::Instance();
  // Needed when this benchmark runs without LoadTables before it.
  if (!storage.IsLoaded()) AllFiles(), storage.Load();
  // From 1 the keys go 8, 57, 400, 306, and stay within 1 to 499.
  int key = 1;
  for (auto _ : state) benchmark::DoNotOptimize(storage.Tables.Crop->Item(NextKey(key)));
}
BENCHMARK(LookUpARecord);

void LookUpInAHashMap(benchmark::State& state) {
  std::unordered_map<std::int32_t, std::shared_ptr<Kivra::Blueprint::Crop>> map;
  for (int i = 1; i <= kRecordsInATable; ++i) map[i] = std::make_shared<Kivra::Blueprint::Crop>();
  int key = 1;
  for (auto _ : state) {
    auto found = map.find(NextKey(key));
    // Copies the shared pointer, so its reference counting is part of the time.
    benchmark::DoNotOptimize(found == map.end() ? nullptr : found->second);
  }
}
BENCHMARK(LookUpInAHashMap);

}  // namespace

BENCHMARK_MAIN();
