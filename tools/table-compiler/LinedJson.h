#pragma once

#include <nlohmann/json.hpp>

#include <stdexcept>
#include <string>
#include <string_view>
#include <unordered_map>

// One or more lines of "file:line: what is wrong".
struct TableError : std::runtime_error {
  using runtime_error::runtime_error;
};

// A JSON text with comments that knows where in its file each value stands.
class LinedJson {
 public:
  // Throws a TableError, also for a name that an object has twice.
  LinedJson(std::string file, std::string_view text);
  LinedJson(const LinedJson&) = delete;

  const nlohmann::ordered_json& Root() const { return root_; }
  // "Crop.json:12", the line on which the name of the value stands; in a list, the value itself.
  std::string PlaceOf(const nlohmann::ordered_json& value) const;

 private:
  std::string file_;
  nlohmann::ordered_json root_;
  std::unordered_map<const nlohmann::ordered_json*, int> lines_;
};
