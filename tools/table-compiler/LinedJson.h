#pragma once

#include <nlohmann/json.hpp>

#include <stdexcept>
#include <string>
#include <string_view>
#include <unordered_map>

// The text of the error has one or more lines of "file:line: what is wrong".
struct TableError : std::runtime_error {
  using runtime_error::runtime_error;
};

// A JSON text, which may have comments. Knows the line of each value.
class LinedJson {
 public:
  // Throws a TableError if the text is broken or an object has the same name twice.
  LinedJson(std::string file, std::string_view text);
  LinedJson(const LinedJson&) = delete;

  const nlohmann::ordered_json& Root() const { return root_; }
  // Returns a value's file and line, such as "Crop.json:12". For a value with a name, this is the line of the name.
  std::string PlaceOf(const nlohmann::ordered_json& value) const;

 private:
  std::string file_;
  nlohmann::ordered_json root_;
  std::unordered_map<const nlohmann::ordered_json*, int> lines_;
};
