#pragma once

#include <nlohmann/json_fwd.hpp>

#include <string>
#include <string_view>

// JSON is read and written with nlohmann's library; this is how to take in a text that may be broken.
namespace engine::Json {

// The parsed text. When it is not JSON, or nested too deeply to be honest, gives a value that `is_discarded`, and tells
// line, column and reason in `error`. Never throws. Files that people write may hold comments.
nlohmann::json Parse(std::string_view text, std::string* error = nullptr, bool withComments = false);
// The same for a text whose writer cares for the order of its names; finding one takes longer.
nlohmann::ordered_json ParseInOrder(std::string_view text);

}  // namespace engine::Json
