#pragma once

#include "sandbox/Json.h"

#include <map>
#include <string>

namespace sandbox {

// The design tables, read from the files from which the client's tables are made. Prices, times and limits come from
// here.
class Design {
 public:
  explicit Design(std::string folder) : folder_(std::move(folder)) {}

  // Returns the rows in the order of their keys, or an empty map if there is no such table.
  const std::map<int, Json>& Rows(const std::string& table);
  const Json* Find(const std::string& table, int key);
  // Throws when the row is missing.
  const Json& Row(const std::string& table, int key);
  // Returns the whole of a table whose rows have names instead of numbers.
  const Json& Named(const std::string& table);
  int Constant(const std::string& name);
  // Returns the level from which players may do an action, such as "Pet".
  int LevelFor(const std::string& action);

  // Throws when a field such as "CropRef" anywhere in the JSON names a row that its table lacks.
  void CheckNumbers(const Json& json);
  // Removes items from the lists in the JSON if they name a row that its table lacks. Returns how many were removed.
  int DropUnknown(Json& json);

 private:
  // Returns an error text if the field names a row that its table lacks, else an empty string.
  std::string FindUnknown(const std::string& field, const Json& value);

  std::string folder_;
  std::map<std::string, std::map<int, Json>> tables_;
  std::map<std::string, Json> named_;
};

}  // namespace sandbox
