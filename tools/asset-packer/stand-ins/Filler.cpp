#include "tools/asset-packer/stand-ins/Filler.h"

#include "engine/platform/files/Files.h"
#include "engine/render/shapes/MeshBuilder.h"
#include "tools/asset-packer/stand-ins/craft/Snapshot.h"

#include <fmt/format.h>
#include <nlohmann/json.hpp>

#include <algorithm>
#include <atomic>
#include <cctype>
#include <future>
#include <sstream>
#include <stdexcept>
#include <thread>

namespace standins {
namespace {

using nlohmann::json;

std::string Lower(std::string text) {
  std::ranges::transform(text, text.begin(), [](unsigned char letter) { return std::tolower(letter); });
  return text;
}

std::string SourceName(const Shelf& shelf) {
  return Lower(shelf.Type) + (shelf.Number > 0 ? fmt::format("_{}", shelf.Number) : "");
}

constexpr std::string_view kArchives = "Assets/Abs/";  // begins all names

std::string StemOf(const std::string& wholeName) { return Lower(wholeName.substr(0, wholeName.rfind('.'))); }

// What the client cannot tell apart has the same key: a real "Bell.jpg" stands in the place of "bell.png".
std::string KeyOf(const std::string& wholeName) { return StemOf(wholeName) + " " + packer::KindOf(wholeName); }

}  // namespace

int Row::Number(const char* column) const { return fields_.value(column, 0); }
bool Row::Flag(const char* column) const { return fields_.value(column, false); }
std::string Row::Text(const char* column) const { return fields_.value(column, std::string()); }
std::vector<std::string> Row::Texts(const char* column) const {
  return fields_.value(column, std::vector<std::string>());
}

Cells Row::Area() const {
  json area = fields_.value("Area", json::object());
  if (area.contains("X")) return {area.value("X", 1.0f), area.value("Y", 1.0f)};
  return {area.value("Width", 2.0f), area.value("Height", 2.0f)};
}

float Row::Height() const { return fields_.value("Area", json::object()).value("Z", 1.0f); }

Filler::Filler(std::vector<packer::Source>& sources, std::string tables)
    : sources_(sources), tables_(std::move(tables)) {
  for (const packer::Source& source : sources) {
    for (const engine::ArchiveFile& file : source.Files) {
      known_.insert(KeyOf(file.Name));
      std::string kind = packer::KindOf(file.Name);
      if (kind != "texture" && kind != "sound" && kind != "data") continue;  // the others are often parts of a model
      given_[StemOf(file.Name)] = source.Name + file.Name.substr(file.Name.find('/', kArchives.size()));
    }
  }
}

Filler::~Filler() = default;

const json& Filler::Table(const char* table) {
  std::unique_ptr<json>& read = read_[table];
  if (!read) {
    std::string text = engine::Files::Read(tables_ + "/" + table + ".json").value_or("{}");
    read = std::make_unique<json>(json::parse(text, nullptr, true, /*ignore_comments=*/true));
  }
  return *read;
}

std::vector<Row> Filler::Rows(const char* table, const char* column) {
  std::vector<Row> rows;
  for (auto& [id, fields] : Table(table).items()) {
    std::string name = fields.value(column, std::string());
    if (!name.empty()) rows.emplace_back(std::atoi(id.c_str()), name, fields);
  }
  return rows;
}

std::vector<std::pair<std::string, std::string>> Filler::ListedPictures() const {
  std::string folder = tables_ + "/../pictures/";
  std::vector<std::pair<std::string, std::string>> pictures;
  for (const std::string& name : engine::Files::List(folder)) {
    if (!name.ends_with(".txt")) continue;
    std::istringstream lines(engine::Files::Read(folder + name).value_or(""));
    for (std::string line; std::getline(lines, line);) {
      std::string picture, word;
      if (line.starts_with('#') || !(std::istringstream(line) >> picture)) continue;
      if (!(std::istringstream(line) >> picture >> word) || picture.find('/') == picture.npos) {
        throw std::runtime_error(fmt::format("{}: \"{}\" is not ARCHIVE/NAME WORD", name, line));
      }
      pictures.emplace_back(picture, word);
    }
  }
  return pictures;
}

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
  AddPicture(shelf, name,
             [mesh = engine::MeshBuilder::Read(shape.Xml(), name), side] { return TakeSnapshot(mesh, side); });
}

void Filler::AddPicture(const Shelf& shelf, const std::string& name, std::function<engine::Image()> paint) {
  AddFile(shelf, name + ".png", [paint = std::move(paint)] { return paint().EncodePng(); });
}

void Filler::AddFile(const Shelf& shelf, const std::string& name, std::function<std::string()> make) {
  std::string source = SourceName(shelf), whole = packer::AssetName(source, name);
  if (!known_.insert(KeyOf(whole)).second) return;
  if (auto given = given_.find(StemOf(whole)); given != given_.end()) {
    faults_ +=
        fmt::format("\nassets/{}: the game wants a {} of this name", given->second, whole.substr(whole.rfind('.')));
  }
  orders_.push_back({std::move(source), std::move(whole), std::move(make)});
}

bool Filler::Has(const Shelf& shelf, const std::string& name) const {
  return known_.contains(KeyOf(packer::AssetName(SourceName(shelf), name)));
}

// Whoever works on other things than the pictures and sounds can have them kept, by name, from one run to the next.
static std::string MadeOrKept(const std::string& name, const std::function<std::string()>& make) {
  const char* folder = std::getenv("KIVRA_KEEP_STAND_INS");
  if (!folder || !(name.ends_with(".png") || name.ends_with(".wav"))) return make();
  std::string path = std::string(folder) + "/" + name;
  if (auto kept = engine::Files::Read(path)) return *kept;
  std::string bytes = make();
  engine::Files::Write(path, bytes);
  return bytes;
}

void Filler::Finish() {
  if (!faults_.empty()) throw std::runtime_error("some assets have another form than they should:" + faults_);
  std::vector<std::string> made(orders_.size());
  std::atomic<std::size_t> next = 0;
  std::vector<std::future<void>> hands(std::max(std::thread::hardware_concurrency(), 1u));
  for (auto& hand : hands) {
    hand = std::async(std::launch::async, [&] {
      for (std::size_t i; (i = next++) < orders_.size();) made[i] = MadeOrKept(orders_[i].name, orders_[i].make);
    });
  }
  for (auto& hand : hands) hand.get();

  for (std::size_t i = 0; i < orders_.size(); i++) {
    const Order& order = orders_[i];
    auto source = std::ranges::find(sources_, order.source, &packer::Source::Name);
    if (source == sources_.end()) source = sources_.insert(source, {.Name = order.source});
    source->Files.push_back({order.name, packer::KindOf(order.name), std::move(made[i])});
  }
  orders_.clear();
}

}  // namespace standins
