/*
 * Condenses the assets folder into one JSON text with just the facts that drawing depends on.
 * GatherMotifs sorts the files by their top folder: lists in pictures/ are read line by line,
 * tables in data/ are cut down to the columns in kColumns, and the rest only give their names.
 * IsMotif answers for that list of columns both here and when a row is read later, so gathering
 * and reading cannot drift apart.
 */
#include "tools/asset-packer/stand-ins/Motifs.h"

#include "engine/platform/files/Files.h"
#include "tools/asset-packer/Packer.h"

#include <fmt/format.h>
#include <nlohmann/json.hpp>

#include <algorithm>
#include <sstream>
#include <stdexcept>

namespace standins {
namespace {

using nlohmann::json;

// The columns that stand-ins are drawn from. To draw from another one, add it here.
constexpr std::string_view kColumns[] = {
    "Action",         "AnimSet",     "Area",     "BaseColor",    "Body",
    "BodyAcc",        "BoneName",    "Bundle",   "BundleNumber", "BundleNumberInterior",
    "ColorR",         "Display",     "DpPrefab", "Exterior",     "Face",
    "FameIcon",       "Grade",       "GroupID",  "Hair",         "HairColorID",
    "HeadAcc",        "Icon",        "IconName", "Interior",     "InteriorName",
    "LinkedHairType", "LinoleumID",  "MapNo",    "Name",         "PivotOffset",
    "Placement",      "ReferenceID", "SeedType", "ShopID",       "ShopType",
    "SkinColorID",    "Sockets",     "Sprout1",  "Sprout2",      "Sprout3",
    "State",          "Statue",      "Ticket",   "TownID",       "Type",
    "WallPaperID"};

// Keeps the numbers of the rows but only the listed columns: {"7": {"Name": "Bell", "Price": 5}}
// becomes {"7": {"Name": "Bell"}}. Rows left with nothing are dropped, so a table without looks
// comes back empty.
json LooksIn(const json& table) {
  json looks = json::object();
  for (const auto& [number, row] : table.items()) {
    if (!row.is_object()) continue;
    json look = json::object();
    for (const auto& [column, value] : row.items()) {
      if (IsMotif(column)) look[column] = value;
    }
    if (!look.empty()) looks[number] = std::move(look);
  }
  return looks;
}

// Reads a list of pictures. A line such as "GUITexItem/Emblem_01 Star" names a picture and what it shows.
void ReadList(const std::string& file, const std::string& text, json& pictures) {
  std::istringstream lines(text);
  for (std::string line; std::getline(lines, line);) {
    std::string picture, word;
    // A blank line yields no word and is skipped like a comment. The "#" has to be the very first
    // character.
    if (line.starts_with('#') || !(std::istringstream(line) >> picture)) continue;
    // Reads the line again from its start, now asking for both words; anything after the second is
    // ignored.
    if (!(std::istringstream(line) >> picture >> word) || picture.find('/') == picture.npos) {
      throw std::runtime_error(fmt::format("{}: \"{}\" is not ARCHIVE/NAME WORD", file, line));
    }
    pictures.push_back({picture, word});
  }
}

// Returns whether the file may replace a stand-in. In resources/, templates and other parts of screens cannot, because
// screens have no stand-ins.
bool MayReplaceOne(const std::string& folder, const std::string& file) {
  std::string kind = packer::KindOf(file);
  return folder != "resources" || kind == "texture" || kind == "sound" || kind == "data";
}

}  // namespace

bool IsMotif(std::string_view column) { return std::ranges::find(kColumns, column) != std::end(kColumns); }

std::string GatherMotifs(const std::string& assets) {
  json tables = json::object(), pictures = json::array(), files = json::array();
  for (const std::string& file : engine::Files::List(assets)) {
    // Reads only when called, so files that merely give their names are never opened.
    auto text = [&] { return engine::Files::Read(assets + "/" + file).value(); };
    std::size_t slash = file.find('/');
    std::string folder = file.substr(0, slash);
    // Files that lie directly in the assets folder belong to no group.
    if (slash == file.npos) continue;
    if (folder == "pictures") {
      if (file.ends_with(".txt")) ReadList(file, text(), pictures);
    } else if (folder != "data") {
      if (MayReplaceOne(folder, file)) files.push_back(file);
    } else if (file.ends_with(".json") && file.find('/', slash + 1) == file.npos) {
      // Only tables directly in data/ get here, not those in folders below it.
      json looks = LooksIn(json::parse(text(), nullptr, true, /*ignore_comments=*/true));
      // The 6 covers the slash and ".json": "data/Pet.json" has 13 characters and its slash at 4,
      // which leaves 3 for "Pet".
      if (!looks.empty()) tables[file.substr(slash + 1, file.size() - slash - 6)] = std::move(looks);
    }
  }
  return json{{"Tables", tables}, {"Pictures", pictures}, {"Files", files}}.dump(1) + "\n";
}

}  // namespace standins
