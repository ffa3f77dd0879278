#include "engine/thrift/Json.h"
#include "engine/thrift/Protocol.h"
#include "engine/thrift/RecordType.h"
#include "schema/Registry.h"
#include "schema/map/Preset.h"
#include "tools/table-compiler/Events.h"
#include "tools/table-compiler/References.h"
#include "tools/table-compiler/TableText.h"

#include <fmt/format.h>

#include <algorithm>
#include <cstdio>
#include <filesystem>
#include <fstream>
#include <iterator>
#include <map>
#include <set>
#include <sstream>

namespace fs = std::filesystem;
using engine::thrift::RecordType;

namespace {

constexpr const char* kHelp =
    "table-compiler FOLDER OUTPUT\n"
    "  Makes the design tables and texts of FOLDER.\n"
    "table-compiler --world WORLD FOLDER\n"
    "  Tells what the sandbox's world names and the tables in FOLDER lack.\n";

constexpr std::string_view kTexts = "Kivra.Blueprint.L10N.";
const std::string kPresets = "Presets/";  // the only folder that does not belong to a language

// These texts are shown before anything has been downloaded, so they ship inside the application.
constexpr std::string_view kInApplication[] = {"AppUIString", "SystemString"};

// The languages that players can choose. The game is published in all of them, even where translations are missing.
constexpr std::string_view kLanguages[] = {"en", "ja", "th", "zh_s", "zh_t"};

// The files that this run has written. All others in the output folder were made from sources that no longer exist.
std::set<fs::path> written;

void Write(const engine::thrift::Record& table, const fs::path& file) {
  engine::thrift::Writer writer;
  table.Write(writer);
  fs::create_directories(file.parent_path());
  std::ofstream stream(file, std::ios::binary);
  stream.write(reinterpret_cast<const char*>(writer.Bytes().data()),
               static_cast<std::streamsize>(writer.Bytes().size()));
  if (!stream.flush()) throw std::runtime_error("cannot write " + file.string());
  written.insert(file);
}

void RemoveOthers(const fs::path& output) {
  std::vector<fs::path> others;
  for (const char* folder : {"Blueprints", "AppBlueprints", "Presets"}) {
    if (!fs::exists(output / folder)) continue;
    for (const auto& entry : fs::recursive_directory_iterator(output / folder)) {
      if (entry.is_regular_file() && !written.contains(entry.path())) others.push_back(entry.path());
    }
  }
  for (const fs::path& file : others) fs::remove(file);
}

// The JSON files of a folder, each read once. Also prints the faults that are found in them.
class Sources {
 public:
  explicit Sources(fs::path folder) : folder_(std::move(folder)) {
    for (const auto& entry : fs::recursive_directory_iterator(folder_)) {
      fs::path name = entry.path().lexically_relative(folder_);
      if (entry.path().extension() != ".json") continue;
      std::ifstream stream(entry.path());
      std::unique_ptr<LinedJson>& file = files_[name.replace_extension()];
      Attempt([&] {
        file = std::make_unique<LinedJson>(entry.path(), std::string(std::istreambuf_iterator<char>(stream), {}));
      });
    }
  }

  // Returns whether there is a file with this name, which is its path below the folder without the extension.
  bool Has(const std::string& name) const { return files_.contains(name); }
  // Returns nullptr if the file is missing or cannot be read.
  const LinedJson* Find(const std::string& name) const {
    auto file = files_.find(name);
    return file == files_.end() ? nullptr : file->second.get();
  }
  const auto& All() const { return files_; }
  fs::path PathOf(const std::string& name) const { return folder_ / (name + ".json"); }

  void Attempt(const auto& action) {
    try {
      action();
    } catch (const std::exception& error) {
      Tell(error.what());
    }
  }
  // Prints each line of `errors`, unless it was printed before: a mistake in an English text is found again for every
  // language.
  void Tell(const std::string& errors) {
    std::istringstream lines(errors);
    for (std::string line; std::getline(lines, line);) {
      if (errors_.insert(line).second) std::fprintf(stderr, "%s\n", line.c_str());
    }
  }
  bool AreSound() const { return errors_.empty(); }

 private:
  fs::path folder_;
  std::map<std::string, std::unique_ptr<LinedJson>> files_;
  std::set<std::string> errors_;
};

// Returns a function that finds the rows of a table. It returns nullptr if the table's file cannot be read, because
// then nobody knows which rows are missing, and an empty object if there is no such file.
references::FindRows RowsIn(const Sources& tables) {
  return [&tables](const std::string& table) -> const nlohmann::ordered_json* {
    static const nlohmann::ordered_json none = nlohmann::ordered_json::object();
    const LinedJson* found = tables.Find(table);
    return found ? &found->Root() : tables.Has(table) ? nullptr : &none;
  };
}

// Compiles a preset, whose file holds a single record instead of a table.
template <class Record>
void CompilePreset(Sources& sources, const fs::path& output, const std::string& name) {
  const LinedJson* file = sources.Find(kPresets + name);
  if (!file) return;
  sources.Attempt([&] {
    Record record;
    try {
      engine::thrift::FromJson(record, file->Root());
    } catch (const std::exception& error) {
      throw TableError(file->PlaceOf(file->Root()) + ": " + error.what());
    }
    Write(record, output / (kPresets + name + ".bytes"));
  });
  sources.Tell(references::FaultsOf(name, *file, RowsIn(sources)));
}

// Writes all tables that the schema declares. A table without a source file is written empty. Returns false if there
// were faults.
bool CompileAll(const fs::path& source, const fs::path& output) {
  Sources sources(source);
  std::set<std::string> unused;
  for (const auto& [name, file] : sources.All()) {
    if (name.starts_with(kPresets)) continue;
    std::size_t slash = name.find('/');
    if (slash == name.npos || std::ranges::find(kLanguages, name.substr(0, slash)) != std::end(kLanguages)) {
      unused.insert(name);
    } else {
      sources.Tell(sources.PathOf(name).string() + ":1: players cannot choose the language " + name.substr(0, slash));
    }
  }

  CompilePreset<CData::WordFilter>(sources, output, "ChatFilter");
  CompilePreset<CData::NpcTownData>(sources, output, "NpcTownData");

  auto compile = [&](const RecordType& type, const std::vector<std::string>& names, const fs::path& target) {
    sources.Attempt([&] {
      TableText text;
      for (const std::string& name : names) {
        unused.erase(name);
        if (const LinedJson* file = sources.Find(name)) text.Read(*file);
      }
      Write(*text.Compile(type), target);
    });
  };
  for (const RecordType* type : Kivra::AllRecordTypes()) {
    if (type->role != engine::thrift::Role::Table) continue;
    std::string name(type->ShortName().substr(0, type->ShortName().size() - 5));
    if (!type->name.starts_with(kTexts)) {
      compile(*type, {name}, output / "Blueprints" / (name + ".bytes"));
      if (const LinedJson* file = sources.Find(name)) {
        sources.Tell(references::FaultsOf(name, *file, RowsIn(sources)));
        sources.Tell(references::MissingBeside(name, *file, RowsIn(sources)));
      }
      continue;
    }
    bool inApplication =
        std::find(std::begin(kInApplication), std::end(kInApplication), name) != std::end(kInApplication);
    fs::path folder = output / (inApplication ? "AppBlueprints" : "Blueprints");
    for (std::string_view language : kLanguages) {
      // Texts without a translation are shown in English.
      std::vector<std::string> names{"en/" + name};
      if (language != "en") names.push_back(fmt::format("{}/{}", language, name));
      compile(*type, names, folder / language / (name + ".l10n.bytes"));
    }
  }
  for (const std::string& name : unused) {
    sources.Tell(sources.PathOf(name).string() + ":1: there is no table " + fs::path(name).stem().string());
  }
  return sources.AreSound();
}

// Checks that the tables have all rows that the sandbox's world names, and that its events are sound. Returns false if
// there were faults.
bool CheckWorld(const fs::path& folder, const fs::path& tables) {
  Sources world(folder), design(tables);
  for (const auto& [name, file] : world.All()) {
    if (file) world.Tell(references::FaultsOf(fs::path(name).stem(), *file, RowsIn(design)));
  }
  if (const LinedJson* events = world.Find("Events")) world.Tell(events::FaultsOf(*events));
  return world.AreSound();
}

}  // namespace

int main(int count, char** arguments) {
  std::vector<std::string> words(arguments + 1, arguments + count);
  if (words.size() < 2) return std::fputs(kHelp, stderr), 2;
  try {
    if (words[0] == "--world") return CheckWorld(words[1], words.at(2)) ? 0 : 1;
    if (!CompileAll(words[0], words[1])) return 1;
    RemoveOthers(words[1]);
    return 0;
  } catch (const std::exception& error) {
    std::fprintf(stderr, "%s\n", error.what());
    return 1;
  }
}
