/*
 * Reads each design table from its JSON file on first use and keeps it, so later changes to the
 * files are not seen. Numbered rows are sorted by key in tables_, and tables with named rows stay
 * whole in named_. FindUnknown uses the numbered tables to check references: CheckNumbers throws
 * at the first bad one, while DropUnknown removes the list items that hold one.
 */
#include "sandbox/Design.h"

#include "engine/platform/files/Files.h"

#include <fmt/format.h>

#include <stdexcept>

namespace sandbox {

const std::map<int, Json>& Design::Rows(const std::string& table) {
  if (auto known = tables_.find(table); known != tables_.end()) return known->second;
  std::string file = folder_ + "/" + table + ".json";
  // A missing file gives an empty table, which is kept like the others.
  Json rows = engine::Files::Exists(file) ? ReadJson(file) : Json::object();
  std::map<int, Json> sorted;
  for (auto& [key, row] : rows.items()) sorted[std::stoi(key)] = std::move(row);
  return tables_[table] = std::move(sorted);
}

const Json* Design::Find(const std::string& table, int key) {
  auto& rows = Rows(table);
  auto row = rows.find(key);
  return row == rows.end() ? nullptr : &row->second;
}

const Json& Design::Row(const std::string& table, int key) {
  const Json* row = Find(table, key);
  if (!row) throw std::runtime_error(fmt::format("The table {} has no row {}", table, key));
  return *row;
}

const Json& Design::Named(const std::string& table) {
  Json& rows = named_[table];
  // A new entry is null, which stands for not read yet. If reading throws, it stays null and the
  // next call tries again.
  if (rows.is_null()) rows = ReadJson(folder_ + "/" + table + ".json");
  return rows;
}

int Design::Constant(const std::string& name) { return std::stoi(Named("Constant").at(name).get<std::string>()); }

int Design::LevelFor(const std::string& action) {
  // Rows come in the order of their keys, so the lowest key wins if an action has several.
  for (auto& [key, permit] : Rows("ActionPermit")) {
    if (permit.at("Action") == action) return Number(permit, "Level");
  }
  throw std::runtime_error("No level is set for " + action);
}

std::string Design::FindUnknown(const std::string& field, const Json& value) {
  // A TownRef names no row of a table. It is the number of a land among those of its owner.
  if (!value.is_number() || value == 0 || !field.ends_with("Ref") || field == "TownRef") return "";
  // "CropRef" loses its last three letters and names the table Crop. Silo and barn items share the
  // table Stuff.
  std::string table = field == "SiloItemRef" || field == "BarnItemRef" ? "Stuff" : field.substr(0, field.size() - 3);
  // A field whose table is missing or empty passes, since there is nothing to check it against.
  return Rows(table).empty() || Find(table, value) ? ""
                                                   : fmt::format("The table {} has no row {}", table, value.dump());
}

void Design::CheckNumbers(const Json& json) {
  for (auto& [field, value] : json.items()) {
    // In a list, items() gives the index as the field, so bare numbers in it pass and only the
    // fields of its objects are checked.
    if (value.is_structured()) CheckNumbers(value);
    std::string unknown = FindUnknown(field, value);
    if (!unknown.empty()) throw std::runtime_error(unknown);
  }
}

int Design::DropUnknown(Json& json) {
  int count = 0;
  for (Json& part : json) {
    // Inner lists are cleared first, so a bad entry deep inside costs only the innermost list item
    // that holds it.
    if (part.is_structured()) count += DropUnknown(part);
  }
  if (!json.is_array()) return count;
  // Goes backwards, so that erasing an item does not shift those still to be checked. The test
  // before the decrement lets the unsigned index end after 0.
  for (std::size_t i = json.size(); i-- > 0;) {
    bool isKnown = true;
    if (json[i].is_object()) {
      for (auto& [field, value] : json[i].items()) isKnown &= FindUnknown(field, value).empty();
    }
    if (isKnown) continue;
    json.erase(i);
    count++;
  }
  return count;
}

}  // namespace sandbox
