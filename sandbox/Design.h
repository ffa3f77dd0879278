#pragma once

#include "sandbox/Json.h"

#include <map>
#include <string>

namespace sandbox {

// The design tables, read from the files that the client's are made of. Prices, times and limits come from here.
class Design {
 public:
  explicit Design(std::string folder) : folder_(std::move(folder)) {}

  // The rows in the order of their keys. None when there is no such table.
  const std::map<int, Json>& Rows(const std::string& table);
  const Json* Find(const std::string& table, int key);
  // Throws when the row is missing.
  const Json& Row(const std::string& table, int key);
  // All of a table whose rows have names.
  const Json& Named(const std::string& table);
  int Constant(const std::string& name);
  // From which level on players may do that: "Pet".
  int LevelFor(const std::string& action);

  // Throws when a field such as "CropRef" anywhere in the JSON names a row that its table lacks.
  void CheckNumbers(const Json& json);
  // Drops from its lists what names such a row, and tells how many things that were.
  int DropUnknown(Json& json);

 private:
  // The row that this field names but its table lacks; empty when all is well.
  std::string FindUnknown(const std::string& field, const Json& value);

  std::string folder_;
  std::map<std::string, std::map<int, Json>> tables_;
  std::map<std::string, Json> named_;
};

}  // namespace sandbox
