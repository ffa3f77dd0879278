#include "engine/thrift/Json.h"
#include "engine/thrift/Protocol.h"
#include "engine/thrift/RecordType.h"
#include "schema/Registry.h"
#include "schema/map/Preset.h"
#include "tools/table-compiler/TableText.h"

#include <algorithm>
#include <cstdio>
#include <filesystem>
#include <fstream>
#include <iterator>
#include <set>

namespace fs = std::filesystem;
using engine::thrift::RecordType;

namespace {

constexpr std::string_view kTexts = "Kivra.Blueprint.L10N.";
constexpr std::string_view kPresets = "Presets";  // the one folder that is no language's

// These texts are shown before anything has been downloaded, so they ship inside the application.
constexpr std::string_view kInApplication[] = {"AppUIString", "SystemString"};

// The game is published in these, whether or not anything has been translated.
constexpr std::string_view kLanguages[] = {"en", "ja", "th", "zh_s", "zh_t"};

void Add(TableText& table, const fs::path& file) {
  std::ifstream stream(file);
  table.Read(file.string(), std::string(std::istreambuf_iterator<char>(stream), {}));
}

void Write(const engine::thrift::Record& table, const fs::path& file) {
  engine::thrift::Writer writer;
  table.Write(writer);
  fs::create_directories(file.parent_path());
  std::ofstream stream(file, std::ios::binary);
  stream.write(reinterpret_cast<const char*>(writer.Bytes().data()),
               static_cast<std::streamsize>(writer.Bytes().size()));
  if (!stream.flush()) throw std::runtime_error("cannot write " + file.string());
}

// A preset is no table but a single record.
template <class Record>
void CompilePreset(const fs::path& source, const fs::path& output, const std::string& name) {
  fs::path file = source / kPresets / (name + ".json");
  if (!fs::exists(file)) return;
  Record record;
  try {
    engine::thrift::FromJson(
        record, nlohmann::ordered_json::parse(std::ifstream(file), nullptr, true, /*ignore_comments=*/true));
  } catch (const std::exception& error) {
    throw std::runtime_error(file.string() + ": " + error.what());
  }
  Write(record, output / kPresets / (name + ".bytes"));
}

// Writes every table that there is, the ones that nobody has written as empty ones.
bool CompileAll(const fs::path& source, const fs::path& output) {
  std::set<std::string> languages(std::begin(kLanguages), std::end(kLanguages));
  std::set<fs::path> unused;
  for (const auto& entry : fs::recursive_directory_iterator(source)) {
    if (*entry.path().lexically_relative(source).begin() == kPresets) continue;
    if (entry.is_directory()) languages.insert(entry.path().filename().string());
    if (entry.path().extension() == ".json") unused.insert(entry.path());
  }

  std::set<std::string> errors;  // A mistake in English shows in every language.
  auto compile = [&](const RecordType& type, const std::vector<fs::path>& files, const fs::path& target) {
    try {
      TableText text;
      for (const fs::path& file : files) {
        if (!fs::exists(file)) continue;
        Add(text, file);
        unused.erase(file);
      }
      Write(*text.Compile(type), target);
    } catch (const std::exception& error) {
      if (errors.insert(error.what()).second) std::fprintf(stderr, "%s\n", error.what());
    }
  };
  for (const RecordType* type : Kivra::AllRecordTypes()) {
    if (type->role != engine::thrift::Role::Table) continue;
    std::string name(type->ShortName().substr(0, type->ShortName().size() - 5));
    std::string file = name + ".json";
    if (!type->name.starts_with(kTexts)) {
      compile(*type, {source / file}, output / "Blueprints" / (name + ".bytes"));
      continue;
    }
    bool inApplication =
        std::find(std::begin(kInApplication), std::end(kInApplication), name) != std::end(kInApplication);
    fs::path folder = output / (inApplication ? "AppBlueprints" : "Blueprints");
    for (const std::string& language : languages) {
      // What has not been translated shows in English.
      std::vector<fs::path> files{source / "en" / file};
      if (language != "en") files.push_back(source / language / file);
      compile(*type, files, folder / language / (name + ".l10n.bytes"));
    }
  }
  for (const fs::path& file : unused) {
    std::fprintf(stderr, "%s:1: there is no table %s\n", file.c_str(), file.stem().c_str());
    errors.insert(file);
  }
  return errors.empty();
}

}  // namespace

// table-compiler SOURCE-FOLDER OUTPUT-FOLDER
int main(int count, char** arguments) {
  if (count != 3) return std::fputs("table-compiler SOURCE-FOLDER OUTPUT-FOLDER\n", stderr), 2;
  try {
    CompilePreset<CData::WordFilter>(arguments[1], arguments[2], "ChatFilter");
    CompilePreset<CData::NpcTownData>(arguments[1], arguments[2], "NpcTownData");
    return CompileAll(arguments[1], arguments[2]) ? 0 : 1;
  } catch (const std::exception& error) {
    std::fprintf(stderr, "%s\n", error.what());
    return 1;
  }
}
