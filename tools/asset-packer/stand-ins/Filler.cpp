/*
 * Collects orders for the files that are lacking and carries them out at the end. The constructor
 * learns from the motifs which files exist; callers then read rows of the tables and add models,
 * icons and pictures, all of which end up in AddFile. That is the gate: it drops a name that is
 * known already and otherwise stores a function that makes the bytes. Finish runs these functions
 * on several threads, so they must not change anything they share.
 */
#include "tools/asset-packer/stand-ins/Filler.h"

#include "engine/platform/formats/Ascii.h"
#include "engine/render/shapes/MeshBuilder.h"
#include "tools/asset-packer/Packer.h"
#include "tools/asset-packer/stand-ins/Motifs.h"
#include "tools/asset-packer/stand-ins/craft/Snapshot.h"

#include <fmt/format.h>
#include <nlohmann/json.hpp>

#include <algorithm>
#include <atomic>
#include <filesystem>
#include <fstream>
#include <future>
#include <stdexcept>
#include <thread>

namespace standins {
namespace {

using nlohmann::json;

// Type "Prop" with number 4 gives "prop_4"; with number 0 it gives "prop".
std::string SourceName(const Shelf& shelf) {
  return engine::Ascii::ToLower(shelf.Type) + (shelf.Number > 0 ? fmt::format("_{}", shelf.Number) : "");
}

std::string StemOf(const std::string& file) { return engine::Ascii::ToLower(file.substr(0, file.rfind('.'))); }

// Returns the same key for files that the client cannot tell apart: a real "Bell.jpg" replaces the stand-in "bell.png".
std::string KeyOf(const std::string& file) { return StemOf(file) + " " + packer::KindOf(file); }

// The motifs lack the values of other columns, so reading one would quietly give the default for
// each row. Throwing shows the mistake at once.
const char* Looked(const char* column) {
  if (IsMotif(column)) return column;
  throw std::logic_error(
      fmt::format("Stand-ins are not drawn from \"{}\": add it to the columns in Motifs.cpp", column));
}

}  // namespace

// The default only stands in for a column that is missing. A value that does not convert to the
// type throws.
int Row::Number(const char* column) const { return fields_.value(Looked(column), 0); }
bool Row::Flag(const char* column) const { return fields_.value(Looked(column), false); }
std::string Row::Text(const char* column) const { return fields_.value(Looked(column), std::string()); }
std::vector<std::string> Row::Texts(const char* column) const {
  return fields_.value(Looked(column), std::vector<std::string>());
}

// An area comes in two forms, and "X" decides which one is read. {"X": 3} gives 3 by 1 cells,
// {"Width": 3} gives 3 by 2.
Cells Row::Area() const {
  json area = fields_.value("Area", json::object());
  if (area.contains("X")) return {area.value("X", 1.0f), area.value("Y", 1.0f)};
  return {area.value("Width", 2.0f), area.value("Height", 2.0f)};
}

float Row::Height() const { return fields_.value("Area", json::object()).value("Z", 1.0f); }

Filler::Filler(const std::string& motifs) : motifs_(std::make_unique<json>(json::parse(motifs))) {
  for (const std::string file : motifs_->at("Files")) {
    known_.insert(KeyOf(file));
    std::string kind = packer::KindOf(file);
    if (kind != "texture" && kind != "sound" && kind != "data") continue;  // other files are often parts of a model
    given_[StemOf(file)] = file;
  }
}

// Defined here because the header only declares the json type, and deleting it needs the full one.
Filler::~Filler() = default;

const json& Filler::Table(const char* table) const {
  // Static, so that the reference returned for an absent table stays valid.
  static const json none = json::object();
  const json& tables = motifs_->at("Tables");
  auto found = tables.find(table);
  return found == tables.end() ? none : *found;
}

// The rows refer to fields inside motifs_, so they must not outlive this Filler. They come in the
// order of their keys as text, "10" before "2", which decides who is first when two rows want the
// same name.
std::vector<Row> Filler::Rows(const char* table, const char* column) const {
  std::vector<Row> rows;
  for (auto& [id, fields] : Table(table).items()) {
    std::string name = fields.value(Looked(column), std::string());
    if (!name.empty()) rows.emplace_back(std::atoi(id.c_str()), name, fields);
  }
  return rows;
}

std::vector<std::pair<std::string, std::string>> Filler::ListedPictures() const { return motifs_->at("Pictures"); }

void Filler::AddModels(std::span<const Models> list) {
  for (const Models& models : list) {
    for (const Row& row : Rows(models.table, models.column)) {
      AddModel({models.archive, row.Number(models.number)}, models.make(row));
    }
  }
}

void Filler::AddModel(const Shelf& shelf, const Figure& figure) {
  AddTemplate(shelf, figure);
  AddIcon(shelf, "Icons/" + figure.Name, figure.Whole());
}

void Filler::AddTemplate(const Shelf& shelf, const Figure& figure, const std::string& folder) {
  if (Has(shelf, folder + figure.Name + ".prefab")) return;
  for (engine::ArchiveFile& file : FilesOf(figure, folder)) {
    AddFile(shelf, file.Name, [bytes = std::move(file.Bytes)] { return bytes; });
  }
}

void Filler::AddIcon(const Shelf& shelf, const std::string& name, const Clay& shape, int side) {
  if (Has(shelf, name + ".png")) return;
  // The mesh is read now, on the caller's thread; only the snapshot waits for Finish.
  AddPicture(shelf, name,
             [mesh = engine::MeshBuilder::Read(shape.Xml(), name), side] { return TakeSnapshot(mesh, side); });
}

void Filler::AddPicture(const Shelf& shelf, const std::string& name, std::function<engine::Image()> paint) {
  AddFile(shelf, name + ".png", [paint = std::move(paint)] { return paint().EncodePng(); });
}

void Filler::AddFile(const Shelf& shelf, const std::string& name, std::function<std::string()> make) {
  std::string file = SourceName(shelf) + "/" + name;
  // The insertion both looks the name up and claims it, so a later order for the same key ends
  // here.
  if (!known_.insert(KeyOf(file)).second) return;
  // The key is new but the stem is not, so the asset is of another kind, such as a sound where a
  // picture is wanted. The message waits for Finish, which reports all such files together.
  if (auto given = given_.find(StemOf(file)); given != given_.end()) {
    faults_ +=
        fmt::format("\nassets/{}: the game wants a {} of this name", given->second, file.substr(file.rfind('.')));
  }
  orders_.push_back({std::move(file), std::move(make)});
}

bool Filler::Has(const Shelf& shelf, const std::string& name) const {
  return known_.contains(KeyOf(SourceName(shelf) + "/" + name));
}

// Does not wait until the file is safe on the disk: there are thousands of them, and the build can make them again.
static void WriteFile(const std::filesystem::path& path, const std::string& bytes) {
  std::filesystem::create_directories(path.parent_path());
  std::ofstream file(path, std::ios::binary);
  // Flushes before the check, since an error may only show when the buffered bytes go out.
  if (!file.write(bytes.data(), std::ssize(bytes)).flush()) throw std::runtime_error("cannot write " + path.string());
}

void Filler::Finish(const std::string& output) {
  if (!faults_.empty()) throw std::runtime_error("some assets have another form than they should:" + faults_);
  // Each thread draws the next index from this counter, so no order is made twice, and a slow
  // picture does not hold up the others.
  std::atomic<std::size_t> next = 0;
  // hardware_concurrency() may return 0 if the number is unknown.
  std::vector<std::future<void>> hands(std::max(std::thread::hardware_concurrency(), 1u));
  for (auto& hand : hands) {
    hand = std::async(std::launch::async, [&] {
      for (std::size_t i; (i = next++) < orders_.size();) {
        WriteFile(output + "/" + orders_[i].file, orders_[i].make());
      }
    });
  }
  // get() passes on an exception from its thread. The remaining futures then wait in their
  // destructors, so no thread outlives the counter.
  for (auto& hand : hands) hand.get();
  orders_.clear();
}

}  // namespace standins
