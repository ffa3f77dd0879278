#pragma once

#include <nlohmann/json_fwd.hpp>

#include <string>
#include <string_view>

// Reads JSON texts that may be broken. Values are those of nlohmann's library.
namespace engine::Json {

// Returns the parsed text. If the text is not JSON or is nested too deeply, returns a value for which is_discarded() is
// true, and sets `error` to the reason. Never throws. `withComments` allows comments, for files that people write.
nlohmann::json Parse(std::string_view text, std::string* error = nullptr, bool withComments = false);
// The same, but keeps the order of the names in an object. Finding a name then takes longer.
nlohmann::ordered_json ParseInOrder(std::string_view text);

}  // namespace engine::Json
